/*
 * Runs the unit's decisions from FixedUpdate, in passes that go from targeting to movement to
 * action, so that the later steps work with what the targeting has just settled. UpdateAction
 * doesn't strike by itself: it queues a CommandUnitAction with the ids of unit, sequence and
 * target. LaunchActionSequence then raises _isActing and plays the sequence. While that flag is
 * up, WantsToStand holds the unit in place. ActionEnd lowers it, as does a pass that finds the
 * unit without a target or unable to act.
 */
#include "battle/unit/UnitAI.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitTargeting.h"
#include "engine/object/Clock.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

namespace
{
constexpr float kWaitBeforeStart = 1;
constexpr float kAiRate = 0.2f;
constexpr float kCooldownActionSwitch = 0.2f;
} // namespace

void UnitAI::Start()
{
    NotificationSystem::Subscribe(this);
    // The call goes by name, so the string must match the method that BOOST_DESCRIBE_CLASS lists
    // in the header.
    CallLater("StartAI", kWaitBeforeStart);
}

void UnitAI::StartAI()
{
    // In a replay this stays false, and FixedUpdate then stops after the cooldowns.
    _initAI = Session::State() != UserState::WatchingReplay;
}

void UnitAI::FixedUpdate()
{
    const float step = Clock::Current().FixedStep();
    // Cooldowns run down before StartAI and in replays too, but pause while the unit can't act.
    // They may end slightly below zero, which is why the tests ask for > 0.
    if (m_unit && m_unit->CanAct())
        for (float* cooldown : {&_cooldownActionRangedCurrent, &_cooldownActionCloseCurrent, &_cooldownActionSwitchCurrent})
            if (*cooldown > 0)
                *cooldown -= step;
    if (!_initAI)
        return;
    _currentRate += step;
    if (_currentRate < kAiRate)
        return;
    UpdateAI();
    // Subtracting keeps the remainder, so the average rate holds when the step doesn't divide 0.2.
    // With steps of 0.15 the sum reaches 0.30, a pass runs and 0.10 is left; the next step makes
    // 0.25 and runs another.
    _currentRate -= kAiRate;
}

void UnitAI::UpdateAI()
{
    if (!m_unit)
        return;
    if (!m_unit->CanAct())
    {
        // A blow that is cut short may not reach ActionEnd. Without this reset the unit would
        // stand rooted once it can act again.
        _isActing = false;
        return;
    }
    UpdateTargeting();
    UpdateMove();
    UpdateAction();
}

void UnitAI::UpdateTargeting()
{
    if (!m_unit->m_targeting)
        return;
    // Asked before the update, so it concerns the target of the previous pass: losing it frees the
    // unit even if the update finds a new one at once.
    if (!m_unit->m_targeting->HasTarget())
        _isActing = false;
    m_unit->m_targeting->UpdateTargeting();
}

void UnitAI::UpdateMove()
{
    if (!m_unit->m_move)
        return;
    UnitMove& move = *m_unit->m_move;
    // Past this line m_targeting is set, which WantsToStand relies on.
    if (HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive) || !m_unit->m_targeting)
        return move.UpdateMoveOnPath();
    if (WantsToStand())
        return move.StopMove();
    // An aggressive unit ignores objectives; without a targeted unit it falls through to the path.
    if (m_unit->IsAggressive())
    {
        if (const std::shared_ptr<Unit> target = m_unit->m_targeting->UnitTargeted())
            return move.UpdateMoveToPosition(target->m_transform->Position());
    }
    else if (const Ref<Objective>& objective = m_unit->m_targeting->ObjectiveTargeted)
        return move.UpdateMoveToPosition(objective->Owner().Position());
    move.UpdateMoveOnPath();
}

bool UnitAI::WantsToStand() const
{
    if (_isActing)
        return true;
    const UnitTargeting& targeting = *m_unit->m_targeting;
    const bool inCloseRange = targeting.TargetInCloseRange();
    const bool inAttackRange = targeting.TargetInAttackRange();
    if (!inCloseRange && !inAttackRange)
        return false;
    // An aggressive unit stops in either range. Another one stops just to shoot: with the enemy in
    // close range it walks on, unless a blow is already under way.
    return m_unit->IsAggressive() || (inAttackRange && !inCloseRange && !m_unit->m_move->Late && targeting.TargetOnMyWay());
}

