/*
 * Registers types of the sequence engine, among them steps, the sequence asset and the components
 * that play and run sequences, by one call of RegisterType for each. The type is the only thing
 * passed, so one more takes its header above and another call in the function.
 */
#include "sequence/engine/SequenceEngineSetup.h"

#include "core/event/Notification.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "sequence/engine/ConditionStep.h"
#include "sequence/engine/CustomStep.h"
#include "sequence/engine/DispatchNotification.h"
#include "sequence/engine/FollowTransformSharedContext.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequencePlayer.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SequenceSystemSetting.h"
#include "sequence/engine/TargettingStep.h"

void RegisterSequenceEngineTypes()
{
    RegisterType<ConditionStep>();
    RegisterType<CustomStep>();
    RegisterType<DispatchNotification>();
    RegisterType<FollowTransformSharedContext>();
    RegisterType<SequenceData>();
    RegisterType<SequencePlayer>();
    RegisterType<SequenceSystem>();
    RegisterType<SequenceSystemSetting>();
    RegisterType<TargettingStep>();
}
