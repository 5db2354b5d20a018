#include "world/attack/ConfirmBattleDisplay.h"

void ConfirmBattleDisplay::SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_canAttack)
{
    _battle = p_battle;
    _canAttack = p_canAttack;
}
