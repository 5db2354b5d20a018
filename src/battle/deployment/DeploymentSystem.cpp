/*
 * Fills the scene with squads, turtles and marks according to the session's state. Awake publishes
 * the instance that many of the static methods work through, and Start then builds the beach,
 * loads the armies and sets up the marks. Squads are tied to places by their index, which has to
 * mean the same in HasSquadLocation, Position and UpdateSquadLocation. _init tells whether the
 * first fill is over; in the camp that is later than Start, because LoadActiveArmy runs as a
 * routine.
 */
#include "battle/deployment/DeploymentSystem.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "army/slot/OpenNewSquad.h"
#include "army/stat/UnitsBundleManager.h"
#include "base/spot/SpotCollection.h"
#include "battle/deployment/UnitHolder.h"
#include "battle/unit/IsBattle.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/util/GeometryUtils.h"
#include "engine/object/World.h"
#include "engine/render/renderer/Renderer.h"
#include "plan/order/Order.h"
#include "plan/replay/Replay.h"
#include "presentation/look/MPC.h"
#include "session/Session.h"
#include "world/PVEStageData.h"

#include <glm/geometric.hpp>
#include <ranges>

using Quorvel::Utils::Direction;

namespace
{
/// The child with this index; null when there is none.
SceneObject* ChildAt(const Ref<SceneObject>& p_location, int p_index)
{
    // The sign is tested before the cast, as a negative index would turn into a huge unsigned one.
    return p_location && p_index >= 0 && p_index < static_cast<int>(p_location->ChildCount())
               ? &p_location->ChildAt(static_cast<std::size_t>(p_index))
               : nullptr;
}
} // namespace

// --- Start and events ---

void DeploymentSystem::Awake()
{
    _instance = this;
    // The old scene ran on while it faded out, and may have taken ids.
    Session::Reset();
    // A replay starts from its beginning each time the scene loads.
    if (Session::State() == UserState::WatchingReplay && Session::ReplayCurrent())
        Session::ReplayCurrent()->Reset();
}

void DeploymentSystem::Start()
{
    AudioGlobalEmitter::StartAmbiance();
    // The obstacle stands only while a defence is being edited.
    if (m_beachObstacle)
        m_beachObstacle->SetActive(Session::State() == UserState::EditingPassive);
    NotificationSystem::Subscribe(this);

    InitCamps();
    // Made before GatherTurtles, since the beach takes its position and sea direction from the
    // slots as authored.
    _beach = Beach(m_squadOpponentLocation, m_squadOpponentPreBattleLocation);
    // The count of slots left visible is also the number of turtles to gather. While a defence is
    // edited the user's own army decides, otherwise the attacking one.
    GatherTurtles(_beach.ShowSlotsOf(Session::State() == UserState::EditingPassive ? Session::UserArmy() : ArmyActive()));
    // GenerateUnit adds an army's modifiers to these bundles, so they are emptied before the
    // armies load and not after.
    UnitsBundleManager::ClearBundles(false, true, true);
    LoadArmies();
    UpdateSquadLocations();
    _init = Session::State() != UserState::EditingActive; // the camp fills at the end of the frame
    // Needs the beach, towards which the captive looks.
    InitUnlockCage();
}

void DeploymentSystem::LoadArmies()
{
    switch (Session::State())
    {
    // Only a replay loads both armies here; when playing, just the user's own is loaded.
    case UserState::WatchingReplay:
        LoadArmy(ArmyActive());
        LoadArmy(ArmyPassive());
        return PrepareForLanding();
    case UserState::PlayingActive:
    case UserState::PlayingPassive:
        LoadArmy(Session::UserArmy());
        return PrepareForLanding();
    case UserState::EditingPassive:
        return EditPlan();
    case UserState::EditingActive:
        StartRoutine(LoadActiveArmy());
        return;
    default:
        return;
    }
}

void DeploymentSystem::HandleEvent(const BattleStartEvent&)
{
    // Only a player who attacks gets the normal landing; a defender or a viewer of a replay gets
    // the direct one.
    PreLanding(Session::State() == UserState::PlayingActive ? LandingType::NormalLanding : LandingType::DirectLanding);
}

void DeploymentSystem::HandleEvent(const SquadEditionEvent&)
{
    UpdateSquadLocations();
}

// --- Armies ---