void UnitAI::UpdateAction()
{
    const Ref<UnitTargeting>& targeting = m_unit->m_targeting;
    if (BattleSystem::Status() != BattleStatus::InBattle || !targeting || !targeting->HasTarget() || _cooldownActionSwitchCurrent > 0)
        return;
    const UnitData& data = *m_unit->m_unitData;
    const auto act = [&](float& p_cooldown, const char* p_stat, const std::shared_ptr<SequenceData>& p_action)
    {
        if (p_cooldown > 0)
            return;
        // The current value serves as the fallback, so without the stat the cooldown stays at zero
        // or below and the next pass may act again. With 1.5 s, the unit waits for the first pass
        // after that time.
        p_cooldown = m_unit->m_variableBundle->Read<float>(p_stat, p_cooldown);
        RegisterActionSequence(p_action);
    };
    // A unit with an enemy in reach of a blow doesn't shoot while it waits for the next blow.
    if (data.m_actionClose && targeting->TargetInCloseRange())
        act(_cooldownActionCloseCurrent, "cooldown.close", data.m_actionClose);
    else if (m_unit->HasAttackRange() && targeting->TargetInAttackRange())
        act(_cooldownActionRangedCurrent, "cooldown.range", data.m_actionRanged);
}

void UnitAI::RegisterActionSequence(const std::shared_ptr<SequenceData>& p_sequence)
{
    // An objective alone isn't enough: without a targeted unit nothing is queued.
    const std::shared_ptr<Unit> target = m_unit->m_targeting->UnitTargeted();
    if (p_sequence && target)
        CommandSystem::AddCommand(std::make_shared<CommandUnitAction>(m_unit->m_id, p_sequence->m_id, target->m_id), false);
}

void UnitAI::ActionSwitch()
{
    // Set, not added: repeated switches restart the 0.2 s and don't pile up. The cooldowns of
    // blows and shots keep running.
    _cooldownActionSwitchCurrent = kCooldownActionSwitch;
}

void UnitAI::LaunchActionSequence(const std::shared_ptr<Unit>& p_target, const std::shared_ptr<SequenceData>& p_sequence)
{
    _isActing = true;
    if (!m_unit || !p_sequence)
        return;
    m_unit->RevealGroup();
    const auto context = std::make_shared<Dictionary>();
    if (p_target && p_target->m_transform)
    {
        Value targets = Value::NewListOf<Unit>();
        targets.Add(p_target);
        context->Set(SequenceSystem::kTargets, targets);
        context->Set(SequenceSystem::kTargetPos, p_target->m_transform->Position());
    }
    const bool isActive = m_unit->m_team == TeamPlayer::Active;
    // Sides are seen from this unit: for a passive unit, the foes are the active ones.
    context->Set("foes", Unit::ScriptUnits(isActive ? TeamPlayer::Passive : TeamPlayer::Active));
    context->Set("allies", Unit::ScriptUnits(m_unit->m_team));
    context->Set("all", Unit::ScriptUnits());
    m_unit->PlaySequence(p_sequence, context);
}

void UnitAI::EndOfBattle()
{
    if (!m_unit || !m_unit->CanAct())
        return;
    const BattleStatus status = BattleSystem::Status();
    if (status != BattleStatus::ActiveWin && status != BattleStatus::ActiveLose)
        return;
    // Both comparisons agree for the winners: a win with an active unit, or a defeat with a
    // passive one. The losers go to UnitLife, which also hears the event itself; ActionDie ignores
    // units already flagged Dead, so nobody dies twice.
    if ((status == BattleStatus::ActiveWin) == (m_unit->m_team == TeamPlayer::Active))
        m_unit->PlaySequence(GlobalDataManager::Data().m_sequenceVictory);
    else if (m_unit->m_life)
        m_unit->m_life->EndOfBattle();
}
