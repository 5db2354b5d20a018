/*
 * Collects mesh sections with their world matrices for one camera, then sorts them and draws equal
 * neighbours as one. Begin takes the camera's planes and view direction and empties the lists;
 * Sees, Add and SharedMesh rely on it, and Draw comes last. Items hold plain pointers, so meshes
 * and materials must stay alive until Draw returns. Draw turns the shared meshes into items, sorts
 * everything and uploads the matrices in that order, so that a run finds its matrices side by side
 * in the texture.
 */
#include "engine/render/DrawList.h"

#include "engine/render/Camera.h"
#include "engine/render/SortingLayers.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <functional>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <tuple>

namespace
{
constexpr std::size_t kPlacesInRow = 256; ///< PartPlace in Shader.cpp relies on it

void SetState(const Material& p_material)
{
    if (p_material.m_blend == Blend::Opaque)
        glDisable(GL_BLEND);
    else
    {
        glEnable(GL_BLEND);
        glBlendFuncSeparate(GL_SRC_ALPHA, p_material.m_blend == Blend::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                            GL_ONE_MINUS_SRC_ALPHA);
    }
    // Blended surfaces leave the depth buffer alone, so they don't hide what is drawn behind them
    // later.
    glDepthMask(p_material.m_blend == Blend::Opaque);
    (p_material.m_doubleSided ? glDisable : glEnable)(GL_CULL_FACE);
    (p_material.m_depthTest ? glEnable : glDisable)(GL_DEPTH_TEST);
}
} // namespace

void DrawList::Begin(const Camera& p_camera)
{
    _camera = &p_camera;
    _eye = p_camera.Owner().Position();
    _forward = p_camera.Owner().Forward();
    _items.clear();
    _places.clear();
    _sharedCount = 0;
    // Transposed, because glm stores columns and the planes need rows. A visible point has -w <= x
    // <= w, which gives row 3 + row 0 >= 0 for i = 0 and row 3 - row 0 >= 0 for i = 1; y and z
    // follow alike.
    const glm::mat4 rows = glm::transpose(p_camera.ViewProjection());
    for (std::size_t i = 0; i < 6; ++i)
    {
        const glm::vec4 plane = i % 2 ? rows[3] - rows[static_cast<int>(i / 2)] : rows[3] + rows[static_cast<int>(i / 2)];
        // Unit normals make the dot product in Sees a distance that can be compared with a radius.
        _planes[i] = plane / glm::length(glm::vec3(plane));
    }
}

bool DrawList::Sees(const glm::vec3& p_center, float p_radius) const
{
    return std::ranges::all_of(_planes, [&](const glm::vec4& p_plane) { return glm::dot(p_plane, glm::vec4(p_center, 1)) >= -p_radius; });
}

void DrawList::Add(const Renderer& p_renderer, Mesh& p_mesh, std::span<const glm::mat4> p_places)
{
    const int layer = SortingLayers::Order(p_renderer.m_sortingLayer);
    for (std::size_t section = 0; section < p_mesh.SectionCount(); ++section)
        Add(p_mesh, section, *p_renderer.SharedMaterial(section), layer, p_renderer.m_sortingOrder, p_places);
}

void DrawList::Add(Mesh& p_mesh, std::size_t p_section, const Material& p_material, int p_layer, int p_order,
                   std::span<const glm::mat4> p_places)
{
    if (p_mesh.Triangles(p_section).empty() || p_places.empty())
        return;
    const std::size_t look = p_material.LookHash() * 31 + std::hash<const void*>()(&p_mesh) + p_section;
    const float distance = glm::dot(glm::vec3(p_places[0] * glm::vec4(p_mesh.Center(), 1)) - _eye, _forward);
    // _places.size() is the first index of this item's matrices, so the item must be stored before
    // they are appended.
    _items.push_back({&p_mesh, &p_material, p_section, look, p_layer, p_order, distance, _places.size(), p_places.size()});
    // The transposed matrix keeps its first three columns, which are the rows of the original. The
    // fourth row is dropped, as it is 0, 0, 0, 1 for a place.
    for (const glm::mat4& place : p_places)
        _places.emplace_back(glm::transpose(place));
}

