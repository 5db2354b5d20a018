/*
 * Registers five battle-flow types with the object system, one RegisterType call each;
 * TimerSystem.h only forward-declares Animator and Text, so their full headers are included here.
 */
#include "battle/flow/FlowSetup.h"

#include "army/card/UnitDataDisplay.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/TimeTrigger.h"
#include "battle/flow/TimerSystem.h"
#include "battle/flow/UnreportedBattle.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"

void RegisterFlowTypes()
{
    RegisterType<BattleSystem>();
    RegisterType<CommandSystem>();
    RegisterType<TimeTrigger>();
    RegisterType<TimerSystem>();
    RegisterType<UnreportedBattle>();
}
