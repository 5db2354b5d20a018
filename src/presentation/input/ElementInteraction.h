#pragma once
// Makes an object of the scene something to tap, and perhaps to drag over the map: a building, a banner, a token.
//
// It needs a collider at or below its object, on the object's own layer: only what lies on the same layer can cover it.
// A tap runs down, click, up; a drag runs down, drag..., up, under the finger that took it. Moving
// away from what can't be dragged runs up, and no click.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "presentation/input/InputSystem.h"

struct Touch;

class ElementInteraction : public Component,
                           public IInputController
{
public:
    /// Seconds within which a press is a tap.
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
    /// Whether it is the nearest under the finger that can be touched.
    bool IsClicked() const;

    /// What is held can also be put down below the interface.
    bool PassThrowUI() const override { return _clicked || _dragged; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    /// The one that holds it; null when it was lifted.
    const Touch* Finger() const;
    glm::vec2 Point() const;
    void Drag();
    void EndInteraction();

    static constexpr float _thresholdDrag = 2; ///< pixels
    double _timeClick = 0;
    bool _clicked = false; ///< owns the press, which is no drag yet
    bool _dragged = false;
    int _finger = 0; ///< the id of its touch
    glm::vec2 _clickPosition{0};
    glm::vec3 _offset{0}; ///< from the ground under the finger to the object

    BOOST_DESCRIBE_CLASS(ElementInteraction, (Component),
                         (m_priority, m_enabled, m_draggable, m_onDrag, m_onClick, m_onPointerDown, m_onPointerUp, Enable), (), ())
};
