/*
 * Registers the battle map asset with the engine's table of types.
 */
#include "battle/BattleSetup.h"

#include "battle/map/Map.h"
#include "engine/object/Describe.h"
#include "engine/ui/Sprite.h"

void RegisterBattleTypes()
{
    RegisterType<Map>();
}
