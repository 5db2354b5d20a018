#pragma once
// The root of a part of the interface: everything below it is drawn together, in the order of the tree.
//
// A canvas on the screen sets its own rectangle. Lengths below it are units of m_referenceResolution, which always fits; wider and taller
// screens have more room. A canvas inside another one is a part of it; a sorting order above 0 lifts it over the rest, one below 0 puts it
// behind.
//
// A canvas in the scene stands where its object was put and keeps the size that its rectangle has; the object's scale says how many metres
// a unit takes ("ui/SceneCanvas": two centimetres). It belongs to the main camera, which must see its layer. A scene may have hundreds:
// they are drawn in two batches.
#include "engine/ui/UiComponent.h"

#include <glm/vec2.hpp>
#include <memory>

class Camera;
class CanvasPicture;

enum class CanvasMode
{
    Overlay, ///< over the whole picture; world positions are pixels of the screen
    Camera,  ///< in front of a camera, at m_planeDistance: nearer things hide it
    World,   ///< in the scene, at its object: a sign, a timer, a life bar
};
BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World)

class Canvas final : public UiComponent
{
public:
    CanvasMode m_mode = CanvasMode::Overlay;
    Ref<Camera> m_camera;       ///< for Camera mode; without one the canvas is an overlay
    float m_planeDistance = 10; ///< from the camera, in metres
    glm::vec2 m_referenceResolution{1280, 720};
    int m_sortingOrder = 0; ///< higher ones cover lower ones of the same mode and m_keepsSize; in the scene, nearer ones cover equal ones
    bool m_facesCamera = true; ///< in the scene: turns with the camera, so that it can always be read
    bool m_keepsSize = false;  ///< in the scene: its units are as large as on the screen, and things of the scene never hide it

    /// Size of the picture that it is drawn into.
    glm::vec2 PixelSize() const;
    /// Pixels for one unit; in the scene it depends on the distance.
    float ScaleFactor() const;
    /// Null for an overlay, and in World mode without a main camera.
    const Camera* DrawingCamera() const;
    /// Whether this camera shows it; with null, whether it lies over all cameras.
    bool IsShownBy(const Camera* p_camera) const;
    /// Fits an outermost canvas to the screen or, in the scene, to its camera. Called by each layout, and when the canvas wakes.
    void Fit();
    /// A number that each layout changes when anything below the canvas has moved, changed, appeared or disappeared; 0 for an inner canvas.
    std::uint64_t LaidOut() const;

    /// All canvases that run and are not inside another one, lowest first: those in the scene before those on the screen.
    static std::vector<Canvas*> InDrawingOrder();

    Canvas();
    ~Canvas() override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    std::uint64_t Fingerprint() const override;

    /// The picture last built for it; CanvasSystem updates it.
    CanvasPicture& Picture() { return *_picture; }

private:
    bool IsOutermost() const;
    void FitToScreen();
    void FitToScene();
    /// Pixels for one unit on the screen.
    float ScreenFactor() const;
    void KeepSize();

    std::unique_ptr<CanvasPicture> _picture;
    float _distance = 0; ///< metres in front of the main camera, in the scene only

    BOOST_DESCRIBE_CLASS(Canvas, (UiComponent),
                         (m_mode, m_camera, m_planeDistance, m_referenceResolution, m_sortingOrder, m_facesCamera, m_keepsSize), (), ())
};
