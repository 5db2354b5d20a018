#include "world/attack/ConfirmBattle.h"

void ConfirmBattle::SetBattle(const std::string& p_planId, const std::shared_ptr<IBattle>& p_battle)
{
    _planId = p_planId;
    _battle = p_battle;
}
