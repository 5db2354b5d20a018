#include "engine/ui/EventSystem.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Life.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasSystem.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <iterator>

namespace
{
constexpr double kSecondTap = 0.4; ///< seconds after a tap in which the player can't have read what it opened

/// A finger from its press to its release.
struct Pointer
{
    PointerEvent m_event;
    std::vector<Ref<SceneObject>> m_entered; ///< the uppermost element under the finger, then all its parents
    Ref<SceneObject> m_pressed, m_clicked, m_dragged;
    bool m_dragging = false;
    bool m_isOver = false; ///< found over an element in this frame, or dragging one
    bool m_ended = false;  ///< lifted, but kept for the rest of the frame
};

struct Click
{
    glm::vec2 m_place{0};
    Rect m_area; ///< rectangle of m_object on the screen
    double m_time = -kSecondTap;
    Ref<SceneObject> m_object;
    bool m_inScene = false; ///< it was a click on something in the scene; m_object is null
};

struct State
{
    std::vector<Pointer> m_pointers;
    Click m_lastClick;
    Ref<SceneObject> m_selected;
};

State& Now()
{
    static State state;
    return state;
}

template <class Handler>
bool Handles(const SceneObject& p_object)
{
    return std::ranges::any_of(p_object.Components(), [](const std::shared_ptr<Component>& p_each)
                               { return p_each->IsRunning() && dynamic_cast<Handler*>(p_each.get()); });
}

template <class Handler>
Ref<SceneObject> Nearest(SceneObject* p_object)
{
    while (p_object && !Handles<Handler>(*p_object))
        p_object = p_object->Parent();
    return p_object;
}

/// Calls every running component of the object that is a Handler. An error in one stops neither the others nor the frame.
template <class Handler, class Call>
void Deliver(const Ref<SceneObject>& p_object, Call&& p_call)
{
    const auto object = p_object.Lock();
    if (!object)
        return;
    const auto components = object->Components();
    for (const auto& component : components)
        if (auto* const handler = dynamic_cast<Handler*>(component.get()); handler && component->IsRunning())
            Life::Guard(*component, "a touch", [&] { p_call(*handler); });
}

/// The nearest object, from p_object upwards, that must be caught; null when there is none.
SceneObject* GlidingAround(SceneObject* p_object)
{
    const auto isGliding = [](const std::shared_ptr<Component>& p_each)
    {
        const auto* const list = dynamic_cast<const IPointerDrag*>(p_each.get());
        return list && p_each->IsRunning() && list->MustBeCaught();
    };
    while (p_object && std::ranges::none_of(p_object->Components(), isGliding))
        p_object = p_object->Parent();
    return p_object;
}

SceneObject* ObjectAt(const glm::vec2& p_point)
{
    const auto hits = EventSystem::Raycast(p_point);
    return hits.empty() ? nullptr : &hits.front()->Owner();
}

/// Informs the objects that the finger left or reached. With null, the finger leaves all.
void MoveOver(Pointer& p_pointer, SceneObject* p_object)
{
    std::vector<Ref<SceneObject>> entered;
    for (SceneObject* object = p_object; object; object = object->Parent())
        entered.emplace_back(object);
    const auto left = std::exchange(p_pointer.m_entered, entered);
    const PointerEvent event = p_pointer.m_event;
    for (const auto& object : left)
        if (std::ranges::find(entered, object) == entered.end())
            Deliver<IPointerExit>(object, [&](IPointerExit& p_handler) { p_handler.OnPointerExit(event); });
    for (const auto& object : entered)
        if (std::ranges::find(left, object) == left.end())
            Deliver<IPointerEnter>(object, [&](IPointerEnter& p_handler) { p_handler.OnPointerEnter(event); });
}

/// Whether a tap at this point may be meant for what was clicked last. A thumb often lands just beside the edge of its button.
bool IsNearLastClick(const glm::vec2& p_point)
{
    const Click& last = Now().m_lastClick;
    const bool isInArea = last.m_inScene || last.m_area.Grown(EventSystem::DragThreshold()).Contains(p_point);
    return glm::distance(p_point, last.m_place) < (isInArea ? EventSystem::TapSpread() : 2 * EventSystem::DragThreshold());
}

/// Whether the tap quickly follows another one at the same place, but hits something else, which the player can't have read yet.
bool IsSecondTap(const Pointer& p_pointer)
{
    const Clock& clock = Clock::Current();
    const Click& last = Now().m_lastClick;
    const bool isSame = p_pointer.m_clicked ? p_pointer.m_clicked == last.m_object : last.m_inScene;
    // The press may be as old as the frame is long.
    const double pause = std::abs(clock.UnscaledTime() - last.m_time) - clock.UnscaledDeltaTime();
    return !isSame && pause < kSecondTap && IsNearLastClick(p_pointer.m_event.m_position);
}

void Press(Pointer& p_pointer)
{
    SceneObject* const object = ObjectAt(p_pointer.m_event.m_position);
    SceneObject* const gliding = GlidingAround(object);
    p_pointer.m_pressed = Nearest<IPointerDown>(gliding ? gliding : object);
    p_pointer.m_clicked = gliding ? nullptr : Nearest<IPointerClick>(object);
    p_pointer.m_dragged = Nearest<IPointerDrag>(gliding ? gliding : object);
    if (IsSecondTap(p_pointer))
    {
        p_pointer.m_event.m_isSecondTap = true;
        p_pointer.m_clicked = nullptr;
        if (p_pointer.m_pressed != p_pointer.m_dragged)
            p_pointer.m_pressed = nullptr;
    }
    const PointerEvent event = p_pointer.m_event;
    // A press clears the selection, unless it is a second tap or hits the selected ISelectable.
    if (EventSystem::Selected() && !event.m_isSecondTap && Nearest<ISelectable>(object) != EventSystem::Selected())
        EventSystem::Select(nullptr);
    MoveOver(p_pointer, object);
    Deliver<IPointerDown>(p_pointer.m_pressed, [&](IPointerDown& p_handler) { p_handler.OnPointerDown(event); });
    Deliver<IPointerDrag>(p_pointer.m_dragged, [&](IPointerDrag& p_handler) { p_handler.OnDragPossible(event); });
}

void SendUp(Pointer& p_pointer)
{
    const Ref<SceneObject> pressed = std::exchange(p_pointer.m_pressed, nullptr);
    Deliver<IPointerUp>(pressed, [&](IPointerUp& p_handler) { p_handler.OnPointerUp(p_pointer.m_event); });
}

bool IsDragBeginning(const Pointer& p_pointer)
{
    const glm::vec2 way = p_pointer.m_event.m_position - p_pointer.m_event.m_pressPosition;
    if (p_pointer.m_dragging || !p_pointer.m_dragged || way == glm::vec2(0))
        return false;
    bool waits = true;
    Deliver<IPointerDrag>(p_pointer.m_dragged, [&](IPointerDrag& p_handler) { waits = waits && p_handler.WaitsForThreshold(); });
    return !waits || glm::length(way) > EventSystem::DragThreshold();
}

/// Begins the drag at most the threshold away from the press. A quick finger is already further: the next OnDrag covers that distance.
void BeginDrag(Pointer& p_pointer)
{
    p_pointer.m_dragging = true;
    PointerEvent event = p_pointer.m_event;
    const glm::vec2 way = event.m_position - event.m_pressPosition;
    event.m_position = event.m_pressPosition + way * std::min(1.0f, EventSystem::DragThreshold() / glm::length(way));
    Deliver<IPointerDrag>(p_pointer.m_dragged, [&](IPointerDrag& p_handler) { p_handler.OnBeginDrag(event); });
    if (p_pointer.m_pressed != p_pointer.m_dragged)
        SendUp(p_pointer);
    if (p_pointer.m_clicked != p_pointer.m_dragged)
        p_pointer.m_clicked = nullptr;
}

bool IsTap(const PointerEvent& p_event)
{
    return glm::distance(p_event.m_position, p_event.m_pressPosition) <= EventSystem::DragThreshold();
}

/// The press position while a finger is within the drag threshold. Else, and always for the mouse, the present position.
glm::vec2 PlaceOf(const Pointer& p_pointer)
{
    const auto& event = p_pointer.m_event;
    return event.m_touch != 0 && IsTap(event) ? event.m_pressPosition : event.m_position;
}

void Move(Pointer& p_pointer)
{
    if (IsDragBeginning(p_pointer))
        BeginDrag(p_pointer);
    if (p_pointer.m_dragging && p_pointer.m_event.m_delta != glm::vec2(0))
        Deliver<IPointerDrag>(p_pointer.m_dragged, [&](IPointerDrag& p_handler) { p_handler.OnDrag(p_pointer.m_event); });
}

void Release(Pointer& p_pointer, bool p_canceled)
{
    const PointerEvent event = p_pointer.m_event;
    const bool clicks = !p_canceled && p_pointer.m_clicked && !p_pointer.m_entered.empty() &&
                        Nearest<IPointerClick>(p_pointer.m_entered.front().Get()) == p_pointer.m_clicked;
    SendUp(p_pointer);
    if (clicks)
    {
        const auto* const rect = p_pointer.m_clicked->GetComponent<RectTransform>();
        Now().m_lastClick = {event.m_pressPosition, rect ? rect->ScreenRect() : Rect(), Clock::Current().UnscaledTime(),
                             p_pointer.m_clicked, false};
        Deliver<IPointerClick>(p_pointer.m_clicked, [&](IPointerClick& p_handler) { p_handler.OnPointerClick(event); });
    }
    else if (event.m_isSecondTap && IsTap(event))
        Now().m_lastClick.m_time = Clock::Current().UnscaledTime(); // a player who goes on tapping has read nothing yet
    if (p_pointer.m_dragging)
        Deliver<IPointerDrag>(p_pointer.m_dragged, [&](IPointerDrag& p_handler) { p_handler.OnEndDrag(event); });
    MoveOver(p_pointer, nullptr);
}

void Follow(const Touch& p_touch)
{
    auto& pointers = Now().m_pointers;
    auto found = std::ranges::find(pointers, p_touch.m_id, [](const Pointer& p_each) { return p_each.m_event.m_touch; });
    if (found == pointers.end() && p_touch.m_phase != TouchPhase::Began)
        return;
    // A copy, because handlers may reset or ask this system.
    Pointer pointer = found == pointers.end() ? Pointer() : *found;
    pointer.m_event.m_touch = p_touch.m_id;
    pointer.m_event.m_position = p_touch.m_position;
    pointer.m_event.m_delta = p_touch.m_delta;

    const bool ends = p_touch.m_phase == TouchPhase::Ended || p_touch.m_phase == TouchPhase::Canceled;
    if (p_touch.m_phase == TouchPhase::Began)
    {
        pointer.m_event.m_pressPosition = p_touch.m_position;
        Press(pointer);
    }
    else
    {
        Move(pointer);
        MoveOver(pointer, ObjectAt(PlaceOf(pointer)));
    }
    pointer.m_isOver = !pointer.m_entered.empty() || pointer.m_dragging;
    pointer.m_ended = ends;
    if (ends)
        Release(pointer, p_touch.m_phase == TouchPhase::Canceled);

    std::erase_if(pointers, [&](const Pointer& p_each) { return p_each.m_event.m_touch == p_touch.m_id; });
    pointers.push_back(std::move(pointer));
}

/// Releases fingers that were lifted while the game was paused.
void ReleaseLost(const std::vector<Touch>& p_touches)
{
    const auto isLost = [&](const Pointer& p_each)
    { return std::ranges::find(p_touches, p_each.m_event.m_touch, &Touch::m_id) == p_touches.end(); };
    std::vector<Pointer> lost;
    std::ranges::copy_if(Now().m_pointers, std::back_inserter(lost), isLost);
    std::erase_if(Now().m_pointers, isLost);
    for (Pointer& pointer : lost)
        Release(pointer, true);
}

void Scroll()
{
    PointerEvent event;
    event.m_position = event.m_pressPosition = Input::MousePosition();
    Deliver<IPointerScroll>(Nearest<IPointerScroll>(ObjectAt(event.m_position)),
                            [&](IPointerScroll& p_handler) { p_handler.OnPointerScroll(event, Input::Wheel()); });
}
} // namespace

