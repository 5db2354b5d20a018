/*
 * Creates and removes units, and answers what they can do from their flags, group and stats.
 * Create builds the scene object, lists the unit, gives it an id, then finds and starts its
 * components; the later steps rely on the earlier ones. Flags are the shared state: they limit
 * movement, action and visibility, and each change triggers an event for the unit's sequences. The
 * script lists are built on demand from the list of all units, and dropped whenever that changes.
 */
#include "battle/unit/Unit.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/GroupAI.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitAI.h"
#include "battle/unit/UnitAdaptativeCollider.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitEvents.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitMapArea.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitSelection.h"
#include "battle/unit/UnitTargeting.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/pool/Prefabs.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/object/World.h"
#include "plan/replay/Replay.h"
#include "presentation/look/ColorTeam.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace
{
constexpr float kFirstYaw = 135;
constexpr const char* kRider = "unit.horseman.name";

/// The lists of units for script contexts. They are kept, because units change seldom and every blow needs them.
struct ScriptLists
{
    Value m_all;
    Value m_sides[2];
};
ScriptLists s_lists;

template <class P>
Value ListOfUnits(P p_belongs)
{
    Value list = Value::NewListOf<Unit>();
    for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
        if (p_belongs(*unit))
            list.Add(unit);
    return list;
}
} // namespace

// --- Creation and removal ---

/// In recordings of the old format the ids start at 1 and count only units.
int Unit::NextId()
{
    // Create adds the unit to the list before it asks for an id, so the first unit of an old
    // recording gets 1. With the counter the first id is 0.
    const std::shared_ptr<Replay>& replay = Session::ReplayCurrent();
    if (Session::State() == UserState::WatchingReplay && replay && !replay->m_isNewFormat)
        return static_cast<int>(m_allUnits.size());
    return m_unitCounter++;
}

std::shared_ptr<Unit> Unit::Create(const std::shared_ptr<UnitData>& p_data, const glm::vec3& p_position, TeamPlayer p_team, bool p_training,
                                   bool p_mounted)
{
    const auto unit = std::make_shared<Unit>();
    unit->m_unitData = p_data;
    unit->m_team = p_team;
    unit->Build(p_position, p_mounted);
    m_allUnits.push_back(unit);
    unit->m_id = NextId();
    // The cached lists lack the new unit; emptied, they are rebuilt at the next request.
    s_lists = {};
    unit->FindComponents();
    unit->Equip(p_training);
    // The recorder gets the unit only when its id is set, since recorded commands name it by that
    // id.
    if (const std::shared_ptr<Replay>& recorder = Session::m_recordCurrent)
        recorder->AddUnitData({unit});
    return unit;
}

void Unit::Build(const glm::vec3& p_position, bool p_mounted)
{
    const bool isOpponent = m_team != User::Team();
    m_variableBundle = std::make_shared<VariableBundle>();
    m_variableBundle->InitWithBundle(UnitsBundleManager::GetUnitBundle(m_unitData->m_nameKey, isOpponent).get());

    SceneObject& object = Instantiate(*Prefabs::UnitRoot(), &UnitGlobalRoot());
    m_transform = object;
    object.SetName(m_unitData->m_nameKey);
    object.SetPosition(p_position);
    object.SetRotation(FromEuler({0, kFirstYaw, 0}));
    // Attackers come over the sea, so their agents are off until they land.
    if (auto* const agent = object.GetComponent<NavMeshAgent>())
        agent->SetEnabled(m_unitData->m_useNavMesh &&
                          (m_team == TeamPlayer::Passive || BattleSystem::Status() != BattleStatus::WaitingLanding));

    // A mounted unit borrows just the rider's speed and keeps its other stats. If the rider's
    // bundle has no such stat, its own speed stays too.
    if (p_mounted)
        if (const auto* speed = UnitsBundleManager::GetUnitBundle(kRider, isOpponent)->Get<VariableFloat>("move.speed"))
            m_variableBundle->SetDefaultValue("move.speed", speed->m_defaultValue);
    UpdateModel(m_unitData, m_team, p_mounted);
}

