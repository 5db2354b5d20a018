/*
 * Makes the daily mission's components known to the engine's object system, in one call to
 * RegisterMissionTypes.
 */
#include "world/mission/MissionSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "world/mission/DailyMissionObjectiveDisplay.h"
#include "world/mission/DailyMissionRewards.h"
#include "world/mission/DailyMissionStatusDisplay.h"

using namespace ZerkavonsDailyMission;

void RegisterMissionTypes()
{
    RegisterType<DailyMissionStatusDisplay>();
    RegisterType<DailyMissionObjectiveDisplay>();
    // From here on the name is passed as a string, while the two calls above leave it to
    // RegisterType.
    RegisterType<DailyMissionResultDisplay>("DailyMissionResultDisplay");
    RegisterType<DailyMissionRewardDisplay>("DailyMissionRewardDisplay");
    RegisterType<DailyMissionRewardChoice>("DailyMissionRewardChoice");
}
