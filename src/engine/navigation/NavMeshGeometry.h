#pragma once
// What a navigation mesh is built from, in world coordinates: triangles of the ground, and boxes that nobody can enter. Collected by
// NavMesh from the scene's components, used by NavMeshTiles.
#include <array>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

class NavMeshSource;

/// An upright prism that nobody can enter.
struct ClosedSpace
{
    std::array<glm::vec3, 4> m_corners; ///< seen from above; their height does not count
    float m_bottom, m_top;

    friend bool operator==(const ClosedSpace&, const ClosedSpace&) = default;

    /// The space of a box whose centre and size are in the coordinates of p_world's object.
    static ClosedSpace Around(const glm::mat4& p_world, const glm::vec3& p_center, const glm::vec3& p_size);
};

struct NavMeshGeometry
{
    /// The polygons of the mesh carry their area as one of 16 bits.
    static constexpr std::size_t kMostAreas = 16;

    std::vector<glm::vec3> m_points;
    std::vector<int> m_triangles;
    std::vector<unsigned char> m_areas; ///< for each triangle: the index of its area in m_areaNames plus 1; 0 for none
    std::vector<ClosedSpace> m_closed;
    std::vector<std::string> m_areaNames{"Walkable"};

    void Add(const NavMeshSource& p_source);

private:
    unsigned char AreaOf(std::string_view p_name, const NavMeshSource& p_source);
    void AddQuad(const glm::mat4& p_world, const std::array<glm::vec3, 4>& p_corners, unsigned char p_area);
    void AddBox(const NavMeshSource& p_source, unsigned char p_area);
    void AddMesh(const NavMeshSource& p_source, unsigned char p_area);
};
