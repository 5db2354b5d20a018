/*
 * Builds a squad's group in the scene, keeps its list of units and passes orders and flags on to
 * them. AssignUnit is the usual way in: it creates the group on demand, joins the unit and then
 * triggers the unit's events. Units go out through DisbandUnit or RemoveUnit, which both rely on
 * Leave, and the group itself through End. Join and Leave refill the script list after each
 * change, so code that alters m_units must go through them. The questions at the end read the
 * units through weak references and pass over those that no longer exist.
 */
#include "battle/group/SquadGroup.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/stat/VariableBundle.h"
#include "base/spot/SpotCollection.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/GroupAI.h"
#include "battle/group/GroupSelection.h"
#include "battle/unit/IsBattle.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitTargeting.h"
#include "core/pool/Prefabs.h"
#include "engine/object/World.h"
#include "plan/edit/GroupEdition.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <stdexcept>

SquadGroup::SquadGroup() : _scriptUnits(Value::NewListOf<Unit>()) {}

// --- Creation and removal ---

std::shared_ptr<SquadGroup> SquadGroup::Create(const std::shared_ptr<Squad>& p_squad, TeamPlayer p_team)
{
    const auto prefab = Prefabs::GroupPrefab();
    // Checked before anything is created, so a bad template leaves neither a scene object nor a
    // link in the squad. GroupEdition and GroupAI are optional and are tested below.
    if (!prefab || !prefab->GetComponent<GroupMove>() || !prefab->GetComponent<GroupSelection>())
        throw std::logic_error("The template \"Group\" needs a GroupMove and a GroupSelection");

    const auto group = std::make_shared<SquadGroup>();
    group->m_squad = p_squad;
    group->m_team = p_team;
    p_squad->m_group = group;

    SceneObject& object = Instantiate(*prefab);
    group->m_transform = object;
    group->m_move = object.GetComponent<GroupMove>();
    group->m_move->SetGroup(group);
    group->m_selection = object.GetComponent<GroupSelection>();
    group->m_selection->m_group = group;
    group->m_groupEdition = object.GetComponent<GroupEdition>();
    if (group->m_groupEdition)
        group->m_groupEdition->SetGroup(group);
    group->m_ai = object.GetComponent<GroupAI>();
    if (group->m_ai)
        group->m_ai->m_group = group;
    // The group joins the list only when it is fully linked, so loops over all groups never meet a
    // half-built one.
    m_allGroups.push_back(group);
    return group;
}

std::shared_ptr<SquadGroup> SquadGroup::Find(TeamPlayer p_team, int p_squadIndex)
{
    const auto isIt = [&](const auto& p_group)
    { return p_group->m_team == p_team && p_group->m_squad && p_group->m_squad->m_index == p_squadIndex; };
    const auto found = std::ranges::find_if(m_allGroups, isIt);
    return found == m_allGroups.end() ? nullptr : *found;
}

void SquadGroup::End()
{
    // The list owns the group, so erasing it there could destroy this object in the middle of the
    // method; self keeps it alive until the end.
    const auto self = Share(*this);
    std::erase(m_allGroups, self);
    if (m_squad)
        m_squad->m_group = nullptr;
    // Comes after the squad's back link is cleared, because this may release the last owner of a
    // summoned squad.
    m_squad = nullptr;
    SequenceSystem::Remove(self);
    Destroy(this);
}

void SquadGroup::Remove(bool p_disband)
{
    // Holds the group past End, since m_transform is still read afterwards.
    const auto self = Share(*this);
    if (m_squad)
        m_squad->m_group = nullptr;
    // Both branches take the unit out of m_units, so the loop runs over the copy from Units.
    for (const auto& unit : Units())
        if (p_disband)
            DisbandUnit(unit);
        else
            RemoveUnit(unit, true);
    End();
    Destroy(m_transform.Get());
}

// Each End erases its group from the list, which is what makes the loop finish.
void SquadGroup::ClearAll()
{
    while (!m_allGroups.empty())
        m_allGroups.back()->End();
}

// --- Its units ---

template <class P>
bool SquadGroup::AnyUnit(P p_test) const
{
    // The test gets living units only. A group without any gives false.
    return std::ranges::any_of(m_units, [&](const Ref<Unit>& p_unit) { return p_unit && p_test(*p_unit); });
}

std::vector<std::shared_ptr<Unit>> SquadGroup::Units() const
{
    std::vector<std::shared_ptr<Unit>> units;
    // The locked pointers keep these units alive as long as the caller holds the copy, even if
    // they leave the group meanwhile.
    for (const Ref<Unit>& unit : m_units)
        if (auto living = unit.Lock())
            units.push_back(std::move(living));
    return units;
}

void SquadGroup::RefreshScriptUnits()
{
    // Refills the existing list instead of making a new one. Whatever a script wrote into it is
    // lost here.
    const auto list = _scriptUnits.AsList();
    list->clear();
    for (const auto& unit : Units())
        list->push_back(unit);
}