Mesh& DrawList::SharedMesh(const Renderer& p_renderer)
{
    const Material& material = *p_renderer.SharedMaterial();
    const std::size_t look = material.LookHash();
    const int layer = SortingLayers::Order(p_renderer.m_sortingLayer);
    for (std::size_t i = 0; i < _sharedCount; ++i)
        if (Shared& each = *_shared[i]; each.m_look == look && each.m_layer == layer && each.m_order == p_renderer.m_sortingOrder &&
                                        each.m_material->LooksLike(material))
            return each.m_mesh;
    if (_sharedCount == _shared.size())
        _shared.push_back(std::make_unique<Shared>());
    Shared& shared = *_shared[_sharedCount++];
    shared.m_mesh.Clear();
    shared.m_material = &material;
    shared.m_look = look;
    shared.m_layer = layer;
    shared.m_order = p_renderer.m_sortingOrder;
    return shared.m_mesh;
}

bool DrawList::Before(const Item& p_left, const Item& p_right)
{
    const bool left = p_left.m_material->m_blend != Blend::Opaque, right = p_right.m_material->m_blend != Blend::Opaque;
    if (left != right)
        return right;
    // Opaque items go by order, higher first, then by look, so that equal ones become neighbours;
    // layer and distance don't count.
    if (!left)
        return std::tuple(-p_left.m_order, p_left.m_look) < std::tuple(-p_right.m_order, p_right.m_look);
    // Layer, then order, then the farther one first: distances 10 and 4 become -10 and -4, so 10
    // is drawn before 4.
    return std::tuple(p_left.m_layer, p_left.m_order, -p_left.m_distance) <
           std::tuple(p_right.m_layer, p_right.m_order, -p_right.m_distance);
}

bool DrawList::Together(const Item& p_left, const Item& p_right)
{
    // Comparing the hash is only a quick test; LooksLike settles collisions. Equal part counts let
    // each instance of a run take the same number of matrices.
    return p_left.m_look == p_right.m_look && p_left.m_mesh == p_right.m_mesh && p_left.m_section == p_right.m_section &&
           p_left.m_placeCount == p_right.m_placeCount && p_left.m_material->LooksLike(*p_right.m_material);
}

void DrawList::UploadPlaces()
{
    _sortedPlaces.clear();
    for (const Item& item : _items)
        _sortedPlaces.insert(_sortedPlaces.end(), _places.begin() + static_cast<std::ptrdiff_t>(item.m_firstPlace),
                             _places.begin() + static_cast<std::ptrdiff_t>(item.m_firstPlace + item.m_placeCount));
    // Rounds up to whole rows, because the upload reads full rows: 300 matrices need 2 rows, so
    // the list grows to 512.
    const std::size_t rows = (_sortedPlaces.size() + kPlacesInRow - 1) / kPlacesInRow;
    _sortedPlaces.resize(rows * kPlacesInRow);
    constexpr int width = kPlacesInRow * 3;
    glActiveTexture(GL_TEXTURE0);
    if (!_texture)
    {
        glGenTextures(1, &_texture);
        glBindTexture(GL_TEXTURE_2D, _texture);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    }
    glBindTexture(GL_TEXTURE_2D, _texture);
    if (rows > _rows)
    {
        _rows = rows * 2;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, width, static_cast<int>(_rows), 0, GL_RGBA, GL_FLOAT, nullptr);
    }
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, static_cast<int>(rows), GL_RGBA, GL_FLOAT, _sortedPlaces.data());
}

void DrawList::Draw()
{
    const glm::mat4 inWorld(1);
    for (std::size_t i = 0; i < _sharedCount; ++i)
        Add(_shared[i]->m_mesh, 0, *_shared[i]->m_material, _shared[i]->m_layer, _shared[i]->m_order, {&inWorld, 1});
    if (_items.empty())
        return;
    std::ranges::sort(_items, Before);
    UploadPlaces();
    static const ShaderName parts("_Parts"), firstPart("_FirstPart"), partCount("_PartCount");
    int first = 0;
    for (auto item = _items.begin(); item != _items.end();)
    {
        const auto end = std::find_if(item, _items.end(), [&](const Item& p_each) { return !Together(*item, p_each); });
        const auto count = static_cast<int>(end - item), places = static_cast<int>(item->m_placeCount);
        SetState(*item->m_material);
        for (int pass = 0; pass < item->m_material->m_shader->PassCount() && item->m_material->Use(pass); ++pass)
        {
            const Shader& shader = *item->m_material->m_shader;
            shader.Set(firstPart, first);
            shader.Set(partCount, places);
            if (const Shader::Property* property = shader.Find(parts))
            {
                glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(property->m_unit));
                glBindTexture(GL_TEXTURE_2D, _texture);
            }
            item->m_mesh->Draw(item->m_section, count);
        }
        // Counts matrices, not items: 3 instances of 2 parts move it by 6. It advances even when
        // no pass was drawn, since the matrices were uploaded.
        first += count * places;
        item = end;
    }
}
