#pragma once
// The root of a part of the interface: everything below it is drawn together, in the order of the tree.
//
// Its own rectangle is set by it. Lengths below it are units of the reference picture: at least that much always fits,
// on wider and taller screens there is more room. A canvas inside another one is a part of it; a sorting order above 0
// lifts what is below it over its surroundings.
#include "engine/ui/UiComponent.h"

#include <glm/vec2.hpp>
#include <memory>

class Camera;
class CanvasPicture;

enum class CanvasMode
{
    Overlay, ///< over the whole picture; its world is the screen, in pixels
    Camera,  ///< before a camera, at a distance: other things can stand before it
};
BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera)

class Canvas final : public UiComponent
{
public:
    CanvasMode m_mode = CanvasMode::Overlay;
    Ref<Camera> m_camera;       ///< for Camera mode; without one the canvas is an overlay
    float m_planeDistance = 10; ///< from the camera, in metres
    glm::vec2 m_referenceResolution{1280, 720};
    int m_sortingOrder = 0; ///< higher ones are drawn later, above the others

    /// Of the picture it fills.
    glm::vec2 PixelSize() const;
    /// Pixels for one unit.
    float ScaleFactor() const;
    /// Null for an overlay.
    const Camera* DrawingCamera() const;
    /// Fits its rectangle to the screen. Layout calls it; it is fitted when it wakes, too.
    void Fit();

    /// All canvases that run and are not inside another one, lowest first.
    static std::vector<Canvas*> InDrawingOrder();

    Canvas();
    ~Canvas() override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    std::uint64_t Fingerprint() const override;

    /// What was last built for it; kept by CanvasSystem.
    CanvasPicture& Picture() { return *_picture; }

private:
    bool IsOutermost() const;

    std::unique_ptr<CanvasPicture> _picture;

    BOOST_DESCRIBE_CLASS(Canvas, (UiComponent), (m_mode, m_camera, m_planeDistance, m_referenceResolution, m_sortingOrder), (), ())
};
