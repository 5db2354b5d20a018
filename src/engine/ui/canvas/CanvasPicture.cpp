#include "engine/ui/canvas/CanvasPicture.h"

#include "engine/object/Clock.h"
#include "engine/render/Material.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasWalk.h"
#include "engine/ui/canvas/MeshClipper.h"
#include "engine/ui/canvas/UiAtlas.h"

#include <array>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace
{
/// Rounds up to a power of the square root of 2, with a small tolerance.
float StepAbove(float p_scale)
{
    return std::exp2(std::ceil(std::log2(p_scale) * 2 - 0.02f) / 2);
}

/// Pixels for one unit in the canvas's picture. In the scene it changes in steps, so that signs aren't built anew in every frame
/// while the camera comes nearer.
float PixelsOfUnit(const Canvas& p_canvas)
{
    const float scale = p_canvas.ScaleFactor();
    return p_canvas.m_mode == CanvasMode::World ? StepAbove(glm::clamp(scale, 0.1f, 16.0f)) : scale;
}

/// From the world to the canvas's pixels. On the screen they count from the lower left corner, in the scene from the canvas's object.
glm::mat4 WorldToPixels(const Canvas& p_canvas, float p_scale)
{
    const glm::vec2 middle = p_canvas.m_mode == CanvasMode::World ? glm::vec2(0) : p_canvas.PixelSize() * 0.5f;
    return glm::translate(glm::mat4(1), glm::vec3(middle, 0)) * glm::scale(glm::mat4(1), glm::vec3(p_scale)) *
           glm::inverse(p_canvas.Owner().WorldMatrix());
}

/// Pixels for one unit in a graphic's own pictures. Follows the scale of its object in steps, so that a bouncing label doesn't draw its
/// letters anew in every frame.
float PictureScale(const glm::mat4& p_toPixels, float p_canvasScale)
{
    const float own = glm::length(glm::vec3(p_toPixels[1])) / p_canvasScale;
    return p_canvasScale * StepAbove(glm::clamp(own, 0.1f, 8.0f));
}

std::uint32_t Multiply(std::uint32_t p_color, const Color& p_factor)
{
    std::uint32_t product = 0;
    const std::array factors{p_factor.r, p_factor.g, p_factor.b, p_factor.a};
    for (unsigned i = 0; i < 4; ++i)
        product |= static_cast<std::uint32_t>(std::lround(static_cast<float>(p_color >> (8 * i) & 0xFF) * factors[i])) << (8 * i);
    return product;
}
} // namespace

const UiMesh& CanvasPicture::MeshOf(Graphic& p_graphic, float p_scale)
{
    std::uint64_t key = HashAll(UiAtlas::Get().Generation(), p_scale, p_graphic.GetRect().LocalRect());
    // Effects on the same object change the mesh, too.
    for (const auto& component : p_graphic.Owner().Components())
        if (const auto* const part = dynamic_cast<const UiComponent*>(component.get()); part && !dynamic_cast<const RectTransform*>(part))
            Fingerprints::Mix(key, part->IsRunning() ? part->Fingerprint() : 0);
    KeptMesh& kept = _meshes[&p_graphic];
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
    if (p_visible.m_alpha * graphic.m_color.a <= 0)
        return;
    glm::mat4 place = p_toPixels * graphic.Owner().WorldMatrix();
    const UiMesh& mesh = MeshOf(graphic, PictureScale(place, p_scale));
    if (mesh.m_indices.empty())
        return;
    // On whole pixels letters and edges stay sharp.
    if (place[0].y == 0 && place[1].x == 0)
        place[3] = glm::round(place[3]);

    const Color factor = graphic.m_tint.WithAlpha(graphic.m_tint.a * p_visible.m_alpha);
    UiMesh moved = mesh;
    for (UiVertex& vertex : moved.m_vertices)
    {
        vertex.m_position = glm::vec2(place[0]) * vertex.m_position.x + glm::vec2(place[1]) * vertex.m_position.y + glm::vec2(place[3]);
        if (factor != Color())
            vertex.m_color = Multiply(vertex.m_color, factor);
    }
    const std::size_t firstIndex = _all.m_indices.size();
    MeshClipper clipper;
    for (int mask = p_visible.m_mask; mask >= 0; mask = p_walk.m_masks[static_cast<std::size_t>(mask)].m_parent)
    {
        const MaskLink& link = p_walk.m_masks[static_cast<std::size_t>(mask)];
        const glm::mat4 maskPlace = p_toPixels * link.m_object->WorldMatrix();
        const auto corner = [&](float p_x, float p_y) { return glm::vec2(maskPlace * glm::vec4(p_x, p_y, 0, 1)); };
        const glm::vec2 min = link.m_rect.m_min, max = link.m_rect.Max();
        clipper.AddShape({corner(min.x, min.y), corner(max.x, min.y), corner(max.x, max.y), corner(min.x, max.y)});
    }
    clipper.Clip(moved, _all);

    if (_parts.empty() || _parts.back().m_material != graphic.m_material)
        _parts.push_back({graphic.m_material, firstIndex, 0});
    _parts.back().m_indexCount = _all.m_indices.size() - _parts.back().m_firstIndex;
}