void Unit::FindComponents()
{
    // Takes the component's type from the Ref it fills. Types that have an m_unit also get the
    // link back to this unit, so a new component needs only a member and one more call below. A
    // missing component leaves its Ref null.
    const auto find = [this](auto& p_component)
    {
        using T = std::remove_pointer_t<decltype(p_component.Get())>;
        p_component = m_transform->GetComponent<T>();
        if constexpr (requires(T& p_found) { p_found.m_unit; })
            if (p_component)
                p_component->m_unit = this;
    };
    find(m_selection);
    find(m_ai);
    find(m_animation);
    find(m_targeting);
    find(m_life);
    find(m_move);
    find(m_mapArea);
    find(m_teamColor);
    find(m_adaptativeCollider);
}

void Unit::Equip(bool p_training)
{
    if (m_move)
        m_move->EnableOrientation(m_unitData->m_canRotate);
    if (m_selection)
        m_selection->Init();
    if (m_move)
        m_move->Init();
    if (m_animation && m_model)
        m_animation->Init(*m_model);
    if (m_life)
        m_life->Init();
    if (m_adaptativeCollider)
        m_adaptativeCollider->Init(Share(*this), m_model.Get());
    // Units in training wear the rookie colour instead of their side's.
    if (m_teamColor)
        m_teamColor->UpdateDisplay(m_team, p_training ? "UnitRookie" : ColorKeyTeam(), false);

    for (const UnitFlag flag : m_unitData->m_defaultFlags)
        AddFlag(flag);

    // The unit needs a sequence agent even if no sequence starts here: BoardingPos plays sequences only on units that have one.
    SequenceSystem::Bind(this, m_transform, m_animation ? m_animation->m_animator : nullptr);
    const GlobalData& data = GlobalDataManager::Data();
    // These run after Bind, which gives them the agent and animator of the unit: first the unit's
    // own sequences, then the common ones, and last that for a new hero or rookie.
    for (const auto& sequence : m_unitData->m_additionalSequences)
        PlaySequence(sequence);
    for (const auto& sequence : data.m_sequencesCommon)
        PlaySequence(sequence);
    if (p_training)
        PlaySequence(m_unitData->m_isHero ? data.m_sequenceNewHero : data.m_sequenceNewRookie);
}

void Unit::End(bool p_destroyObject)
{
    // The list owns the unit, so erasing it could free this object in the middle of the method.
    // The local pointer keeps it alive to the end.
    const auto self = Share(*this);
    std::erase(m_allUnits, self);
    s_lists = {};
    SequenceSystem::Remove(this);
    if (p_destroyObject)
        Destroy(m_transform.Get());
    Destroy(this);
}

void Unit::EndAll()
{
    // Each End takes its unit out of the list, which is what ends this loop. Going from the back
    // spares moving the others.
    while (!m_allUnits.empty())
        m_allUnits.back()->End(false);
    // The next scene counts from 0 again, so a battle and its replay can give the same ids.
    m_unitCounter = 0;
    s_preloaded.clear();
}

// --- Its state ---

void Unit::AddFlag(UnitFlag p_flag)
{
    if (HasFlag(p_flag))
        return;
    // The flag is set before anyone is told, so listeners that ask the unit see the new state. A
    // flag it already has causes no events.
    _flag = _flag | p_flag;
    NotificationSystem::Publish(UnitFlagUpdateEvent{p_flag});
    SequenceSystem::TriggerEvent(this, "UpdateFlagUnit");
}

void Unit::RemoveFlag(UnitFlag p_flag)
{
    if (!HasFlag(p_flag))
        return;
    _flag = Without(_flag, p_flag);
    SequenceSystem::TriggerEvent(this, "UpdateFlagUnit");
}

bool Unit::CanMove() const
{
    // One of these flags is enough to stop the unit. The list differs from that in CanAct: a
    // rooted unit can't move but may act, while one on a turtle can't act, though that flag
    // doesn't stop its movement.
    return !HasFlag(UnitFlag::Dead | UnitFlag::KnockedDown | UnitFlag::Rooted | UnitFlag::Frozen | UnitFlag::TrainingEnd |
                    UnitFlag::Invoke);
}

