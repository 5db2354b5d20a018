#pragma once
// Moves the main camera over the map: one finger drags the ground along, a flick lets it glide on, and scripts move it. The view is kept to
// the scene's MapBounds, except at the start of an attack. CameraZoom stands on the same object.
//
// A single tap that no controller claimed closes all popups that aren't locked, unless another one came to the top meanwhile.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"
#include "presentation/input/IInputController.h"

#include <glm/vec2.hpp>
#include <optional>

class Camera;
class MapBounds;

class CameraPan : public Component,
                  public IInputController
{
public:
    Ref<MapBounds> m_mapBounds;            ///< null: the first of the scene
    bool m_disableUserInteraction = false; ///< fingers don't move it; set by scripts, and at the start of an attack
    bool m_inertia = false;                ///< the camera glides on after a drag
    float m_decelerationRate = 0.135f;     ///< share of the glide's speed that is left after a second
    float m_velocityIncreaseCoef = 0.01f;  ///< glide's speed in units per 1/60 s, for a drag of one unit per second

    void Awake() override;
    void Start() override;
    void Update() override;
    void LateUpdate() override;
    void OnDestroy() override;

    /// Reads the bounds again and puts the camera at its start position. In an attack, it also sets m_disableUserInteraction.
    void UpdateMapBounds();
    /// Moves the camera. With p_override it arrives after p_time seconds, whatever the player does. Without it, p_position is only the next
    /// step of a running drag, and is ignored during a move with p_override.
    void SetDestination(const glm::vec3& p_position, bool p_override, float p_time, std::optional<AnimationCurve> p_curve = {});
    const glm::vec3& Destination() const { return _destination; }
    bool IsOverridden() const { return _overrideMove; }
    /// Whether a finger was on the screen since a script last moved the camera.
    bool IsTouched() const { return _isTouched; }
    /// Moves the view back into the bounds. False when it didn't move.
    bool ConstrainToBounds();
    /// The least and greatest moves along x and z that the bounds allow; 0 without bounds.
    Rect Reach() const;

    // The ground in the corners of the picture.
    glm::vec3 BottomLeft() const { return GroundAt({0, 0}); }
    glm::vec3 TopLeft() const { return GroundAt({0, 1}); }
    glm::vec3 BottomRight() const { return GroundAt({1, 0}); }
    glm::vec3 TopRight() const { return GroundAt({1, 1}); }

    /// A running pan goes on over the interface.
    bool PassThrowUI() const override { return _dragInit; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    glm::vec3 GroundAt(const glm::vec2& p_viewPoint) const;
    void BeginDrag(const glm::vec2& p_origin);
    void AdvanceOverride();
    void ReinitInertia();
    void Glide(float p_seconds);

    static constexpr float _speed = 40; ///< units per second for each unit that the camera lags behind a drag
    Ref<Camera> _camera;

    bool _hasBounds = false;
    glm::vec2 _boundsMin{0}, _boundsMax{0}; ///< x and z

    bool _dragInit = false;          ///< this press has become a pan
    glm::vec2 _dragOrigin{0};        ///< point of the screen where the pan began
    glm::vec3 _dragBeginPosition{0}; ///< the ground under _dragOrigin when the pan began
    glm::vec3 _originPos{0};         ///< the camera's position when the finger came down
    Ref<SceneObject> _windowAtPress; ///< popup that was on top when the finger came down
    glm::vec3 _destination{0};

    bool _dragInitiated = false; ///< a drag has begun that may glide on
    glm::vec3 _velocity{0};      ///< units per 1/60 s
    glm::vec3 _prevPosition{0};

    bool _overrideMove = false, _isTouched = false;
    float _overrideMoveCurrentTime = 0, _overrideMoveTotalTime = 0;
    glm::vec3 _overrideMoveOriginPos{0};
    std::optional<AnimationCurve> _curve;

    BOOST_DESCRIBE_CLASS(CameraPan, (Component),
                         (m_mapBounds, m_disableUserInteraction, m_inertia, m_decelerationRate, m_velocityIncreaseCoef, UpdateMapBounds),
                         (), ())
};