std::shared_ptr<Army> DeploymentSystem::ArmyActive()
{
    // Who attacks depends on the state: in the default case, such as PlayingPassive or
    // EditingPassive, the user defends and the opponent is the attacker.
    switch (Session::State())
    {
    case UserState::WatchingReplay:
        return Session::ReplayCurrent() ? Session::ReplayCurrent()->m_userActiveArmy : nullptr;
    case UserState::PlayingActive:
    case UserState::EditingActive:
        return Session::UserCurrent()->ActiveArmy();
    default:
        return Session::OpponentArmyCurrent();
    }
}

std::shared_ptr<Army> DeploymentSystem::ArmyPassive()
{
    // The counterpart of ArmyActive. The camp has no defenders, so callers have to expect null.
    switch (Session::State())
    {
    case UserState::PlayingActive:
        return Session::OpponentArmyCurrent();
    case UserState::EditingActive:
        return nullptr;
    default:
        return Session::UserArmy();
    }
}

void DeploymentSystem::LoadArmy(const std::shared_ptr<Army>& p_army)
{
    if (!_instance || !p_army)
        return;
    const bool isBattle = IsBattle();
    // A copy, so that loading a squad may change the army's list without upsetting the loop.
    const auto squads = p_army->m_squads;
    for (const auto& squad : squads | std::views::reverse)
    {
        if (squad->m_order)
            squad->m_order->Reset();
        const bool attacks = squad->m_team == TeamPlayer::Active;
        // Attackers without a place are skipped, which also guarantees that the location passed to
        // LinkToTurtle below is not null. In a battle the places are the beach slots, otherwise
        // the camp's own turtles.
        if (attacks && !HasSquadLocation(squad->m_index, true, isBattle))
            continue;
        // The squad's tokens appear beside it while it loads.
        if (!attacks && squad->Position() == glm::vec3(0) && HasSquadLocation(squad->m_index, false, isBattle))
            squad->SetDeployPosition(Position(squad->m_index, TeamPlayer::Passive), true, false);
        // The units have to exist before the turtle can take them aboard, so the link comes after
        // the load.
        squad->Load();
        if (attacks)
            _instance->LinkToTurtle(
                squad, ChildAt(isBattle ? _instance->m_squadOpponentLocation : _instance->m_squadActiveLocation, squad->m_index));
        else
            squad->SetDeployPosition(squad->Position(), true, true);
    }
}

void DeploymentSystem::LinkToTurtle(const std::shared_ptr<Squad>& p_squad, SceneObject* p_location)
{
    if (UnitHolder* const holder = p_location->GetComponentInChildren<UnitHolder>(true))
    {
        holder->LinkSquad(p_squad, true);
        // GetDeploymentPositionForUnit searches this list, so a squad linked some other way is not
        // found there.
        m_holderList.emplace_back(holder);
    }
}

std::shared_ptr<Unit> DeploymentSystem::GenerateUnit(const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team,
                                                     const std::shared_ptr<Squad>& p_squad, bool p_training, bool p_mounted)
{
    // Three outcomes: a unit without a squad goes to an idle spot, one with a squad starts at the
    // squad's position, and one whose kind has a building walks there from the building.
    if (!_instance)
        return nullptr;
    // Until the camp is filled, LoadActiveArmy is going to create the unit from the roster.
    if (!p_squad)
        return _instance->_init ? _instance->GenerateIdleUnit(p_unitData, p_team, p_training, p_mounted) : nullptr;
    // The camp has no place for squads without a turtle.
    if (Session::State() == UserState::EditingActive && !HasSquadLocation(p_squad->m_index, true, false))
        return nullptr;
    const auto army = p_team == TeamPlayer::Active ? ArmyActive() : ArmyPassive();
    // The modifiers are stored under the unit's name key. They are added before the unit is
    // created, and the second argument keeps the bundles of the user's side and the other side
    // apart.
    if (const auto* modifiers = army ? army->m_modifiers.Find(p_unitData->m_nameKey) : nullptr)
        UnitsBundleManager::GetUnitBundle(p_unitData->m_nameKey, p_team != User::Team())->AddMutagens(*modifiers);

    const auto spots = SpotCollection::SpotCollectionForUnit(p_unitData);
    // During the first fill the building is ignored, so squads stand in their places at once
    // instead of all walking out.
    SceneObject* const building = spots && _instance->_init ? spots->SpotBuilding() : nullptr;
    if (!building)
        return Unit::Create(p_unitData, p_squad->Position(), p_team, p_training, p_mounted);
    // A unit that comes out of its building is finished, so p_training is not passed on.
    const auto unit = Unit::Create(p_unitData, building->Position(), p_squad->m_team, false, p_mounted);
    if (unit->m_move)
        unit->m_move->SetPath({p_squad->Position()});
    return unit;
}

