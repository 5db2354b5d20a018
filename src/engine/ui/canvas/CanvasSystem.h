#pragma once
// Lays out and draws all canvases, and finds what lies under a point. InstallUi adds it to the frame.
//
// A frame lays out only the canvases whose fingerprint has changed.
#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

class Camera;
class Graphic;
class RectTransform;

class CanvasSystem
{
public:
    /// The Layout phase of the frame.
    static void Layout();
    /// Draws the canvases that this camera shows; with null those over all cameras.
    static void Draw(const Camera* p_camera);
    /// Changes with the canvases that Draw shows and their materials, and in each frame while a material changes by itself.
    static std::uint64_t Fingerprint();

    /// Lays out all changed canvases now, for code that must read sizes in the same frame.
    static void ForceUpdateCanvases();
    /// Lays out this rectangle and the active ones below it now. Its own object may be inactive or outside a canvas.
    static void ForceRebuildLayout(RectTransform& p_rect);

    /// The graphics that catch a touch at this point, uppermost first. m_raycastTarget, masks, groups and IPointerShape can let it through.
    /// Valid until the next change of the tree; store Refs.
    static std::vector<Graphic*> GraphicsAt(const glm::vec2& p_screenPoint);
};
