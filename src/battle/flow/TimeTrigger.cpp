/*
 * Sums fixed steps while a battle runs and Init has set the limit; the sum isn't reset, so the
 * callbacks repeat each step.
 */
#include "battle/flow/TimeTrigger.h"

#include "battle/flow/BattleSystem.h"
#include "engine/object/Clock.h"

void TimeTrigger::Init(float p_seconds)
{
    if (_init)
        return;
    _init = true;
    _timeTotal = p_seconds;
}

void TimeTrigger::FixedUpdate()
{
    if (!_init || BattleSystem::Status() != BattleStatus::InBattle)
        return;
    _timeCurrent += Clock::Current().FixedStep();
    if (_timeCurrent >= _timeTotal)
        m_onTrigger.Run();
}
