#pragma once
// Shows a part of a larger content, which is moved by fingers, the mouse wheel or code.
//
// m_velocity is the content's speed, also while a finger drags; after a turn of the wheel it gives only the direction. Other code may
// change the content's anchored position; during a drag only with MoveContent, or with m_horizontal and m_vertical off.
#include "engine/object/Callback.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"

#include <boost/describe/enum.hpp>

enum class ScrollMovement
{
    Unrestricted, ///< without ends
    Elastic,      ///< gives way beyond its ends and comes back
    Clamped,      ///< stops at its ends
};
BOOST_DESCRIBE_ENUM(ScrollMovement, Unrestricted, Elastic, Clamped)

class ScrollView : public UiComponent,
                   public IPointerDrag,
                   public IPointerScroll
{
public:
    Ref<RectTransform> m_content;
    Ref<RectTransform> m_viewport; ///< the visible part; null: this object's rectangle
    bool m_horizontal = true;
    bool m_vertical = true;
    ScrollMovement m_movement = ScrollMovement::Elastic;
    float m_elasticity = 0.1f;         ///< seconds; the smaller, the faster content comes back from beyond an end
    bool m_inertia = true;             ///< glides on after a flick
    float m_decelerationRate = 0.135f; ///< share of the speed that is left after a second
    float m_wheelStep = 60;            ///< units for a notch of the wheel
    Callbacks m_onScroll;              ///< runs when the content was moved or resized, also by other code

    glm::vec2 m_velocity{0}; ///< of the content, in units per second; set it to push or to stop

    void OnEnable() override;
    void LateUpdate() override;

    /// (0, 0) shows the lower left end of the content, (1, 1) the upper right one; 0 where there is nothing to scroll.
    glm::vec2 NormalizedPosition() const;
    void SetNormalizedPosition(const glm::vec2& p_position);
    void SetHorizontalPosition(float p_position);
    void SetVerticalPosition(float p_position);
    /// Moves the content at once, without changing its speed. A finger that drags it goes on from the new place.
    void MoveContent(const glm::vec2& p_way);

    void OnDragPossible(const PointerEvent& p_event) override;
    void OnBeginDrag(const PointerEvent& p_event) override;
    void OnDrag(const PointerEvent& p_event) override;
    void OnEndDrag(const PointerEvent& p_event) override;
    bool MustBeCaught() const override;
    void OnPointerScroll(const PointerEvent& p_event, float p_notches) override;

private:
    /// How the content lies in the view, in the view's space.
    struct Room
    {
        Rect m_view, m_content;
        glm::vec2 Hidden() const { return m_content.m_size - m_view.m_size; }
    };
    const RectTransform& View() const;
    Room Measure() const;
    /// The shift that would bring the content back to its ends after a move by p_way; 0 when it stays within them.
    glm::vec2 WayBack(const glm::vec2& p_way) const;
    /// Moves the content, only along the axes that scroll.
    void Shift(const glm::vec2& p_way);
    /// Updates the speed along an axis. Returns how far the content glides or springs back in p_seconds.
    float Glide(int p_axis, float p_seconds);
    void TellMoves();

    bool _dragged = false;
    int _touch = 0;              ///< the finger that drags
    glm::vec2 _grip{0};          ///< point of the view where the finger took the content
    glm::vec2 _contentAtGrip{0}; ///< anchored position of the content when the finger took it
    glm::vec2 _lastPosition{0}, _lastSize{0};
    glm::vec2 _movedByCode{0}; ///< by MoveContent since _lastPosition

    BOOST_DESCRIBE_CLASS(ScrollView, (UiComponent),
                         (m_content, m_viewport, m_horizontal, m_vertical, m_movement, m_elasticity, m_inertia, m_decelerationRate,
                          m_wheelStep, m_onScroll, SetHorizontalPosition, SetVerticalPosition),
                         (), ())
};
