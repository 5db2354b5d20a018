/*
 * Turns the graphics of a canvas into one vertex and index list in canvas pixels, and draws it in
 * as few calls as the order of materials allows. Draw compares a key of layout, atlas generation
 * and picture size with that of the last build; only on a difference does Build walk the tree and
 * Upload hand the result to the driver. Add takes each graphic's local mesh from MeshOf, moves,
 * colours and clips it, and appends it to _all and _parts. Local meshes survive between builds in
 * _meshes, so a change to one graphic doesn't remake the others.
 */
#include "engine/ui/CanvasPicture.h"

#include "engine/content/Assets.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/MeshClipper.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiAtlas.h"

#include <array>
#include <cmath>
#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

namespace
{
/// From the world to the canvas's pixels, which count from its lower left corner.
glm::mat4 WorldToPixels(const Canvas& p_canvas)
{
    // The canvas's origin lands in the middle of the picture: at 1280 x 720 pixels and scale 1, a
    // point 100 units to its right comes to (740, 360).
    const glm::vec2 middle = p_canvas.PixelSize() * 0.5f;
    return glm::translate(glm::mat4(1), glm::vec3(middle, 0)) * glm::scale(glm::mat4(1), glm::vec3(p_canvas.ScaleFactor())) *
           glm::inverse(p_canvas.Owner().WorldMatrix());
}

/// Of a graphic's pictures, from the size that its object has now. Growing and shrinking passes through few steps, so
/// that a bouncing label doesn't draw its letters anew in every frame.
float PictureScale(const glm::mat4& p_toPixels, float p_canvasScale)
{
    // The length of the y axis gives the object's own scale, which is then rounded up to a power
    // of the square root of 2: 1.1 becomes about 1.41. The 0.02 keeps values a hair above a step,
    // such as 1.005, from jumping to the next. The clamp also keeps zero away from the logarithm.
    const float own = glm::length(glm::vec3(p_toPixels[1])) / p_canvasScale;
    return p_canvasScale * std::exp2(std::ceil(std::log2(glm::clamp(own, 0.1f, 8.0f)) * 2 - 0.02f) / 2);
}

std::uint32_t Multiply(std::uint32_t p_color, const Color& p_factor)
{
    // Each byte is scaled alone, so 200 times 0.5 gives 100. Factors must lie between 0 and 1,
    // since a product above 255 would spill into the next channel.
    std::uint32_t product = 0;
    const std::array factors{p_factor.r, p_factor.g, p_factor.b, p_factor.a};
    for (unsigned i = 0; i < 4; ++i)
        product |= static_cast<std::uint32_t>(std::lround(static_cast<float>(p_color >> (8 * i) & 0xFF) * factors[i])) << (8 * i);
    return product;
}

const Material& OwnMaterial()
{
    static const std::shared_ptr<Material> material = Material::Create(Assets::Load<Shader>("Interface"), Blend::Transparent);
    return *material;
}

/// The interface's shaders give premultiplied colours, as the atlas has them.
void SetBlending(Blend p_blend)
{
    // The source factor is one because alpha is already in the colour; GL_SRC_ALPHA would apply it
    // twice and darken soft edges.
    glBlendFunc(GL_ONE, p_blend == Blend::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
}
} // namespace

CanvasPicture::~CanvasPicture()
{
    // Upload makes all three names together, so a zero _array means that there is nothing to
    // delete. Once Graphics is closed, GL must not be called.
    if (!_array || !Graphics::IsOpen())
        return;
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_vertexBuffer);
    glDeleteBuffers(1, &_indexBuffer);
}