void SquadGroup::AssignUnit(const std::shared_ptr<Unit>& p_unit, TeamPlayer p_team, const std::shared_ptr<Squad>& p_squad)
{
    // Must be read before Create, which sets the squad's link and would make every group look old.
    const bool isNew = !p_squad->m_group;
    const auto group = isNew ? Create(p_squad, p_team) : p_squad->m_group.Lock();
    // A unit without a scene object, or one already in the group, does not join again, but its
    // events below are still triggered.
    if (p_unit->m_transform && std::ranges::find(group->m_units, p_unit.get()) == group->m_units.end())
        group->Join(p_unit);

    // While the defence is being edited, the group goes to the place stored in its squad.
    if (p_squad->m_team == TeamPlayer::Passive && Session::State() == UserState::EditingPassive)
        group->MoveTo(p_squad->Position(), MoveType::Player);
    if (group->m_groupEdition)
        group->m_groupEdition->UpdateOrder();
    SequenceSystem::TriggerEvent(p_unit, "AssignUnit");
    SequenceSystem::TriggerEvent(p_unit, "UpdateFlag");
    if (isNew)
        group->AnimTeleportation();
    SpotCollection::ReleaseSpot(p_unit);
}

void SquadGroup::Join(const std::shared_ptr<Unit>& p_unit)
{
    // The hero goes to the front, which gives it the first formation slot and the first say in
    // SetActiveOrder and FirstOf.
    if (p_unit->m_unitData->m_isHero)
    {
        m_hero = p_unit;
        m_units.insert(m_units.begin(), p_unit);
    }
    else
        m_units.emplace_back(p_unit);
    RefreshScriptUnits();
    p_unit->m_group = *this;
    p_unit->m_transform->SetParent(m_transform.Get());
}

void SquadGroup::Leave(const Unit& p_unit)
{
    // Changes only the lists. The unit's own link to the group and m_hero stay as they are;
    // DisbandUnit clears the link itself.
    std::erase_if(m_units, [&](const Ref<Unit>& p_each) { return p_each == &p_unit; });
    RefreshScriptUnits();
}

void SquadGroup::DisbandUnit(const std::shared_ptr<Unit>& p_unit)
{
    // Triggered first, while the unit still has its link to the group.
    SequenceSystem::TriggerEvent(p_unit, "WillDisbandUnit");
    Leave(*p_unit);
    p_unit->m_group = nullptr;
    // Moves the unit out from under the group's scene object, which Remove destroys afterwards.
    if (p_unit->m_transform)
        p_unit->m_transform->SetParent(&Unit::UnitGlobalRoot());

    // There are three outcomes. A unit with a home walks to a spot there, unless the defence is
    // being edited. Otherwise it ends outside a battle, and in a battle it stays where it stands.
    const auto home = SpotCollection::SpotCollectionForUnit(p_unit->m_unitData);
    if (home && Session::State() != UserState::EditingPassive)
    {
        const glm::vec3 spot = home->LinkToSpot(p_unit, false);
        if (p_unit->m_move)
            p_unit->m_move->SetPath({spot});
    }
    else if (!IsBattle())
        p_unit->End();
    SequenceSystem::TriggerEvent(p_unit, "UpdateFlag");
}

void SquadGroup::RemoveUnit(const std::shared_ptr<Unit>& p_unit, bool p_destroy)
{
    // Without p_destroy, DisbandUnit calls Leave a second time, which then finds nothing to erase.
    Leave(*p_unit);
    if (p_destroy)
        p_unit->End();
    else
        DisbandUnit(p_unit);
}

std::shared_ptr<Unit> SquadGroup::FirstOf(const std::shared_ptr<UnitData>& p_unitData) const
{
    // Compares the UnitData pointers, not their contents: two equal but separate objects count as
    // different kinds.
    const auto found = std::ranges::find_if(m_units, [&](const Ref<Unit>& p_unit) { return p_unit && p_unit->m_unitData == p_unitData; });
    return found == m_units.end() ? nullptr : found->Lock();
}

void SquadGroup::DisbandUnitData(const std::shared_ptr<UnitData>& p_unitData)
{
    if (const auto unit = FirstOf(p_unitData))
        DisbandUnit(unit);
}

void SquadGroup::RemoveUnitData(const std::shared_ptr<UnitData>& p_unitData)
{
    if (const auto unit = FirstOf(p_unitData))
        RemoveUnit(unit, true);
}

// --- Orders ---

void SquadGroup::SetDeployPosition(const glm::vec3& p_position)
{
    // The formation is sized for all entries, but a slot is used up only by a unit that can be
    // placed. If the second of three units is gone, the others take slots 0 and 1 and leave no gap
    // between them.
    const std::vector<glm::vec3> slots = GroupMove::Formation(static_cast<int>(m_units.size()));
    std::size_t slot = 0;
    for (const Ref<Unit>& unit : m_units)
        if (unit && unit->m_move)
            unit->m_move->SetPosition(p_position + slots[slot++] * GlobalDataManager::Data().m_unitSeparation);
}

void SquadGroup::MoveTo(const glm::vec3& p_waypoint, MoveType p_moveOrderType)
{
    if (m_move)
        m_move->SetDestinationOrder(p_waypoint, p_moveOrderType);
}

