#pragma once
// Brings the map nearer with two fingers or the wheel, and lets scripts do it. Stands beside CameraPan on the main camera.
//
// Zooming is a change of the orthographic size, to which the camera then glides. A little beyond the limits is allowed
// while the fingers are down.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"
#include "presentation/input/IInputController.h"

#include <glm/vec2.hpp>

class Camera;
class CameraPan;
class MapBounds;

class CameraZoom : public Component,
                   public IInputController
{
public:
    /// The largest orthographic size in this scene: what the settings allow and the scene's bounds can fill.
    static inline float m_zoomOutMax = 20;

    Ref<MapBounds> m_mapBounds;            ///< none: the first of the scene
    bool m_disableUserInteraction = false; ///< no fingers, no wheel
    float m_zoomCurrent = 0;               ///< where the orthographic size goes

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;

    /// In so many seconds. Narrow screens see a little more.
    void SetZoom(float p_zoom, float p_animationTime, const AnimationCurve& p_curve);

    /// A pinch goes on below signs and bars.
    bool PassThrowUI() const override { return _pinched; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    /// How far out one may go in a picture of this shape: at the start, and when the window has changed.
    void MeasureScene();
    float ComputeMinOrthographicSize() const;
    void Zoom();
    float PinchedPixels();
    void AdvanceSize();
    void Approach();

    Ref<Camera> _camera;
    Ref<CameraPan> _cameraPan;
    glm::ivec2 _measuredScreen{0}; ///< pixels
    float _prevTouchDeltaMag = 0;  ///< pixels between the fingers at the last step; 0 without a pinch
    bool _pinched = false;         ///< since the first finger was put down
    glm::vec2 mouseScreenPos{0};   ///< the ground here stays where it is

    bool _animated = false; ///< by a script
    float _animationZoomCurrentTime = 0, _animationZoomTotalTime = 0;
    float _animationZoomOrigin = 0;
    AnimationCurve _curve;

    BOOST_DESCRIBE_CLASS(CameraZoom, (Component), (m_mapBounds, m_disableUserInteraction), (), ())
};
