#pragma once
// Lets the player tap an object of the scene, and drag it over the map when m_draggable is set: a building, a banner, a token.
//
// It needs a collider at or below its object, on the object's own layer: only other elements on that layer can cover it. A tap runs
// m_onPointerDown, m_onClick and m_onPointerUp. A drag runs m_onPointerDown, m_onDrag again and again, and m_onPointerUp; the object
// follows the finger that took it. When the object can't be dragged, moving the finger runs m_onPointerUp, but not m_onClick.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "presentation/input/InputSystem.h"

struct Touch;

class ElementInteraction : public Component,
                           public IInputController
{
public:
    /// Seconds within which a press is a tap, and another tap at the same place is ignored.
    static constexpr float ThresholdTimeClick = 0.4f;

    InputPriority m_priority = InputPriority::Normal;
    bool m_enabled = true; ///< off: a finger reaches what lies behind it
    bool m_draggable = false;
    Callbacks m_onDrag;
    Callbacks m_onClick;
    Callbacks m_onPointerDown;
    Callbacks m_onPointerUp;

    void Start() override;
    void OnDestroy() override;

    void Enable(bool p_enable) { m_enabled = p_enable; }
    /// Whether this is the nearest enabled element of its layer under the finger. Of draggable ones that overlap, it is the one whose
    /// middle is nearest to the finger.
    bool IsClicked() const;

    /// While the object is held, events over elements of the interface reach it, too.
    bool PassThrowUI() const override { return _clicked || _dragged; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    /// The finger that holds the object; null after the frame in which it is lifted.
    const Touch* Finger() const;
    glm::vec2 Point() const;
    void Drag();
    /// Remembers the tap, and returns whether it counts. A tap that quickly follows another one at the same place doesn't: it would only
    /// close the window that the first has opened.
    bool TakeTap();
    /// Runs m_onClick. If that only closes a window of another object, the next tap counts, however soon it comes.
    void Click();
    void EndInteraction();

    static constexpr float _thresholdDrag = 2; ///< pixels
    double _timeClick = 0;
    bool _isQuick = false; ///< the press came soon after the last tap on the object
    bool _clicked = false; ///< pressed, but not dragged yet
    bool _dragged = false;
    int _finger = 0; ///< id of the touch that holds the object
    glm::vec2 _clickPosition{0};
    double _lastTap = -ThresholdTimeClick; ///< when the last tap on the object ended, in unscaled time
    glm::vec2 _lastTapPosition{0};
    Ref<SceneObject> _window; ///< the window that the last click has opened; null once it is closed
    glm::vec3 _offset{0};     ///< from the ground under the finger to the object

    BOOST_DESCRIBE_CLASS(ElementInteraction, (Component),
                         (m_priority, m_enabled, m_draggable, m_onDrag, m_onClick, m_onPointerDown, m_onPointerUp, Enable), (), ())
};
