/*
 * Decides who holds each capture point and shows it. Update looks for units nearby and only queues
 * a command; the change itself arrives through UpdateOwner and SetOwner, which notifies listeners
 * and refreshes the display. The static list of points serves the searches and counts, and each
 * point enters it in Start and leaves it in OnDestroy.
 */
#include "battle/map/Objective.h"

#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/ObjectiveDisplay.h"
#include "battle/unit/Unit.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
bool HasCapturingUnit(const SquadGroup& p_group, const glm::vec3& p_point)
{
    return std::ranges::any_of(p_group.m_units,
                               [&](const Ref<Unit>& p_unit)
                               {
                                   // The distance includes height, and a unit at exactly the
                                   // radius is still outside.
                                   return p_unit && p_unit->m_transform && p_unit->CanCaptureObjective() &&
                                          glm::distance(p_unit->m_transform->Position(), p_point) < Objective::m_radius;
                               });
}
} // namespace

Objective* Objective::Near(const glm::vec3& p_position)
{
    // Returns the first match in starting order, which need not be the closest point.
    for (const Ref<Objective>& point : m_allObjectives)
        if (point && glm::distance(point->Owner().Position(), p_position) < m_radius)
            return point.Get();
    return nullptr;
}

int Objective::NbObjective(ObjectiveOwner p_owner)
{
    return static_cast<int>(
        std::ranges::count_if(m_allObjectives, [&](const Ref<Objective>& p_point) { return p_point && p_point->m_owner == p_owner; }));
}

void Objective::UpdateOwner(int p_id, ObjectiveOwner p_owner)
{
    for (const Ref<Objective>& point : m_allObjectives)
        if (point && point->m_id == p_id)
            return point->SetOwner(p_owner, false);
}

void Objective::Start()
{
    m_allObjectives.emplace_back(this);
    NotificationSystem::Subscribe(this);
    StartRoutine(FindDisplay());
}

void Objective::Update()
{
    UpdateObjectiveOwner();
    UpdateTutorialFocus();
}

void Objective::OnDestroy()
{
    // The list is static and outlives the scene, so each point has to take itself out.
    std::erase_if(m_allObjectives, [this](const Ref<Objective>& p_point) { return p_point.Identity() == this; });
}

void Objective::HandleEvent(const BattleEndEvent& p_event)
{
    // After a flight all points go to the defender. This needs force because the battle may
    // already count as over, and it must precede the glow, which depends on the owner.
    if (p_event.m_result->m_flee)
        SetOwner(ObjectiveOwner::PlayerPassive, true);
    GlowForWinner();
}

void Objective::GlowForWinner()
{
    const bool activeWon = BattleSystem::Status() == BattleStatus::ActiveWin;
    // Every status other than ActiveWin counts as a win for the defender: then the defender's
    // points glow and the attacker's do not.
    if (m_objectiveDisplay && (m_owner == ObjectiveOwner::PlayerActive) == activeWon)
        m_objectiveDisplay->Glow(true);
}

void Objective::SetOwner(ObjectiveOwner p_owner, bool p_force)
{
    const bool isFrozen = BattleSystem::IsOver() && Session::State() != UserState::WatchingReplay;
    // Setting the same owner again sends no event, so repeated commands do no harm.
    if (p_owner == m_owner || (isFrozen && !p_force))
        return;
    m_owner = p_owner;
    NotificationSystem::Publish(ObjectiveUpdateEvent{p_owner, m_id});
    if (m_objectiveDisplay)
        m_objectiveDisplay->UpdateDisplay(p_owner);
}

void Objective::ForceFocus()
{
    // Also switches the focus off, once the attacker holds the point or the battle no longer runs.
    if (m_objectiveDisplay)
        m_objectiveDisplay->Focus(BattleSystem::Status() == BattleStatus::InBattle && m_owner == ObjectiveOwner::PlayerPassive);
}

void Objective::UpdateObjectiveOwner()
{
    if (BattleSystem::Status() != BattleStatus::InBattle || !HasAny(Session::State(), UserState::PlayingActive | UserState::PlayingPassive))
        return;
    bool active = false, passive = false;
    const glm::vec3 place = Owner().Position();
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
    {
        bool& isNear = group->m_team == TeamPlayer::Active ? active : passive;
        // Once a side has a unit here, its other groups are not searched.
        isNear = isNear || HasCapturingUnit(*group, place);
    }
    const ObjectiveOwner owner = active ? ObjectiveOwner::PlayerActive : ObjectiveOwner::PlayerPassive;
    // Equal values mean that nobody is near or that both sides are, and the owner stays. With only
    // an attacker within 2 metres, active is true and passive false, so a point of the defender
    // gets a command. The owner changes only when that command executes, so the following frames
    // may ask again until then.
    if (active != passive && owner != m_owner)
        CommandSystem::AddCommand(std::make_shared<CommandObjective>(m_id, owner), false);
}

void Objective::UpdateTutorialFocus()
{
    constexpr float kLastThird = 0.33f;
    const TutorialState tutorial = Session::UserCurrent()->TutoState();
    if (Session::State() != UserState::PlayingActive || tutorial == TutorialState::Done || tutorial == TutorialState::Step02_CampaignHero)
        return;
    const std::shared_ptr<Map> map = Session::MapCurrent();
    // For a map time of 180 the focus starts when less than 59.4 is left. It is then renewed at
    // every frame, so it ends once the point is taken.
    if (map && TimerSystem::TimeLeft() / static_cast<float>(map->m_time) < kLastThird)
        ForceFocus();
}

Routine Objective::FindDisplay()
{
    // Until the display is found, SetOwner has nothing to refresh, so the current owner is shown
    // afterwards to catch up.
    co_await EndOfFrame();
    m_objectiveDisplay = Owner().GetComponentInChildren<ObjectiveDisplay>();
    if (m_objectiveDisplay)
        m_objectiveDisplay->UpdateDisplay(m_owner);
}
