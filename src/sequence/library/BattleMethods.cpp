#include "sequence/library/BattleMethods.h"

#include "battle/flow/BattleSystem.h"

void BattleMethods::StartBattle()
{
    BattleSystem::ForceStartBattle();
}

void BattleMethods::Landing(float p_delay)
{
    BattleSystem::Landing(p_delay);
}

void BattleMethods::DisplayBattleUI(bool p_enable)
{
    BattleSystem::DisplayUI(p_enable);
}

void BattleMethods::DisplayBattleTimer(bool p_enable)
{
    BattleSystem::DisplayTimer(p_enable);
}
