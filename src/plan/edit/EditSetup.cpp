/*
 * Registers the plan editor's classes with the engine, one RegisterType call for each. The
 * function keeps no state and only names the classes, so their behaviour stays in their own files.
 * A further class needs its header among the includes and a line of its own in the function.
 */
#include "plan/edit/EditSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/Slider.h"
#include "plan/edit/GroupEdition.h"
#include "plan/edit/ImprovedChargeContainer.h"
#include "plan/edit/Multiplan.h"
#include "plan/edit/NavmeshInstance.h"
#include "plan/edit/OrderDisplay.h"
#include "plan/edit/OrderEdition.h"
#include "plan/edit/OrderOption.h"
#include "plan/edit/OrderOptionSystem.h"
#include "plan/edit/OrderPathDisplay.h"
#include "plan/edit/Practice.h"
#include "plan/edit/TimerContainer.h"

void RegisterPlanEditTypes()
{
    RegisterType<GroupEdition>();
    RegisterType<ImprovedChargeContainer>();
    RegisterType<Multiplan>();
    RegisterType<NavmeshInstance>();
    RegisterType<OrderDisplay>();
    RegisterType<OrderEdition>();
    RegisterType<OrderOption>();
    RegisterType<OrderOptionSystem>();
    RegisterType<OrderPathDisplay>();
    RegisterType<Practice>();
    RegisterType<TimerContainer>();
}
