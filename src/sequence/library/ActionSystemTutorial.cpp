#include "sequence/library/ActionSystemTutorial.h"

#include "battle/flow/BattleSystem.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

void ActionSystemTutorial::DisplayBattleResult(Sequence& p_sequence)
{
    BattleSystem::DelayedPopupBattleResult(Script::Decimal(*p_sequence.m_context, "delay"));
}
