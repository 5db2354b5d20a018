/*
 * Collects triangles in memory and draws them with one call for each part. Add() appends meshes,
 * Draw() uploads them if anything changed since the last upload, and Clear() empties the lists for
 * the next filling. The OpenGL objects appear with the first upload and are used again until the
 * batch is destroyed. Triangles are drawn in the order in which they were added.
 */
#include "engine/ui/canvas/CanvasBatch.h"

#include "engine/content/Assets.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/ui/canvas/UiAtlas.h"

#include <epoxy/gl.h>

namespace
{
const Material& OwnMaterial()
{
    // Created at the first use and shared by all batches from then on.
    static const std::shared_ptr<Material> material = Material::Create(Assets::Load<Shader>("Interface"), Blend::Transparent);
    return *material;
}

/// The interface's shaders give premultiplied colours, as the atlas has them.
void SetBlending(Blend p_blend)
{
    // The colour already contains its alpha, so the source counts in full: half transparent white
    // is 0.5 in all four channels and adds 0.5 to half of what lies behind. Additive keeps all of
    // what lies behind.
    glBlendFunc(GL_ONE, p_blend == Blend::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
}
} // namespace

CanvasBatch::~CanvasBatch()
{
    // Without an array nothing was ever uploaded; once Graphics is closed, there is no context
    // left to delete from.
    if (!_array || !Graphics::IsOpen())
        return;
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_vertexBuffer);
    glDeleteBuffers(1, &_indexBuffer);
}

void CanvasBatch::Clear()
{
    // Only the lists are emptied. The buffers stay and get new contents at the next upload.
    _vertices.clear();
    _indices.clear();
    _parts.clear();
    _isUploaded = false;
}

void CanvasBatch::Add(const UiMesh& p_mesh, std::span<const Part> p_parts, const glm::mat4& p_place)
{
    const auto firstVertex = static_cast<std::uint32_t>(_vertices.size());
    const std::size_t firstIndex = _indices.size();
    // Meshes are flat, so the matrix's third column, for z, isn't needed.
    const glm::vec3 right(p_place[0]), up(p_place[1]), corner(p_place[3]);
    for (const UiVertex& vertex : p_mesh.m_vertices)
        _vertices.push_back({right * vertex.m_position.x + up * vertex.m_position.y + corner, vertex.m_uv, vertex.m_color});
    // Indices count from the start of their own mesh: after 4 earlier vertices, index 2 becomes 6.
    for (const std::uint32_t index : p_mesh.m_indices)
        _indices.push_back(firstVertex + index);
    // A part may continue the last one of the mesh before, since the indices lie one after
    // another: 6 and 12 of the same material become one draw of 18. For this p_parts must cover
    // the mesh's indices in order and without gaps.
    for (const Part& part : p_parts)
        if (!_parts.empty() && _parts.back().m_material == part.m_material)
            _parts.back().m_indexCount += part.m_indexCount;
        else
            _parts.push_back({part.m_material, firstIndex + part.m_firstIndex, part.m_indexCount});
    _isUploaded = false;
}

void CanvasBatch::Upload()
{
    if (!_array)
    {
        glGenVertexArrays(1, &_array);
        glGenBuffers(1, &_vertexBuffer);
        glGenBuffers(1, &_indexBuffer);
        glBindVertexArray(_array);
        glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
        // The vertex array remembers this binding, so later uploads reach the index buffer by
        // binding the array alone. GL_ARRAY_BUFFER isn't remembered and is bound anew each time.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
        const auto offset = [](std::size_t p_bytes) { return reinterpret_cast<const void*>(p_bytes); };
        // Numbered as in a [mesh] stage, because the stand-in for missing shaders has one and draws canvases, too.
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, m_position)));
        glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, m_uv)));
        // GL_TRUE maps the bytes 0 to 255 to 0 to 1.
        glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, m_color)));
        for (const unsigned place : {0u, 2u, 3u})
            glEnableVertexAttribArray(place);
    }
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
    const auto bytes = [](const auto& p_list) { return static_cast<GLsizeiptr>(p_list.size() * sizeof(p_list[0])); };
    glBufferData(GL_ARRAY_BUFFER, bytes(_vertices), _vertices.data(), GL_DYNAMIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, bytes(_indices), _indices.data(), GL_DYNAMIC_DRAW);
    _isUploaded = true;
}

void CanvasBatch::Draw(const glm::mat4& p_view, bool p_depthTest)
{
    if (_indices.empty())
        return;
    if (!_isUploaded)
        Upload();
    glBindVertexArray(_array);
    (p_depthTest ? glEnable : glDisable)(GL_DEPTH_TEST);
    for (const Part& part : _parts)
    {
        const Material& material = part.m_material ? *part.m_material : OwnMaterial();
        if (!material.Use())
            continue;
        material.m_shader->Set("_ViewProjection", p_view);
        material.m_shader->Set("_MainTex", UiAtlas::Get().GetTexture());
        SetBlending(material.m_blend);
        // With an index buffer bound, the last argument is an offset in bytes: first index 6 means
        // 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(part.m_indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(part.m_firstIndex * sizeof(std::uint32_t)));
    }
    // Otherwise the next index buffer bound elsewhere would replace the one in this array.
    glBindVertexArray(0);
}
