/*
 * Registers the component types of units with the engine's type registry, one call for each class.
 */
#include "battle/unit/UnitSetup.h"

#include "battle/unit/LifeBarDisplay.h"
#include "battle/unit/SetIK.h"
#include "battle/unit/UnitAI.h"
#include "battle/unit/UnitAdaptativeCollider.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitLOD.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitMapArea.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitSelection.h"
#include "battle/unit/UnitTargeting.h"
#include "engine/object/Describe.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/renderer/Renderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"

// A new unit component needs its own line here and the include of its header. UnitSelection.h only
// forward-declares SphereCollider and Renderer, and the engine headers above supply those full
// types.
void RegisterUnitTypes()
{
    RegisterType<LifeBarDisplay>();
    RegisterType<SetIK>();
    RegisterType<UnitAI>();
    RegisterType<UnitAdaptativeCollider>();
    RegisterType<UnitAnimation>();
    RegisterType<UnitLOD>();
    RegisterType<UnitLife>();
    RegisterType<UnitMapArea>();
    RegisterType<UnitMove>();
    RegisterType<UnitSelection>();
    RegisterType<UnitTargeting>();
}
