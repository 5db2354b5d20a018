/*
 * Makes the component types for squad places, squad lists and unit details known to the engine.
 */
#include "army/slot/SlotSetup.h"

#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/slot/ActiveArmyDisplay.h"
#include "army/slot/OpenNewSquad.h"
#include "army/slot/SquadDisplay.h"
#include "army/slot/TroopMoreInfo.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/text/Text.h"

// As RegisterType is instantiated with the complete class, a component added here needs its header
// above.
void RegisterSlotTypes()
{
    RegisterType<ActiveArmyDisplay>();
    RegisterType<OpenNewSquad>();
    RegisterType<SquadDisplay>();
    RegisterType<TroopMoreInfo>();
}
