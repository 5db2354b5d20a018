/*
 * Registers five component types of the live orders and the tutorial's hint with the engine; a
 * type without its own call here stays unregistered by this function.
 */
#include "plan/order/OrderSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/render/renderer/Renderer.h"
#include "engine/ui/text/Text.h"
#include "plan/order/ActiveOrderArrowDisplay.h"
#include "plan/order/ActiveOrderDisplay.h"
#include "plan/order/ActiveOrderSystem.h"
#include "plan/order/FakeMove.h"
#include "plan/order/SplineTrailRenderer.h"

void RegisterOrderTypes()
{
    RegisterType<ActiveOrderArrowDisplay>();
    RegisterType<ActiveOrderDisplay>();
    RegisterType<ActiveOrderSystem>();
    RegisterType<FakeMove>();
    RegisterType<SplineTrailRenderer>();
}
