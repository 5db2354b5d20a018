/*
 * Turns a press into a selected squad, keeps it while the finger is down and clears it on release.
 * OnPointerDown finds the group through SelectGroup and stores it in _selected, from which
 * OnPointerUp decides whether a tap opens the editor. Awake resets the static flag and the
 * selection, which outlive a scene; Start registers the input controller and OnDestroy removes it.
 */
#include "plan/selection/GroupSelectionSystem.h"

#include "army/Squad.h"
#include "army/editor/EditSquadSystem.h"
#include "battle/group/GroupSelection.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitSelection.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "plan/order/ActiveOrderSystem.h"
#include "presentation/input/ElementInteraction.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <glm/geometric.hpp>

namespace
{
constexpr float kReach = 500;
constexpr float kDragPixels = 5;

/// Moves the touch areas of the player's units towards the middle of their group, where fingers look for it.
void MoveTouchAreas()
{
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
        if (group->m_team == User::Team())
            for (const Ref<Unit>& unit : group->m_units)
                if (unit && unit->m_selection)
                    unit->m_selection->UpdateSelectableArea();
}

// The collider may sit on a child of the unit, so the search goes up through the parents. The
// result is null without a UnitMove, without a unit, or when the group no longer exists.
std::shared_ptr<SquadGroup> GroupOf(const Collider& p_collider)
{
    const auto* const move = p_collider.Owner().GetComponentInParent<UnitMove>();
    return move && move->m_unit ? move->m_unit->m_group.Lock() : nullptr;
}
} // namespace

// --- Static ---

void GroupSelectionSystem::Enable(bool p_enable)
{
    if (_instance)
        _instance->m_enabled = p_enable;
}

void GroupSelectionSystem::EnableOnlyForSquad(int p_index)
{
    if (_instance)
        _instance->_enabledOnlySquadIndex = p_index;
}

std::shared_ptr<SquadGroup> GroupSelectionSystem::SelectedGroup()
{
    const auto squad = Squad::Selected();
    return squad ? squad->m_group.Lock() : nullptr;
}

bool GroupSelectionSystem::CanEditSquad()
{
    return HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive);
}

// --- Life cycle ---

void GroupSelectionSystem::Awake()
{
    _instance = this;
    // The last scene may have ended while a finger was down.
    GroupManuallySelected = false;
    Squad::SetSelected(nullptr);
}

void GroupSelectionSystem::Start()
{
    // A lesson asks for the squad's banner on the road. If the squad itself stood there, the banner would mean no order.
    m_enabled = Session::State() != UserState::EditingPassive || Session::UserCurrent()->IsTutorialDone();
    InputSystem::AddController(*this, InputPriority::Normal);
}

void GroupSelectionSystem::OnDestroy()
{
    InputSystem::RemoveController(*this);
}

// --- The finger ---

void GroupSelectionSystem::OnPointerDown(bool p_alreadyClaimed)
{
    const Camera* const camera = Camera::Main();
    if (!camera)
        return;
    // Cleared before the check for a claimed press. Otherwise the release of a press that belongs
    // to something else would still find the group of an earlier press.
    _selected = nullptr;
    _drag = false;
    _lastMousePos = Input::MousePosition();
    if (p_alreadyClaimed)
        return;
    const std::shared_ptr<SquadGroup> group = SelectGroup(*camera);
    _selected = group;
    if (!group)
        return ActiveOrderSystem::SetUsingActiveOrder(false);
    GroupManuallySelected = true;
    _timeClick = Clock::Current().UnscaledTime();
    Squad::SetSelected(group->m_squad);
    if (group->m_selection)
        group->m_selection->DisplayAIRange(true);
    InputSystem::Claim();
}

void GroupSelectionSystem::OnDrag(bool, const glm::vec3&)
{
    // Once set, this holds until the next press: a finger that moves 6 pixels away and comes back
    // has still dragged. A distance of exactly 5 doesn't count yet.
    _drag = _drag || glm::distance(_lastMousePos, Input::MousePosition()) > kDragPixels;
}

void GroupSelectionSystem::OnPointerUp(bool)
{
    OnDrag(false, glm::vec3(0)); // a quick drag can end before a frame has seen the finger move
    // _selected, not the selected squad: ActiveOrderSystem receives the release first, and has cleared that.
    const auto group = _selected.Lock();
    // Real time is used, so the speed of the game doesn't change how long a tap may last.
    const bool isTap =
        !_drag && !EventSystem::IsSecondTap() && Clock::Current().UnscaledTime() - _timeClick < ElementInteraction::ThresholdTimeClick;
    // The group can be null here, because the press hit none or because it has ceased to exist
    // while the finger was down.
    if (isTap && group && group->m_squad && CanEditSquad() && !InputSystem::IsTapCovered())
    {
        InputSystem::Claim();
        EditSquadSystem::EditSquad(group->m_squad);
    }
    // Reached on every release, tap or not, so that the selection ends with the touch.
    GroupManuallySelected = false;
    Squad::SetSelected(nullptr);
}

std::shared_ptr<SquadGroup> GroupSelectionSystem::SelectGroup(const Camera& p_camera)
{
    // Must come before the ray is cast, since the ray is tested against these areas.
    MoveTouchAreas();
    std::shared_ptr<SquadGroup> best;
    const Ray ray = p_camera.ScreenPointToRay(Input::MousePosition());
    for (const RaycastHit& hit : Physics::RaycastAll(ray, kReach, Layers::Mask({"Unit"})))
    {
        const std::shared_ptr<SquadGroup> group = GroupOf(*hit.m_collider);
        // The group whose last selection is longest ago wins; on a tie the earlier hit stays. If A
        // and B overlap, both at 0, and A is hit first, the first press takes A and gives it 1.
        // The second takes B (0 < 1) and gives it 2, and the third takes A again (1 < 2). Several
        // hits on units of one group change nothing.
        if (group && group->CanBeSelected() && IsAllowed(*group) && (!best || group->m_clickPriority < best->m_clickPriority))
            best = group;
    }
    if (best)
        best->m_clickPriority = ++_clickIndex;
    return best;
}

bool GroupSelectionSystem::IsAllowed(const SquadGroup& p_group) const
{
    // A group without a squad passes only while m_enabled is true, because it has no index to
    // compare.
    return m_enabled || (p_group.m_squad && p_group.m_squad->m_index == _enabledOnlySquadIndex);
}