void SquadGroup::MoveToPath(const std::vector<glm::vec3>& p_waypoints, MoveType p_moveOrderType)
{
    if (m_move && !p_waypoints.empty())
        m_move->SetPathOrder(p_waypoints, p_moveOrderType);
}

void SquadGroup::SetActiveOrder(const glm::vec3& p_pos)
{
    if (!m_move)
        return;
    const auto context = Value::Of({{"destination", p_pos}, {"origin", m_move->MoveOrigin()}}).AsDictionary();
    // The first unit in list order with a sequence of its own decides for the whole group. If the
    // hero has none but the second unit does, the second unit's is played; if nobody has one, the
    // common one is.
    const auto own =
        std::ranges::find_if(m_units, [](const Ref<Unit>& p_unit) { return p_unit && p_unit->m_unitData->m_specificGroupMoveSequence; });
    const auto& sequence =
        own == m_units.end() ? GlobalDataManager::Data().m_sequenceGroupMove : (*own)->m_unitData->m_specificGroupMoveSequence;
    SequenceSystem::PlaySequence(sequence, context, *this, m_transform, nullptr);
}

void SquadGroup::AnimTeleportation()
{
    SequenceSystem::PlaySequence(GlobalDataManager::Data().m_sequenceGroup, nullptr, *this, m_transform, nullptr);
}

// --- Flags ---

void SquadGroup::AddFlag(UnitFlag p_flag, bool p_applyOnUnits)
{
    // Stops only if the whole mask is set already, so nobody is notified without a change. With A
    // set, adding A and B together still goes on.
    if (HasFlag(p_flag))
        return;
    _flag = _flag | p_flag;
    for (const auto& unit : Units())
    {
        if (p_applyOnUnits)
            unit->AddFlag(p_flag);
        // Sent even if the units' own flags stay the same, because the group's flag can matter for
        // them too, as in AreaDetection::Detects. It follows the change, so listeners find the new
        // state.
        SequenceSystem::TriggerEvent(unit, "UpdateFlag");
    }
}

void SquadGroup::RemoveFlag(UnitFlag p_flag, bool p_applyOnUnits)
{
    // A mask that is only partly set leaves the group as it is and triggers nothing.
    if (!HasFlag(p_flag))
        return;
    _flag = Without(_flag, p_flag);
    for (const auto& unit : Units())
    {
        if (p_applyOnUnits)
            unit->RemoveFlag(p_flag);
        SequenceSystem::TriggerEvent(unit, "UpdateFlag");
    }
}

bool SquadGroup::AllUnitsHasFlag(UnitFlag p_flag) const
{
    // A reference to a unit that no longer exists counts as a unit without the flag and makes the
    // answer false.
    return !m_units.empty() && std::ranges::all_of(m_units, [&](const Ref<Unit>& p_unit) { return p_unit && p_unit->HasFlag(p_flag); });
}

bool SquadGroup::OneUnitHasFlag(UnitFlag p_flag) const
{
    return AnyUnit([&](Unit& p_unit) { return p_unit.HasFlag(p_flag); });
}

// --- Questions ---

bool SquadGroup::HasMobileUnit() const
{
    // Asks only whether the variable exists, not whether its value is above zero.
    return AnyUnit([](Unit& p_unit) { return p_unit.m_variableBundle && p_unit.m_variableBundle->Has("move.speed"); });
}

bool SquadGroup::CanCaptureObjective() const
{
    return AnyUnit([](Unit& p_unit) { return p_unit.CanCaptureObjective(); });
}

glm::vec3 SquadGroup::Orientation() const
{
    return m_move ? m_move->Orientation() : glm::vec3(0);
}

bool SquadGroup::IsAggressive() const
{
    return m_ai && m_ai->IsAggressive();
}

bool SquadGroup::CanFollowActiveOrder() const
{
    // An aggressive AI takes no active orders, and neither does an empty group or one whose units
    // are all dead.
    return !IsAggressive() && !m_units.empty() && !AllUnitsHasFlag(UnitFlag::Dead);
}

bool SquadGroup::HasTargetInAttackRange() const
{
    return AnyUnit([](Unit& p_unit) { return p_unit.m_targeting && p_unit.m_targeting->TargetInAttackRange(); });
}

bool SquadGroup::CanBeSelected() const
{
    const UserState state = Session::State();
    // Only the player's own groups qualify. An attacker can select them only once the battle runs,
    // not while waiting to land; outside battles and replays the state does not matter.
    if (m_team != User::Team() || state == UserState::WatchingReplay || state == UserState::PlayingPassive ||
        (state == UserState::PlayingActive && BattleSystem::Status() != BattleStatus::InBattle))
        return false;
    return AnyUnit([](Unit& p_unit) { return p_unit.m_unitData->m_isSelectable; });
}

bool SquadGroup::CanHaveAI() const
{
    // The player's own group cannot be selected before the landing, so without this exception
    // CanBeSelected alone would hand it to the AI for that time.
    const bool isLanding =
        m_team == User::Team() && Session::State() == UserState::PlayingActive && BattleSystem::Status() == BattleStatus::WaitingLanding;
    return !CanBeSelected() && !isLanding;
}
