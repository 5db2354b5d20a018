#pragma once
// Zooms the map with two fingers, the wheel or by script. Stands beside CameraPan on the main camera.
//
// Each zoom sets an orthographic size, which the camera then approaches. It may lie slightly beyond the limits while the player zooms.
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
    /// The largest orthographic size in this scene, limited by the settings and by the scene's bounds.
    static inline float m_zoomOutMax = 20;

    Ref<MapBounds> m_mapBounds;            ///< null: the first of the scene
    bool m_disableUserInteraction = false; ///< fingers and wheel don't zoom
    float m_zoomCurrent = 0;               ///< orthographic size that the camera approaches

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;

    /// Zooms to the size p_zoom over p_animationTime seconds, within the limits. Narrow screens see a little more.
    void SetZoom(float p_zoom, float p_animationTime, const AnimationCurve& p_curve);

    /// A running pinch goes on over the interface.
    bool PassThrowUI() const override { return _pinched; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    /// Calculates m_zoomOutMax for the present size of the picture.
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
    bool _pinched = false;         ///< two fingers have pinched since the press began
    glm::vec2 mouseScreenPos{0};   ///< centre of a zoom during a pan, in pixels

    bool _animated = false; ///< a script's zoom is running
    float _animationZoomCurrentTime = 0, _animationZoomTotalTime = 0;
    float _animationZoomOrigin = 0;
    AnimationCurve _curve;

    BOOST_DESCRIBE_CLASS(CameraZoom, (Component), (m_mapBounds, m_disableUserInteraction), (), ())
};