bool Unit::CanAct() const
{
    return !HasFlag(UnitFlag::Dead | UnitFlag::KnockedDown | UnitFlag::Frozen | UnitFlag::OnTurtle | UnitFlag::Invoke);
}

bool Unit::CanCaptureObjective() const
{
    return !HasFlag(UnitFlag::Dead | UnitFlag::UnableToCapture);
}

bool Unit::IsAggressive() const
{
    // In the plan editors no unit is aggressive. Elsewhere the group's AI decides for its members,
    // and the unit's own targeting counts only without one.
    if (HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive))
        return false;
    if (m_group && m_group->m_ai)
        return m_group->m_ai->IsAggressive();
    return m_targeting && m_targeting->IsAggressive();
}

bool Unit::IsHidden() const
{
    return HasFlag(UnitFlag::Invisibility) || (m_group && m_group->HasFlag(UnitFlag::Invisibility));
}

bool Unit::CanBeDetected(const Unit* p_observer, bool p_ignoreInvisibility) const
{
    if (HasFlag(UnitFlag::Dead))
        return false;
    // A hidden unit is still seen if the caller ignores invisibility, if it is frozen, or if the
    // observer can detect hidden units or is hidden itself. A null observer has neither of the
    // last two advantages.
    return !IsHidden() || p_ignoreInvisibility || HasFlag(UnitFlag::Frozen) ||
           (p_observer && (p_observer->HasFlag(UnitFlag::CanDetectInvisibility) || p_observer->IsHidden()));
}

void Unit::RevealGroup()
{
    // Only the group's flag is tested and removed; an invisibility flag on the unit itself stays.
    if (!m_group || !m_group->HasFlag(UnitFlag::Invisibility))
        return;
    if (m_group->m_squad && m_group->m_squad->m_hero)
        AudioGlobalEmitter::PostEvent("Hero_WitchSpecial", m_transform.Get());
    m_group->RemoveFlag(UnitFlag::Invisibility, false);
}

// --- Its strength ---

bool Unit::HasAttackRange() const
{
    return m_unitData->m_actionRanged && !HasFlag(UnitFlag::AttackRangeDisabled);
}

float Unit::AttackRange() const
{
    // A unit whose ranged attack is disabled falls back to its close range.
    return HasFlag(UnitFlag::AttackRangeDisabled) ? m_unitData->m_actionCloseRange : m_unitData->AttackRange();
}

float Unit::AggroRange() const
{
    // Despite its name the override holds for both sides. A value of 0 or less means that there is
    // none.
    if (m_unitData->m_rangeAggroPassiveOverride > 0)
        return m_unitData->m_rangeAggroPassiveOverride;
    const GlobalData& data = GlobalDataManager::Data();
    return m_team == TeamPlayer::Active ? data.m_rangeAggroActive : data.m_rangeAggroPassive;
}

float Unit::ChargeRange() const
{
    // Builds on AggroRange, so a unit's override widens or narrows its charge as well.
    return AggroRange() + GlobalDataManager::Data().m_rangeDetourAddedDistance;
}

int Unit::Armor() const
{
    return UnitData::ComputedVariableInt(m_variableBundle, "armor");
}

// --- Its sequences ---

void Unit::PlaySequence(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context)
{
    // A null sequence is skipped, so Equip can pass on sequences that aren't set.
    if (p_sequence)
        SequenceSystem::PlaySequence(p_sequence, p_context, this, m_transform, m_animation ? m_animation->m_animator : nullptr);
}

const Value& Unit::ScriptUnits()
{
    // Built at the first request after a change. The reference stays valid, but Create and End
    // empty what it refers to, so ask again after units have come or gone.
    if (s_lists.m_all.IsNone())
        s_lists.m_all = ListOfUnits([](const Unit&) { return true; });
    return s_lists.m_all;
}

const Value& Unit::ScriptUnits(TeamPlayer p_team)
{
    // The side's number is the index, so TeamPlayer's two sides must be 0 and 1.
    Value& list = s_lists.m_sides[static_cast<std::size_t>(p_team)];
    if (list.IsNone())
        list = ListOfUnits([p_team](const Unit& p_unit) { return p_unit.m_team == p_team; });
    return list;
}
