/*
 * Turns the state of mouse and touches into one press, release or drag a frame, and hands it to
 * the registered controllers. Update picks the event and finds out whether it lies over the
 * interface, Dispatch goes through the priorities, and Tell makes the call. The static methods
 * work on _instance, so an InputSystem must be awake before controllers are added. The claim is
 * shared by all controllers during one event and starts anew with the next.
 */
#include "presentation/input/InputSystem.h"

#include "engine/input/Input.h"
#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"
#include "engine/ui/EventSystem.h"
#include "presentation/popup/PopupSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
/// Pixels by which a finger must move to begin a drag: more on dense and high screens.
float DragThreshold()
{
    // Densities outside 250 to 400 are clamped. At 300 dpi and a height of 1000 pixels, the result
    // is 300 * 4 / 250 = 4.8 pixels.
    return std::clamp(Input::Dpi(), 250.0f, 400.0f) * (static_cast<float>(Graphics::Size().y) / 250) / 250;
}
} // namespace

void InputSystem::Awake()
{
    _instance = this;
    _thresholdDrag = DragThreshold();
}

void InputSystem::AddController(IInputController& p_controller, InputPriority p_priority)
{
    if (!_instance)
        return Log::Error("The scene has no InputSystem: something in it can't be touched.");
    // The reference to the Object shows later whether the controller still exists. A controller
    // that isn't an Object would get a null one and be dropped at the next event.
    _instance->_controllers[p_priority].push_back({dynamic_cast<Object*>(&p_controller), &p_controller});
}

void InputSystem::RemoveController(IInputController& p_controller)
{
    if (!_instance)
        return;
    for (auto& [priority, entries] : _instance->_controllers)
    {
        // Marks the entry instead of erasing it, as the call may come from a controller during
        // Dispatch. Skipping marked entries lets a controller that was removed and added again be
        // found by its new entry.
        const auto found =
            std::ranges::find_if(entries, [&](const Entry& p_each) { return p_each.m_controller == &p_controller && !p_each.m_removed; });
        if (found != entries.end())
            found->m_removed = true;
    }
}

void InputSystem::Claim()
{
    if (_instance)
        _instance->_alreadyClaimed = true;
}

bool InputSystem::PointIsOverUI(const glm::vec2& p_position)
{
    return !EventSystem::Raycast(p_position).empty();
}

bool InputSystem::IsTapCovered()
{
    const SceneObject* const window = PopupSystem::CurrentPopup();
    // A window that has opened in this frame has no place on the screen yet.
    const bool isNew = window && _instance && _instance->_windowAtPress != window;
    return isNew || PointIsOverUI(Input::MousePosition());
}

void InputSystem::UpdateInput(InputType p_type, bool p_overUI)
{
    if (_instance && m_enabled)
        _instance->Dispatch(p_type, p_overUI);
}

bool InputSystem::IsOverUI() const
{
    return PointIsOverUI(_mousePosition) ||
           std::ranges::any_of(Input::Touches(), [](const Touch& p_each) { return EventSystem::IsPointerOverInterface(p_each.m_id); });
}

void InputSystem::Update()
{
    if (_instance != this)
        return;
    _mousePosition = Input::MousePosition();
    const std::size_t touches = Input::Touches().size();
    const bool down = Input::MouseButtonDown(0), up = Input::MouseButtonUp(0);
    // When one of two fingers is lifted, the other begins a new drag, so that nothing jumps.
    if ((down && touches < 2) || (_lastInputCount >= 2 && touches == 1))
        _lastInputPos = _mousePosition;
    const bool isEditing = EventSystem::Selected();
    // While a text field is selected or more than two fingers are down, only the release counts: it lets go of what is held.
    if (!up && (isEditing || touches > 2))
        return;
    // The test for a new drag above needs the count from before, so the new one is stored after
    // it.
    _lastInputCount = touches;

    // A press sets _lastInputPos above even when it lies over the interface. A release during
    // editing counts as over the interface, so it reaches just the controllers with PassThrowUI,
    // such as an element that is being held.
    if (down)
        UpdateInput(InputType::PointerDown, IsOverUI());
    else if (up)
        UpdateInput(InputType::PointerUp, isEditing || IsOverUI());
    else if (Input::MouseButton(0) && glm::distance(_lastInputPos, _mousePosition) > _thresholdDrag)
        UpdateInput(InputType::Drag, IsOverUI());
}

void InputSystem::Dispatch(InputType p_type, bool p_overUI)
{
    _alreadyClaimed = false;
    // Is noted before any controller hears of the press, so a window that one of them opens counts
    // as new at the release.
    if (p_type == InputType::PointerDown)
        _windowAtPress = PopupSystem::CurrentPopup();
    // Erasing is done before the calls begin, and covers removed controllers as well as those
    // whose object is gone.
    for (auto& [priority, entries] : _controllers)
        std::erase_if(entries, [](const Entry& p_each) { return p_each.m_removed || !p_each.m_life; });

    // The map sorts from lowest to highest, so the priorities are counted down by hand.
    for (int priority = static_cast<int>(InputPriority::Highest); priority >= static_cast<int>(InputPriority::Lowest); --priority)
    {
        const auto found = _controllers.find(static_cast<InputPriority>(priority));
        if (found == _controllers.end())
            continue;
        // A copy, because the calls may add controllers.
        const std::vector<Entry> entries = found->second;
        // Life is checked just before each call, because an earlier controller may have destroyed
        // this one.
        for (const Entry& entry : entries)
            if (const auto life = entry.m_life.Lock(); life && (!p_overUI || entry.m_controller->PassThrowUI()))
                Tell(*entry.m_controller, p_type);
    }
    if (p_type == InputType::PointerUp && _alreadyClaimed && !p_overUI)
        EventSystem::TellOfClick(_mousePosition);
}

void InputSystem::Tell(IInputController& p_controller, InputType p_type) const
{
    // Reads _alreadyClaimed anew for each controller, so a claim reaches those that come later in
    // the same event. A drag passes the point where it began; the present one must be read from
    // Input.
    switch (p_type)
    {
    case InputType::PointerDown:
        return p_controller.OnPointerDown(_alreadyClaimed);
    case InputType::PointerUp:
        return p_controller.OnPointerUp(_alreadyClaimed);
    case InputType::Drag:
        return p_controller.OnDrag(_alreadyClaimed, glm::vec3(_lastInputPos, 0));
    }
}
