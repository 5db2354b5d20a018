/*
 * Gives orders to the active team's squads from calls that are scheduled by method name:
 * GiveOrders repeats, and StartBattle follows some time after the event for the observation phase.
 * GiveOrders also runs outside battles and leaves at once then, so one commander can serve battle
 * after battle. IsIdle picks the groups and SendOn picks the target for each.
 */
#include "app/BattleCommander.h"

#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "session/SessionState.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

namespace
{
/// Whether the whole group is ashore, has no order and could follow one.
bool IsIdle(const SquadGroup& p_group)
{
    // An empty reference in the group counts as a unit that isn't riding.
    const auto rides = [](const Ref<Unit>& p_unit) { return p_unit && p_unit->HasFlag(UnitFlag::OnTurtle); };
    return p_group.m_move && !p_group.m_move->HasDestination() && p_group.CanFollowActiveOrder() &&
           std::ranges::none_of(p_group.m_units, rides);
}
} // namespace

void BattleCommander::Create()
{
    RegisterType<BattleCommander>();
    SceneObject& object = SceneObject::Create("Commander");
    World::Current().KeepAcrossScenes(object);
    object.AddComponent<BattleCommander>();
}

void BattleCommander::Awake()
{
    NotificationSystem::Subscribe(this);
    // The text must match a method that the header lists in BOOST_DESCRIBE_CLASS, so renaming the
    // method means changing both.
    CallRepeatedly("GiveOrders", 1, 1);
}

void BattleCommander::HandleEvent(const BattleObservationPhaseEvent&)
{
    CallLater("StartBattle", 3);
}

void BattleCommander::StartBattle()
{
    BattleSystem::ForceStartBattle();
}

void BattleCommander::GiveOrders()
{
    if (BattleSystem::Status() != BattleStatus::InBattle || Session::State() != UserState::PlayingActive)
        return;
    // A copy, so the loop holds even if an order changes the list of groups.
    const auto groups = SquadGroup::m_allGroups;
    for (const std::shared_ptr<SquadGroup>& group : groups)
        if (group->m_team == TeamPlayer::Active && IsIdle(*group))
            SendOn(*group);
}

void BattleCommander::SendOn(SquadGroup& p_group)
{
    const glm::vec3 from = p_group.m_move->Centroid();
    float nearest = std::numeric_limits<float>::max();
    const Objective* goal = nullptr;
    // Only a strictly nearer point replaces the goal, so the first of two equally distant ones
    // stays. If the passive player owns no point, the group gets no order.
    for (const Ref<Objective>& point : Objective::m_allObjectives)
        if (const float distance = glm::distance(point->Owner().Position(), from);
            point->m_owner == ObjectiveOwner::PlayerPassive && distance < nearest)
        {
            nearest = distance;
            goal = point.Get();
        }
    if (goal)
        p_group.SetActiveOrder(goal->Owner().Position());
}
