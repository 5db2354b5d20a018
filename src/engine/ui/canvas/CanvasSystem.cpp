/*
 * Lays out the canvases whose tree has changed, draws them for one camera at a time, and finds the
 * graphics under a point. Layout compares the hash of each tree with the one kept in its
 * CanvasPicture, and runs a width pass and a height pass where they differ. Draw lets the pictures
 * fill two shared batches or draw themselves. GraphicsAt walks the trees in drawing order, so what
 * it finds last lies uppermost. Layout must have run before both, because neither of them arranges
 * anything.
 */
#include "engine/ui/canvas/CanvasSystem.h"

#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Shader.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasBatch.h"
#include "engine/ui/canvas/CanvasPicture.h"
#include "engine/ui/canvas/CanvasWalk.h"

#include <algorithm>
#include <iterator>

namespace
{
/// Goes from parents to children, because a parent sets the sizes of its children, after reading their wishes.
void Arrange(SceneObject& p_object, int p_axis)
{
    // The object's own rectangle and fitters come before its LayoutGroup and its children, which
    // depend on the size that results.
    if (auto* const rect = p_object.GetComponent<RectTransform>())
        rect->Apply();
    if (auto* const fitter = p_object.GetComponent<ContentSizeFitter>(); fitter && fitter->IsEnabled())
        fitter->Fit(p_axis);
    if (auto* const fitter = p_object.GetComponent<AspectRatioFitter>(); fitter && fitter->IsEnabled())
        fitter->Fit();
    if (auto* const layout = p_object.GetComponent<LayoutGroup>(); layout && layout->IsEnabled())
        layout->Arrange(p_axis);
    for (std::size_t i = 0; i < p_object.ChildCount(); ++i)
        if (SceneObject& child = p_object.ChildAt(i); child.IsActiveSelf() && !child.IsDestroyed())
            Arrange(child, p_axis);
}

/// All canvases that the screen shows, the lowest first: those of each camera, then those over all cameras.
std::vector<const Canvas*> CanvasesOnScreen()
{
    std::vector<const Canvas*> canvases;
    const auto take = [&, all = Canvas::InDrawingOrder()](const Camera* p_camera)
    { std::ranges::copy_if(all, std::back_inserter(canvases), [=](const Canvas* p_canvas) { return p_canvas->IsShownBy(p_camera); }); };
    // Cameras with a target are left out, because this list is for the screen alone.
    for (const auto& camera : Camera::Running())
        if (!camera->Target())
            take(camera.get());
    take(nullptr);
    return canvases;
}

bool IsHit(const Graphic& p_graphic, const glm::vec2& p_screenPoint)
{
    // A component without IPointerShape has no say. A single shape that reports a miss lets the
    // point through, even inside the rectangle.
    const auto misses = [&](const std::shared_ptr<Component>& p_component)
    {
        const auto* const shape = dynamic_cast<const IPointerShape*>(p_component.get());
        return shape && !shape->IsHitAt(p_screenPoint);
    };
    return p_graphic.GetRect().ContainsScreenPoint(p_screenPoint) && std::ranges::none_of(p_graphic.Owner().Components(), misses);
}
} // namespace

void CanvasSystem::ForceRebuildLayout(RectTransform& p_rect)
{
    // Widths first, all the way down: the height of a wrapped text depends on its width.
    Arrange(p_rect.Owner(), 0);
    Arrange(p_rect.Owner(), 1);
}

void CanvasSystem::Layout()
{
    for (Canvas* canvas : Canvas::InDrawingOrder())
    {
        // Fit comes before the comparison, so that a change it makes to the tree is noticed in the
        // same frame.
        canvas->Fit();
        CanvasPicture& picture = canvas->Picture();
        if (TreeFingerprint(canvas->Owner()) == picture.m_laidOut)
            continue;
        ForceRebuildLayout(canvas->GetRect());
        // Hashed again, because the layout itself moves and resizes children. With the hash from
        // before, the next frame would see a change and lay out once more.
        picture.m_laidOut = TreeFingerprint(canvas->Owner());
    }
}

void CanvasSystem::ForceUpdateCanvases()
{
    Layout();
}

void CanvasSystem::Draw(const Camera* p_camera)
{
    // Canvases in the scene are drawn first, then those of them with m_keepsSize, then those on the screen.
    static CanvasBatch scene, signs;
    // The batches are static and still hold the canvases of the previous call.
    scene.Clear();
    signs.Clear();
    std::vector<Canvas*> canvases = Canvas::InDrawingOrder();
    std::erase_if(canvases, [=](const Canvas* p_canvas) { return !p_canvas->IsShownBy(p_camera); });
    // Splits the list in two. This relies on InDrawingOrder putting all World canvases before the
    // others: one that came later would be drawn like a canvas on the screen.
    const auto firstOnScreen = std::ranges::find_if(canvases, [](const Canvas* p_canvas) { return p_canvas->m_mode != CanvasMode::World; });
    for (auto canvas = canvases.begin(); canvas != firstOnScreen; ++canvas)
        (*canvas)->Picture().AddTo((*canvas)->m_keepsSize ? signs : scene, **canvas);
    scene.Draw(Shader::SharedMatrix("_ViewProjection"), true);
    signs.Draw(Shader::SharedMatrix("_ViewProjection"), false);
    for (auto canvas = firstOnScreen; canvas != canvases.end(); ++canvas)
        (*canvas)->Picture().Draw(**canvas);
}

std::uint64_t CanvasSystem::Fingerprint()
{
    std::uint64_t hash = 0;
    for (Canvas* canvas : Canvas::InDrawingOrder())
    {
        // Null means a canvas over all cameras, which has no culling mask to test. The world
        // matrix is mixed in below because TreeFingerprint leaves out the place of the root.
        const Camera* const camera = canvas->DrawingCamera();
        if (canvas->IsShownBy(camera) && (!camera || camera->m_cullingMask != 0))
            Fingerprints::Mix(hash, HashAll(canvas, camera, canvas->Owner().WorldMatrix(), canvas->Picture().Fingerprint()));
    }
    return hash;
}

std::vector<Graphic*> CanvasSystem::GraphicsAt(const glm::vec2& p_screenPoint)
{
    std::vector<Graphic*> found;
    for (const Canvas* canvas : CanvasesOnScreen())
    {
        const CanvasWalk walk(*canvas);
        const auto isMasked = [&](int p_mask)
        {
            // Climbs from the innermost mask to the outermost, whose parent is -1. The point must
            // be inside every one of them, each tested in its own space, so turned masks work too.
            for (int mask = p_mask; mask >= 0; mask = walk.m_masks[static_cast<std::size_t>(mask)].m_parent)
            {
                const MaskLink& link = walk.m_masks[static_cast<std::size_t>(mask)];
                const auto local = link.m_object->GetComponent<RectTransform>()->ScreenPointToLocal(p_screenPoint);
                if (!local || !link.m_rect.Contains(*local))
                    return true;
            }
            return false;
        };
        for (const VisibleGraphic& visible : walk.m_graphics)
            if (visible.m_blocksTouches && visible.m_graphic->m_raycastTarget && IsHit(*visible.m_graphic, p_screenPoint) &&
                !isMasked(visible.m_mask))
                found.push_back(visible.m_graphic);
    }
    // If a lower canvas gave a1, a2 and a higher one b1, the caller gets b1, a2, a1.
    std::ranges::reverse(found);
    return found;
}
