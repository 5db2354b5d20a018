/*
 * Follows one press on a scene object from OnPointerDown to its release, as a tap or as a drag.
 * OnPointerDown takes the press if it is unclaimed and hits this element, and notes the finger,
 * the point and the offset to the object. OnDrag turns a held press into a drag or ends it, and
 * OnPointerUp decides whether it was a tap. The flags _clicked and _dragged carry the state
 * between these calls, and EndInteraction clears them.
 */
#include "presentation/input/ElementInteraction.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "presentation/popup/PopupSystem.h"
#include "world/Map.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

namespace
{
constexpr float kReach = 500;

float DistanceFromMiddle(const Ray& p_ray, const Collider& p_collider)
{
    // For a direction of length 1, the length of the cross product is the distance of the middle
    // from the ray's line.
    return glm::length(glm::cross(p_collider.Middle() - p_ray.m_origin, p_ray.m_direction));
}
} // namespace

void ElementInteraction::Start()
{
    InputSystem::AddController(*this, m_priority);
}

void ElementInteraction::OnDestroy()
{
    InputSystem::RemoveController(*this);
}

bool ElementInteraction::IsClicked() const
{
    const Camera* const camera = Camera::Main();
    if (!camera)
        return false;
    const Ray ray = camera->ScreenPointToRay(Input::MousePosition());
    const ElementInteraction* found = nullptr;
    float foundDistance = 0;
    for (const RaycastHit& hit : Physics::RaycastAll(ray, kReach, 1u << Owner().m_layer))
    {
        const auto* const element = hit.m_collider->Owner().GetComponentInParent<ElementInteraction>();
        if (!element || !element->IsEnabled() || !element->m_enabled)
            continue;
        // The first usable hit stands, unless both it and the new one are draggable and the new
        // one's middle is nearer to the ray.
        const float distance = DistanceFromMiddle(ray, *hit.m_collider);
        // The banner of one squad often stands just behind the token of another.
        if (!found || (found->m_draggable && element->m_draggable && distance < foundDistance))
        {
            found = element;
            foundDistance = distance;
        }
    }
    return found == this;
}

const Touch* ElementInteraction::Finger() const
{
    const auto& touches = Input::Touches();
    const auto found = std::ranges::find(touches, _finger, &Touch::m_id);
    return found == touches.end() ? nullptr : &*found;
}

glm::vec2 ElementInteraction::Point() const
{
    const Touch* const finger = Finger();
    return finger && Input::Touches().size() > 1 ? finger->m_position : Input::MousePosition();
}

void ElementInteraction::OnPointerDown(bool p_alreadyClaimed)
{
    const Clock& clock = Clock::Current();
    _timeClick = clock.UnscaledTime();
    // With the last tap at 10.00, a press seen at 10.41 in a frame of 0.03 seconds counts as
    // 10.38, which is less than 0.4 seconds later and so quick.
    _isQuick = _timeClick - clock.UnscaledDeltaTime() - _lastTap < ThresholdTimeClick; // the press may be as old as the frame is long
    _clicked = _dragged = false;
    if (p_alreadyClaimed || !IsClicked())
        return;
    InputSystem::Claim();
    _clicked = true;
    _finger = Input::Touches().empty() ? 0 : Input::Touches().front().m_id;
    _clickPosition = Point();
    // Keeps the object from jumping to the finger when a drag begins. Without a height in the
    // offset, it takes the height of the map position.
    _offset = Owner().Position() - Map::MapPositionFromInput(_clickPosition);
    _offset.y = 0;
    m_onPointerDown.Run();
}

void ElementInteraction::OnDrag(bool, const glm::vec3&)
{
    if (!Finger())
        return EndInteraction(); // this finger was lifted, but another one stays down
    if (_clicked && glm::distance(_clickPosition, Point()) > _thresholdDrag)
    {
        _dragged = m_draggable;
        // EndInteraction does nothing once both flags are false, so it must come before _clicked
        // is cleared, or m_onPointerUp wouldn't run.
        if (!m_draggable)
            EndInteraction();
        _clicked = false;
    }
    if (!_dragged)
        return;
    InputSystem::Claim();
    // If m_draggable is switched off during a drag, the events are still claimed, but the object
    // stays where it is.
    if (!m_draggable)
        return;
    Drag();
    m_onDrag.Run();
}

void ElementInteraction::Drag()
{
    if (Camera::Main())
        Owner().SetPosition(Map::MapPositionFromInput(Point()) + _offset);
}

void ElementInteraction::OnPointerUp(bool)
{
    const bool inTime = Clock::Current().UnscaledTime() - _timeClick < ThresholdTimeClick;
    const Touch* const finger = Finger();
    const bool isCanceled = finger && finger->m_phase == TouchPhase::Canceled; // by an incoming call, for instance
    // IsClicked is asked again, because the finger or the objects may have moved since the press.
    if (_clicked && !isCanceled && inTime && !EventSystem::IsSecondTap() && !m_onClick.IsEmpty() && IsClicked() &&
        !InputSystem::IsTapCovered())
    {
        // Comes before TakeTap, so that a tap that is ignored is claimed as well.
        InputSystem::Claim();
        if (TakeTap())
            Click();
    }
    EndInteraction();
}

bool ElementInteraction::TakeTap()
{
    // Ignored taps are remembered, too: of several taps at one place that follow each other within
    // 0.4 seconds, only the first counts.
    _lastTap = Clock::Current().UnscaledTime();
    const float way = glm::distance(_clickPosition, std::exchange(_lastTapPosition, _clickPosition));
    return !_isQuick || way >= EventSystem::TapSpread();
}

void ElementInteraction::Click()
{
    const bool wasOpen = PopupSystem::DisplayingPopup(), wasOwn = bool(_window);
    m_onClick.Run();
    _window = PopupSystem::CurrentPopup();
    // Back at its starting value, _lastTap no longer makes the next press quick.
    if (wasOpen && !wasOwn && !_window)
        _lastTap = -ThresholdTimeClick;
}

void ElementInteraction::EndInteraction()
{
    // OnPointerUp also comes here after OnDrag has ended the press; the flags keep m_onPointerUp
    // from running twice.
    if (!_clicked && !_dragged)
        return;
    m_onPointerUp.Run();
    _clicked = _dragged = false;
    _offset = glm::vec3(0);
}
