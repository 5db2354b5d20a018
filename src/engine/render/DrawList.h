#pragma once
// What one camera draws in one frame. Renderers add to it; Begin empties it.
//
// Instances of the same mesh with materials that look alike become one draw if they are neighbours in the drawing order. One texture holds
// the matrices of all parts.
#include "engine/render/mesh/Mesh.h"
#include "engine/render/renderer/Renderer.h"

#include <array>
#include <glm/mat3x4.hpp>
#include <glm/mat4x4.hpp>
#include <memory>
#include <span>
#include <vector>

class Camera;

class DrawList
{
public:
    void Begin(const Camera& p_camera);
    /// Whether a sphere in the world may be in the picture.
    bool Sees(const glm::vec3& p_center, float p_radius) const;
    const Camera& GetCamera() const { return *_camera; }

    /// Adds one instance of a mesh with the renderer's materials. p_places has one world matrix for each part of the mesh.
    void Add(const Renderer& p_renderer, Mesh& p_mesh, std::span<const glm::mat4> p_places);
    void Add(const Renderer& p_renderer, Mesh& p_mesh, const glm::mat4& p_place) { Add(p_renderer, p_mesh, {&p_place, 1}); }
    /// Adds one section of a mesh with this material. p_layer is a SortingLayers::Order.
    void Add(Mesh& p_mesh, std::size_t p_section, const Material& p_material, int p_layer, int p_order,
             std::span<const glm::mat4> p_places);

    /// The mesh in world coordinates to which all renderers with equal material, layer and order add their triangles. It becomes one
    /// draw, in which nothing is sorted by distance.
    Mesh& SharedMesh(const Renderer& p_renderer);

    void Draw();

private:
    struct Shared
    {
        Mesh m_mesh;
        const Material* m_material = nullptr;
        std::size_t m_look = 0;
        int m_layer = 0, m_order = 0;
    };
    struct Item
    {
        Mesh* m_mesh;
        const Material* m_material;
        std::size_t m_section;
        std::size_t m_look; ///< hash of material, mesh and section
        int m_layer, m_order;
        float m_distance;
        std::size_t m_firstPlace, m_placeCount;
    };
    static bool Before(const Item& p_left, const Item& p_right);
    static bool Together(const Item& p_left, const Item& p_right);
    void UploadPlaces();

    const Camera* _camera = nullptr;
    std::array<glm::vec4, 6> _planes{};
    glm::vec3 _eye{0}, _forward{0, 0, 1};
    std::vector<Item> _items;
    std::vector<std::unique_ptr<Shared>> _shared; ///< reused in the next pictures
    std::size_t _sharedCount = 0;                 ///< meshes of _shared in use
    std::vector<glm::mat3x4> _places;             ///< in the order of Add
    std::vector<glm::mat3x4> _sortedPlaces;       ///< in drawing order
    std::size_t _rows = 0;                        ///< height of _texture
    unsigned _texture = 0;
};