void CanvasPicture::Build(const Canvas& p_canvas, float p_scale)
{
    const CanvasWalk walk(p_canvas);
    const glm::mat4 toPixels = WorldToPixels(p_canvas, p_scale);
    // When the atlas is full, it starts anew while meshes are made: then all are made again.
    unsigned generation = 0;
    for (int tries = 0; tries < 3 && generation != UiAtlas::Get().Generation(); ++tries)
    {
        generation = UiAtlas::Get().Generation();
        ++_build;
        _all.Clear();
        _parts.clear();
        for (const VisibleGraphic& visible : walk.m_graphics)
            Add(visible, walk, toPixels, p_scale);
    }
    std::erase_if(_meshes, [this](const auto& p_entry) { return p_entry.second.m_build != _build; });
}

void CanvasPicture::BuildWhenChanged(const Canvas& p_canvas)
{
    const float scale = PixelsOfUnit(p_canvas);
    const auto wanted = [&] { return HashAll(m_laidOut, UiAtlas::Get().Generation(), p_canvas.PixelSize(), scale); };
    if (_built == wanted())
        return;
    Build(p_canvas, scale);
    _batch.Clear();
    // Building may have started the atlas anew.
    _built = wanted();
}

std::uint64_t CanvasPicture::Fingerprint() const
{
    static const ShaderName time("_Time");
    std::uint64_t hash = m_laidOut;
    for (const CanvasBatch::Part& part : _parts)
        if (part.m_material)
            Fingerprints::Mix(hash, HashAll(part.m_material->LookHash(), part.m_material->Has(time) ? Clock::Current().Time() : 0));
    return hash;
}

void CanvasPicture::Draw(const Canvas& p_canvas)
{
    BuildWhenChanged(p_canvas);
    if (_all.m_indices.empty())
        return;
    if (_batch.IsEmpty())
        _batch.Add(_all, _parts, glm::mat4(1));
    const glm::vec2 size = p_canvas.PixelSize();
    // The shared matrix, not the camera's own, because pictures in textures are drawn upside down.
    if (p_canvas.DrawingCamera())
        _batch.Draw(Shader::SharedMatrix("_ViewProjection") * glm::inverse(WorldToPixels(p_canvas, PixelsOfUnit(p_canvas))), true);
    else
        _batch.Draw(glm::ortho(0.0f, size.x, 0.0f, size.y), false);
}

void CanvasPicture::AddTo(CanvasBatch& p_scene, const Canvas& p_canvas)
{
    // A canvas that grows out of nothing has no size yet.
    if (glm::determinant(p_canvas.Owner().WorldMatrix()) == 0)
        return;
    BuildWhenChanged(p_canvas);
    p_scene.Add(_all, _parts, glm::inverse(WorldToPixels(p_canvas, PixelsOfUnit(p_canvas))));
}
