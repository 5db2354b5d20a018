#pragma once
// Triangles with their points' normals, texture coordinates and colours: from a model file, or built while the game runs.
//
// All lists are as long as the points, or empty: then normals point up, colours are white, and parts are 0. A change is sent to the driver
// when the mesh is drawn next. Front faces are clockwise. The lists stay in memory, for colliders for example.
#include "engine/object/Asset.h"
#include "engine/object/Color.h"

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <vector>

class Mesh : public Asset
{
public:
    using Indices = std::vector<std::uint32_t>;

    ~Mesh() override;

    const std::vector<glm::vec3>& Points() const { return _points; }
    const std::vector<glm::vec3>& Normals() const { return _normals; }
    const std::vector<Color>& Colors() const { return _colors; }
    /// Which part of a model each point belongs to.
    const std::vector<std::uint8_t>& Parts() const { return _parts; }
    /// Three indices for each triangle. A mesh with several materials has one such list for each.
    const Indices& Triangles(std::size_t p_section = 0) const { return _sections[p_section]; }
    std::size_t SectionCount() const { return _sections.size(); }

    void SetPoints(std::vector<glm::vec3> p_points);
    void SetNormals(std::vector<glm::vec3> p_normals);
    void SetUvs(std::vector<glm::vec2> p_uvs);
    void SetColors(std::vector<Color> p_colors);
    void SetParts(std::vector<std::uint8_t> p_parts);
    void SetTriangles(Indices p_triangles, std::size_t p_section = 0);
    void Clear();
    /// Computes the normals from the triangles. A point shared by several gets their mean, weighted by area.
    void RecalculateNormals();

    /// The sphere around all points.
    const glm::vec3& Center() const;
    float Radius() const;

    std::shared_ptr<Mesh> Copy() const;
    /// Appends one section of another mesh, moved by a matrix, to the first section of this one.
    void Add(const Mesh& p_other, std::size_t p_section, const glm::mat4& p_place);

    /// Appends a band: each pair of points makes a quad with the pair before it. All lists have the same length.
    void AddBand(std::span<const glm::vec3> p_points, std::span<const glm::vec2> p_uvs, std::span<const Color> p_colors);

    /// Draws p_instances of one section. Only for DrawList, which has set the shader's values.
    void Draw(std::size_t p_section, int p_instances);

private:
    void Upload();
    void Measure() const;

    std::vector<glm::vec3> _points, _normals;
    std::vector<glm::vec2> _uvs;
    std::vector<Color> _colors;
    std::vector<std::uint8_t> _parts;
    std::vector<Indices> _sections{1};
    mutable glm::vec3 _center{0};
    mutable float _radius = -1; ///< below 0: not measured yet
    unsigned _array = 0, _vertexBuffer = 0, _indexBuffer = 0;
    bool _uploaded = false;

    BOOST_DESCRIBE_CLASS(Mesh, (), (), (), ())
};