const UiMesh& CanvasPicture::MeshOf(Graphic& p_graphic, float p_scale)
{
    // The generation is read before RebuildMesh runs. If the atlas starts anew during that call,
    // the kept key is already outdated, and the next try makes the mesh again.
    std::uint64_t key = HashAll(UiAtlas::Get().Generation(), p_scale, p_graphic.GetRect().LocalRect());
    // Effects beside the graphic change its mesh, too.
    for (const auto& component : p_graphic.Owner().Components())
        if (const auto* const part = dynamic_cast<const UiComponent*>(component.get()); part && !dynamic_cast<const RectTransform*>(part))
            Fingerprints::Mix(key, part->IsRunning() ? part->Fingerprint() : 0);
    KeptMesh& kept = _meshes[&p_graphic];
    // Marked even when the mesh is reused, or Build would drop it at its end.
    kept.m_build = _build;
    if (kept.m_key != key)
    {
        kept.m_mesh.Clear();
        p_graphic.RebuildMesh(kept.m_mesh, p_scale);
        kept.m_key = key;
    }
    return kept.m_mesh;
}

void CanvasPicture::Add(const VisibleGraphic& p_visible, const CanvasWalk& p_walk, const glm::mat4& p_toPixels, float p_scale)
{
    Graphic& graphic = *p_visible.m_graphic;
    // Leaving before MeshOf also means that the kept mesh of an invisible graphic is dropped after
    // this build.
    if (p_visible.m_alpha * graphic.m_color.a <= 0)
        return;
    glm::mat4 place = p_toPixels * graphic.Owner().WorldMatrix();
    const UiMesh& mesh = MeshOf(graphic, PictureScale(place, p_scale));
    if (mesh.m_indices.empty())
        return;
    // On whole pixels letters and edges stay sharp.
    if (place[0].y == 0 && place[1].x == 0)
        place[3] = glm::round(place[3]);

    // The walk's alpha is applied here and is not part of the mesh's key, so fading alone remakes
    // no mesh.
    const Color factor = graphic.m_tint.WithAlpha(graphic.m_tint.a * p_visible.m_alpha);
    // A copy, because the kept mesh must stay in local space for later builds.
    UiMesh moved = mesh;
    for (UiVertex& vertex : moved.m_vertices)
    {
        vertex.m_position = glm::vec2(place[0]) * vertex.m_position.x + glm::vec2(place[1]) * vertex.m_position.y + glm::vec2(place[3]);
        if (factor != Color())
            vertex.m_color = Multiply(vertex.m_color, factor);
    }
    // Must be read before Clip appends to _all.
    const std::size_t firstIndex = _all.m_indices.size();
    MeshClipper clipper;
    // Goes from the innermost mask outwards until the index is negative; without a mask the
    // clipper gets no shape.
    for (int mask = p_visible.m_mask; mask >= 0; mask = p_walk.m_masks[static_cast<std::size_t>(mask)].m_parent)
    {
        const MaskLink& link = p_walk.m_masks[static_cast<std::size_t>(mask)];
        const glm::mat4 maskPlace = p_toPixels * link.m_object->WorldMatrix();
        const auto corner = [&](float p_x, float p_y) { return glm::vec2(maskPlace * glm::vec4(p_x, p_y, 0, 1)); };
        const glm::vec2 min = link.m_rect.m_min, max = link.m_rect.Max();
        // Four transformed corners instead of a minimum and maximum, so that a turned mask keeps
        // its shape.
        clipper.AddShape({corner(min.x, min.y), corner(max.x, min.y), corner(max.x, max.y), corner(min.x, max.y)});
    }
    clipper.Clip(moved, _all);

    // Only neighbours are joined, since reordering would change what covers what: materials A, A,
    // B, A give three parts.
    if (_parts.empty() || _parts.back().m_material != graphic.m_material)
        _parts.push_back({graphic.m_material, firstIndex, 0});
    _parts.back().m_indexCount = _all.m_indices.size() - _parts.back().m_firstIndex;
}

