#include "world/attack/AttackSetup.h"

#include "engine/object/Describe.h"
#include "world/attack/ConfirmBattle.h"
#include "world/attack/ConfirmBattleDisplay.h"

void RegisterAttackTypes()
{
    RegisterType<ConfirmBattle>();
    RegisterType<ConfirmBattleDisplay>();
}