// --- Plans ---

void DeploymentSystem::EditPlan()
{
    const auto plan = Session::PlanEdited();
    // A plan is filled for the player only when it is empty and either the conquest is new or the
    // tutorial is still running; a plan emptied later stays empty.
    if (plan && plan->m_squads.empty() && (Session::m_newConquest || !Session::UserCurrent()->IsTutorialDone()))
        FillPlan();
    // Used up here, so opening the plan again does not count as a new conquest.
    Session::m_newConquest = false;
    // No attackers are shown while a defence is edited, so both sets of turtle places disappear.
    for (const Ref<SceneObject>& location : {m_squadOpponentLocation, m_squadOpponentPreBattleLocation})
        if (location)
            location->SetActive(false);
    LoadArmy(plan);
}

void DeploymentSystem::FillPlan()
{
    const auto plan = Session::PlanEdited();
    // With five marks this is 4, so the squads with index 0 to 3 are copied. Without marks it is
    // -1 and nothing is copied.
    const int lastMark = static_cast<int>(PassiveMarks().size()) - 1;
    for (const auto& attacker : std::vector(Session::UserCurrent()->ActiveArmy()->m_squads))
    {
        // One place stays free for a squad of the player's own.
        if (attacker->m_index >= lastMark)
            break;
        const auto squad = std::make_shared<Squad>(plan);
        squad->m_team = TeamPlayer::Passive;
        // The copy keeps the attacker's index, so it stands at the mark with the same number.
        squad->m_index = attacker->m_index;
        squad->m_hero = attacker->m_hero;
        const auto type = attacker->UnitType();
        squad->Fill(type, plan, false);
        squad->SetUnitType(type);
        plan->m_squads.push_back(squad);
        squad->SetDeployPosition(Position(squad->m_index, TeamPlayer::Passive), true, false);
        squad->SetDirty(true); // otherwise the first defence is gone after the next sign-in
    }
    // Squads were appended in the attackers' order, so the plan is sorted once all are in.
    plan->SortSquads();
}

// --- Places ---

std::vector<SceneObject*> DeploymentSystem::PassiveMarks() const
{
    // A squad's index counts only the children with an OpenNewSquad, not all children.
    // UpdateSquadLocation counts the same way, so both agree on which mark belongs to which squad.
    std::vector<SceneObject*> marks;
    if (m_squadPassiveLocation)
        for (const auto& child : m_squadPassiveLocation->Children())
            if (child->GetComponent<OpenNewSquad>())
                marks.push_back(child.get());
    return marks;
}

bool DeploymentSystem::HasSquadLocation(int p_index, bool p_active, bool p_opponent)
{
    if (!_instance)
        return false;
    // The places differ by side: defenders have marks, attackers in battle have beach slots, and
    // in the camp a turtle must both exist and be unlocked. With three unlocked turtles, index 2
    // passes and 3 does not.
    if (!p_active)
        return p_index < static_cast<int>(_instance->PassiveMarks().size());
    if (p_opponent)
        return ChildAt(_instance->m_squadOpponentLocation, p_index);
    return ChildAt(_instance->m_squadActiveLocation, p_index) && p_index < Session::UserCurrent()->NbTurtleUnlocked();
}

glm::vec3 DeploymentSystem::Position(int p_index, TeamPlayer p_team)
{
    // Attackers have no mark. Zero stands for no place, and LoadArmy reads a squad's zero position
    // as not yet placed.
    if (!_instance || p_team == TeamPlayer::Active)
        return glm::vec3(0);
    const auto marks = _instance->PassiveMarks();
    return p_index >= 0 && p_index < static_cast<int>(marks.size()) ? marks[static_cast<std::size_t>(p_index)]->Position() : glm::vec3(0);
}

glm::vec3 DeploymentSystem::GetDeploymentPositionForUnit(int p_unitId)
{
    // Stays zero when no linked turtle with a landing point carries the unit; if several match,
    // the last one counts.
    glm::vec3 position(0);
    if (_instance)
        for (const Ref<UnitHolder>& holder : _instance->m_holderList)
            if (holder && holder->m_rootLanding && holder->ContainUnit(p_unitId))
                position = holder->m_rootLanding->Position();
    return position;
}