void CanvasPicture::Build(const Canvas& p_canvas)
{
    const CanvasWalk walk(p_canvas);
    const glm::mat4 toPixels = WorldToPixels(p_canvas);
    const float scale = p_canvas.ScaleFactor();
    // A full atlas starts anew while meshes are made; those made before it did are wrong then.
    unsigned generation = 0;
    // Had the atlas generation 4 and moved to 5 during the first pass, a second pass follows and
    // stops if it is still 5. Three tries are the limit, so contents that never fit can't hang the
    // frame. The initial 0 must differ from the atlas's generation, or nothing is built.
    for (int tries = 0; tries < 3 && generation != UiAtlas::Get().Generation(); ++tries)
    {
        generation = UiAtlas::Get().Generation();
        ++_build;
        _all.Clear();
        _parts.clear();
        for (const VisibleGraphic& visible : walk.m_graphics)
            Add(visible, walk, toPixels, scale);
    }
    // Entries of destroyed graphics go here, too. Their pointers serve only as keys and must not
    // be dereferenced.
    std::erase_if(_meshes, [this](const auto& p_entry) { return p_entry.second.m_build != _build; });
}

void CanvasPicture::Upload()
{
    if (!_array)
    {
        glGenVertexArrays(1, &_array);
        glGenBuffers(1, &_vertexBuffer);
        glGenBuffers(1, &_indexBuffer);
        glBindVertexArray(_array);
        glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
        // The vertex array remembers this binding, so later uploads and draws get the index buffer
        // by binding _array alone. GL_ARRAY_BUFFER is not remembered and is bound again below.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
        const auto offset = [](std::size_t p_bytes) { return reinterpret_cast<const void*>(p_bytes); };
        // The places are those of a [mesh] stage, so that other materials' shaders can draw a canvas, too.
        glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(UiVertex), offset(offsetof(UiVertex, m_position)));
        glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(UiVertex), offset(offsetof(UiVertex, m_uv)));
        // Normalized: the shader sees a byte of 255 as 1.0.
        glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(UiVertex), offset(offsetof(UiVertex, m_color)));
        for (const unsigned place : {0u, 2u, 3u})
            glEnableVertexAttribArray(place);
    }
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
    const auto bytes = [](const auto& p_list) { return static_cast<GLsizeiptr>(p_list.size() * sizeof(p_list[0])); };
    glBufferData(GL_ARRAY_BUFFER, bytes(_all.m_vertices), _all.m_vertices.data(), GL_DYNAMIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, bytes(_all.m_indices), _all.m_indices.data(), GL_DYNAMIC_DRAW);
}

void CanvasPicture::Draw(const Canvas& p_canvas)
{
    const std::uint64_t wanted = HashAll(m_laidOut, UiAtlas::Get().Generation(), p_canvas.PixelSize());
    if (_built != wanted)
    {
        Build(p_canvas);
        Upload();
        // Computed again, because Build may have moved the atlas to a new generation; storing the
        // earlier key would cause a needless rebuild in the next frame.
        _built = HashAll(m_laidOut, UiAtlas::Get().Generation(), p_canvas.PixelSize());
    }
    if (_all.m_indices.empty())
        return;

    // The vertices are in canvas pixels in both modes. An overlay maps (0, 0) to (-1, -1) and its
    // size to (1, 1); with a camera, pixels first go back to the world.
    const glm::vec2 size = p_canvas.PixelSize();
    const bool hasCamera = p_canvas.DrawingCamera() != nullptr;
    // The camera's own matrix would not do: pictures in textures are drawn upside down.
    const glm::mat4 view = hasCamera ? Shader::SharedMatrix("_ViewProjection") * glm::inverse(WorldToPixels(p_canvas))
                                     : glm::ortho(0.0f, size.x, 0.0f, size.y);
    glBindVertexArray(_array);
    if (hasCamera)
        glEnable(GL_DEPTH_TEST);
    else
        glDisable(GL_DEPTH_TEST);
    for (const Part& part : _parts)
    {
        const Material& material = part.m_material ? *part.m_material : OwnMaterial();
        if (!material.Use())
            continue;
        // Set for each part, as each may have a shader of its own.
        material.m_shader->Set("_ViewProjection", view);
        material.m_shader->Set("_MainTex", UiAtlas::Get().GetTexture());
        SetBlending(material.m_blend);
        // The offset counts bytes: a first index of 6 means 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(part.m_indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(part.m_firstIndex * sizeof(std::uint32_t)));
    }
    // Otherwise an index buffer bound later by other code would replace the one stored in this
    // vertex array.
    glBindVertexArray(0);
}
