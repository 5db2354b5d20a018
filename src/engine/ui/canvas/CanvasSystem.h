#pragma once
// Lays out and draws all canvases, and knows what lies under a point. InstallUi adds it to the frame.
//
// Nothing is laid out or built while no fingerprint below a canvas changed.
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
    /// Draws the canvases that this camera shows; with null those over the screen.
    static void Draw(const Camera* p_camera);
    /// Of all that Draw shows. With a material that changes by itself it is another one in each frame.
    static std::uint64_t Fingerprint();

    /// Lays everything out now, for code that must read sizes in the same frame.
    static void ForceUpdateCanvases();
    /// Lays out this rectangle and all below it now. Works on inactive objects and outside a canvas, too.
    static void ForceRebuildLayout(RectTransform& p_rect);

    /// What catches a touch at this point of the screen, uppermost first: running graphics with m_raycastTarget, inside
    /// all masks above them, in groups that block touches. Valid until the next change of the tree; store Refs.
    static std::vector<Graphic*> GraphicsAt(const glm::vec2& p_screenPoint);
};