void DeploymentSystem::UpdateSquadLocations()
{
    UpdateSquadLocation(m_squadActiveLocation.Get(), TeamPlayer::Active);
    UpdateSquadLocation(m_squadPassiveLocation.Get(), TeamPlayer::Passive);
}

void DeploymentSystem::UpdateSquadLocation(SceneObject* p_root, TeamPlayer p_team)
{
    if (!p_root)
        return;
    const UserState state = Session::State();
    if (state == UserState::EditingActive)
    {
        // Renumbers the camp's squads by their order in the list, which closes gaps: 0, 2, 3
        // becomes 0, 1, 2. It comes before the holders look up their squads by index below.
        const auto squads = Session::UserArmy()->m_squads;
        for (std::size_t i = 0; i < squads.size(); ++i)
            squads[i]->m_index = static_cast<int>(i);
    }
    int index = 0;
    for (const auto& child : p_root->Children())
        if (OpenNewSquad* const mark = child->GetComponent<OpenNewSquad>())
        {
            // Marks are for editing; in battles and replays they are hidden.
            if (state == UserState::EditingActive || state == UserState::EditingPassive)
            {
                mark->Init(index, p_team);
                if (UnitHolder* const holder = child->GetComponent<UnitHolder>())
                {
                    holder->Init(index);
                    // Skipped until the camp is filled, because LoadActiveArmy links the squads to
                    // their turtles itself.
                    if (_init && p_team == TeamPlayer::Active && state == UserState::EditingActive)
                        holder->ChangeSquad(Session::UserArmy()->GetSquad(index));
                }
            }
            else
                child->SetActive(false);
            ++index;
        }
}

void DeploymentSystem::GatherTurtles(std::size_t p_attackers)
{
    const UserState state = Session::State();
    if (state == UserState::EditingActive && m_squadActiveLocation)
    {
        // In the camp the unlocked turtles decide, even those without a squad. The first ones stay
        // visible and Gather moves just these to the middle.
        const auto count = static_cast<std::size_t>(Session::UserCurrent()->NbTurtleUnlocked());
        for (std::size_t i = 0; i < m_squadActiveLocation->ChildCount(); ++i)
            m_squadActiveLocation->ChildAt(i).SetActive(i < count);
        // Soldiers walk to the landing point to board, so here each turtle takes over the one at
        // its new place. The beach slots further down keep their own.
        Beach::Gather(*m_squadActiveLocation, count, true);
    }
    else if ((state == UserState::PlayingActive || state == UserState::WatchingReplay) && m_squadOpponentLocation)
        Beach::Gather(*m_squadOpponentLocation, p_attackers, false);
}

void DeploymentSystem::PreLanding(LandingType p_landingType)
{
    if (_instance)
        _instance->_beach.Land(p_landingType);
}

void DeploymentSystem::SwitchTurtleToBeach(bool p_enable)
{
    if (_instance)
        _instance->_beach.MoveTurtles(p_enable);
}

/// Puts the unit that the stage unlocks into the map's cage.
void DeploymentSystem::InitUnlockCage()
{
    const auto stage = Session::PVEStageDataCurrent();
    // A hero takes precedence when the stage unlocks both.
    const auto unlocked = stage ? (stage->m_unlockHero ? stage->m_unlockHero : stage->m_unlockUnit) : nullptr;
    SceneObject* const cage = World::Current().FindWithTag("UnlockCage");
    if (!cage || !unlocked || unlocked->m_model.empty())
        return;
    // Done before the captive is created: in an empty cage the captive itself would otherwise be
    // child 0.
    if (cage->ChildCount() > 0)
        cage->ChildAt(0).SetActive(true);
    SceneObject& captive = Instantiate(*unlocked->m_model[0], cage);
    captive.SetLocalPosition(glm::vec3(0));
    // Looks from the cage towards the beach. The position has to be set first, as the direction is
    // taken from it.
    captive.SetRotation(LookRotation(-Direction(captive.Position() - _beach.Position())));
    // Gray takes the place of an army colour, set on the renderer's own material so that other
    // units of this model keep theirs.
    if (Renderer* const renderer = captive.GetComponentInChildren<Renderer>())
        renderer->OwnMaterial().SetColor(MPC::Instance().COLOR_ARMY_COLOR, {0.5f, 0.5f, 0.5f});
}
