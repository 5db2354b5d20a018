#pragma once
// Interfaces for components that react to fingers and the wheel on their object or anything in it. EventSystem sends the events.
//
// Most events go to the nearest object, from the touched one upwards, that has a running component for them; all such components of that
// object get them. A component for clicks therefore doesn't stop a list around it from being dragged.
#include <glm/vec2.hpp>

struct PointerEvent
{
    int m_touch = 0;              ///< Touch::m_id
    glm::vec2 m_position{0};      ///< pixels from the lower left of the screen
    glm::vec2 m_delta{0};         ///< since the last frame
    glm::vec2 m_pressPosition{0}; ///< where the finger came down
    bool m_isSecondTap = false;   ///< follows a tap so quickly that the player can't have seen what lies here now
};

struct IPointerDown
{
    virtual void OnPointerDown(const PointerEvent& p_event) = 0;
};

/// Ends what OnPointerDown began: the finger is gone, or is now dragging something else.
struct IPointerUp
{
    virtual void OnPointerUp(const PointerEvent& p_event) = 0;
};

/// Pressed and released on the object. Not sent with m_isSecondTap, nor after dragging something else or stopping a fast-gliding list.
struct IPointerClick
{
    virtual void OnPointerClick(const PointerEvent& p_event) = 0;
};

/// A pressed finger is over the object or something in it. All objects around it get the event, too.
struct IPointerEnter
{
    virtual void OnPointerEnter(const PointerEvent& p_event) = 0;
};
struct IPointerExit
{
    virtual void OnPointerExit(const PointerEvent& p_event) = 0;
};

struct IPointerDrag
{
    /// The finger came down and may start to drag.
    virtual void OnDragPossible(const PointerEvent& p_event) {}
    /// p_event's position is at most the threshold away from the press. OnDrag follows at once with the finger's present point.
    virtual void OnBeginDrag(const PointerEvent& p_event) {}
    virtual void OnDrag(const PointerEvent& p_event) = 0;
    virtual void OnEndDrag(const PointerEvent& p_event) {}
    /// Whether the object moves by itself, too fast to aim at anything in it. A finger then stops or drags it, and presses nothing in it.
    virtual bool MustBeCaught() const { return false; }
    /// Whether a drag begins only beyond the threshold. On a slider even the smallest movement counts.
    virtual bool WaitsForThreshold() const { return true; }
};

struct IPointerScroll
{
    virtual void OnPointerScroll(const PointerEvent& p_event, float p_notches) = 0;
};

/// For shapes that don't fill their object's rectangle: a touch beside them goes to what lies behind.
struct IPointerShape
{
    virtual bool IsHitAt(const glm::vec2& p_point) const = 0;
};

/// For components that react when EventSystem selects or deselects their object.
struct ISelectable
{
    virtual void OnSelect(bool p_byTouch) = 0;
    virtual void OnDeselect() = 0;
};
