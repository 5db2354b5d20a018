/*
 * Registers the components of the result screen with the engine. Their headers only
 * forward-declare the types of many fields, so the full definitions are included here.
 */
#include "battle/display/DisplaySetup.h"

#include "battle/display/BattleResultDisplay.h"
#include "battle/display/BattleResultTitleDisplay.h"
#include "battle/display/PowerReminder.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"

void RegisterBattleDisplayTypes()
{
    RegisterType<BattleResultDisplay>();
    RegisterType<BattleResultTitleDisplay>();
    RegisterType<PowerReminder>();
}