std::vector<Graphic*> EventSystem::Raycast(const glm::vec2& p_screenPoint)
{
    return CanvasSystem::GraphicsAt(p_screenPoint);
}

bool EventSystem::IsPointerOverInterface(int p_touch)
{
    return std::ranges::any_of(Now().m_pointers,
                               [p_touch](const Pointer& p_each) { return p_each.m_event.m_touch == p_touch && p_each.m_isOver; });
}

bool EventSystem::IsSecondTap()
{
    return std::ranges::any_of(Now().m_pointers, [](const Pointer& p_each) { return p_each.m_event.m_isSecondTap; });
}

SceneObject* EventSystem::Selected()
{
    SceneObject* const selected = Now().m_selected.Get();
    return selected && selected->IsActive() ? selected : nullptr;
}

void EventSystem::Select(SceneObject* p_object, bool p_byTouch)
{
    if (Now().m_selected == p_object)
        return;
    const Ref<SceneObject> selected = p_object;
    const Ref<SceneObject> last = std::exchange(Now().m_selected, selected);
    Deliver<ISelectable>(last, [](ISelectable& p_handler) { p_handler.OnDeselect(); });
    // OnDeselect may have selected something else.
    if (Now().m_selected == selected)
        Deliver<ISelectable>(selected, [&](ISelectable& p_handler) { p_handler.OnSelect(p_byTouch); });
}

float EventSystem::DragThreshold()
{
    return Input::TouchSlack();
}

float EventSystem::TapSpread()
{
    return 3.5f * DragThreshold(); // 6.2 millimetres
}

void EventSystem::TellOfClick(const glm::vec2& p_screenPoint)
{
    Now().m_lastClick = {p_screenPoint, Rect(), Clock::Current().UnscaledTime(), nullptr, true};
}

void EventSystem::Update()
{
    const std::vector<Touch> touches = Input::Touches();
    std::erase_if(Now().m_pointers, [](const Pointer& p_each) { return p_each.m_ended; });
    ReleaseLost(touches);
    for (const Touch& touch : touches)
        Follow(touch);
    if (Input::Wheel() != 0)
        Scroll();
}

void EventSystem::Reset()
{
    Now() = State();
}
