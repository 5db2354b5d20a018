#include "engine/ui/widget/ScrollView.h"

#include "engine/object/Clock.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>

namespace
{
constexpr float kSlowest = 1;        ///< units per second; below this gliding ends
constexpr float kFast = 300;         ///< units per second; a finger can't aim at faster content
constexpr float kSpeedMemory = 0.1f; ///< seconds over which a finger's speed is averaged

/// How far content follows a finger that pulls it p_way beyond its end: less and less, and never further than the view is long.
float Yield(float p_way, float p_viewLength)
{
    return p_viewLength <= 0 ? 0 : std::copysign((1 - 1 / (std::abs(p_way) * 0.55f / p_viewLength + 1)) * p_viewLength, p_way);
}
} // namespace

void ScrollView::OnEnable()
{
    _dragged = false;
    m_velocity = glm::vec2(0);
    if (m_content)
    {
        _lastPosition = m_content->AnchoredPosition();
        _lastSize = m_content->Size();
    }
}

const RectTransform& ScrollView::View() const
{
    return m_viewport ? *m_viewport : GetRect();
}

ScrollView::Room ScrollView::Measure() const
{
    Room room{View().LocalRect(), {}};
    glm::vec2 min(std::numeric_limits<float>::max()), max(std::numeric_limits<float>::lowest());
    for (const glm::vec3& corner : m_content->WorldCorners())
    {
        const glm::vec2 point = View().Owner().ToLocal(corner);
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    // Content smaller than the view counts as large as the view. Its pivot decides on which side the empty part lies.
    const glm::vec2 missing = glm::max(room.m_view.m_size - (max - min), glm::vec2(0));
    room.m_content = {min - missing * m_content->m_pivot, max - min + missing};
    return room;
}

glm::vec2 ScrollView::WayBack(const glm::vec2& p_way) const
{
    if (m_movement == ScrollMovement::Unrestricted)
        return glm::vec2(0);
    const Room room = Measure();
    const glm::vec2 min = room.m_content.m_min + p_way;
    return glm::min(room.m_view.m_min - min, glm::vec2(0)) + glm::max(room.m_view.Max() - (min + room.m_content.m_size), glm::vec2(0));
}

void ScrollView::Shift(const glm::vec2& p_way)
{
    const glm::vec2 way = p_way * glm::vec2(m_horizontal, m_vertical);
    if (way != glm::vec2(0))
        m_content->SetAnchoredPosition(m_content->AnchoredPosition() + way);
}

// --- Fingers and wheel ---

void ScrollView::OnDragPossible(const PointerEvent&)
{
    if (!_dragged)
        m_velocity = glm::vec2(0);
}

void ScrollView::OnBeginDrag(const PointerEvent& p_event)
{
    const auto local = View().ScreenPointToLocal(p_event.m_position);
    if (_dragged || !m_content || !local)
        return;
    _dragged = true;
    _touch = p_event.m_touch;
    _grip = *local;
    _contentAtGrip = m_content->AnchoredPosition();
}

void ScrollView::OnDrag(const PointerEvent& p_event)
{
    if (!m_horizontal && !m_vertical) // while other code moves the content, as when two fingers zoom; the drag begins anew afterwards
    {
        _dragged = false;
        m_velocity = glm::vec2(0);
        return;
    }
    if (!_dragged)
        OnBeginDrag(p_event); // this finger takes over from a lifted one, or goes on after other code has moved the content
    const auto local = View().ScreenPointToLocal(p_event.m_position);
    if (!_dragged || p_event.m_touch != _touch || !m_content || !local)
        return;
    glm::vec2 way = _contentAtGrip + *local - _grip - m_content->AnchoredPosition();
    const glm::vec2 back = WayBack(way);
    way += back;
    if (m_movement == ScrollMovement::Elastic)
        way -= glm::vec2(Yield(back.x, View().Size().x), Yield(back.y, View().Size().y));
    Shift(way);
}

void ScrollView::OnEndDrag(const PointerEvent& p_event)
{
    if (p_event.m_touch == _touch)
        _dragged = false;
}

bool ScrollView::MustBeCaught() const
{
    return !_dragged && glm::length(m_velocity) > kFast;
}

void ScrollView::OnPointerScroll(const PointerEvent&, float p_notches)
{
    if (!m_content)
        return;
    const glm::vec2 way = m_vertical ? glm::vec2(0, -p_notches * m_wheelStep) : glm::vec2(p_notches * m_wheelStep, 0);
    Shift(way + WayBack(way));
    // Keeps only the direction in m_velocity: this speed is too low for gliding, and ends with the frame.
    m_velocity = glm::sign(way) * (kSlowest * 0.5f);
}

// --- By itself ---

void ScrollView::LateUpdate()
{
    const float seconds = Clock::Current().UnscaledDeltaTime();
    if (!m_content || seconds <= 0)
        return;
    const glm::vec2 movedByCode = std::exchange(_movedByCode, glm::vec2(0));
    if (_dragged)
    {
        const glm::vec2 speed = (m_content->AnchoredPosition() - _lastPosition - movedByCode) / seconds;
        m_velocity = glm::mix(speed, m_velocity, std::exp(-seconds / kSpeedMemory));
    }
    else
        Shift({m_horizontal ? Glide(0, seconds) : 0, m_vertical ? Glide(1, seconds) : 0});
    TellMoves();
}

float ScrollView::Glide(int p_axis, float p_seconds)
{
    float& speed = m_velocity[p_axis];
    const float back = WayBack(glm::vec2(0))[p_axis];
    if (std::abs(back) > 0.01f && m_movement == ScrollMovement::Elastic)
    {
        // A critically damped spring.
        const float pull = 2 / std::max(m_elasticity, 0.001f);
        const float change = speed - pull * back;
        const float fade = std::exp(-pull * p_seconds);
        speed = (speed - pull * change * p_seconds) * fade;
        return back + (change * p_seconds - back) * fade;
    }
    const float before = speed;
    speed = m_inertia ? speed * std::pow(m_decelerationRate, p_seconds) : 0;
    if (std::abs(speed) < kSlowest)
        speed = 0;
    const float way = speed == 0 ? 0 : (before + speed) / 2 * p_seconds; // mean speed: the frame rate hardly changes how far it glides
    if (m_movement != ScrollMovement::Clamped)
        return way;
    glm::vec2 ways(0);
    ways[p_axis] = way;
    const float stop = WayBack(ways)[p_axis];
    if (stop != 0)
        speed = 0;
    return way + stop;
}

void ScrollView::TellMoves()
{
    const glm::vec2 position = m_content->AnchoredPosition(), size = m_content->Size();
    if (position == _lastPosition && size == _lastSize)
        return;
    _lastPosition = position;
    _lastSize = size;
    m_onScroll.Run();
}

// --- Where it stands ---

glm::vec2 ScrollView::NormalizedPosition() const
{
    if (!m_content)
        return glm::vec2(0);
    const Room room = Measure();
    const glm::vec2 hidden = room.Hidden(), below = room.m_view.m_min - room.m_content.m_min;
    return {hidden.x > 0.01f ? below.x / hidden.x : 0, hidden.y > 0.01f ? below.y / hidden.y : 0};
}

void ScrollView::SetNormalizedPosition(const glm::vec2& p_position)
{
    if (!m_content)
        return;
    const Room room = Measure();
    m_content->SetAnchoredPosition(m_content->AnchoredPosition() + room.m_view.m_min - p_position * room.Hidden() - room.m_content.m_min);
}

void ScrollView::MoveContent(const glm::vec2& p_way)
{
    if (!m_content)
        return;
    m_content->SetAnchoredPosition(m_content->AnchoredPosition() + p_way);
    _contentAtGrip += p_way;
    _movedByCode += p_way;
}

void ScrollView::SetHorizontalPosition(float p_position)
{
    SetNormalizedPosition({p_position, NormalizedPosition().y});
}
void ScrollView::SetVerticalPosition(float p_position)
{
    SetNormalizedPosition({NormalizedPosition().x, p_position});
}
