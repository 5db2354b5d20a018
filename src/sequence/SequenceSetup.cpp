#include "sequence/SequenceSetup.h"

#include "core/event/Notification.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Text.h"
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
#include "sequence/library/ActionSystemCondition.h"
#include "sequence/library/ActionSystemContextVariable.h"
#include "sequence/library/ActionSystemCustomMethod.h"
#include "sequence/tutorial/CompleteTutorial.h"
#include "sequence/tutorial/HelpInfo.h"
#include "sequence/tutorial/InfoDisplay.h"
#include "sequence/tutorial/PlayerNameStep.h"
#include "sequence/tutorial/TutorialEnable.h"
#include "sequence/tutorial/TutorialLock.h"

void RegisterSequenceTypes()
{
    RegisterType<ActionSystemCondition>();
    RegisterType<ActionSystemContextVariable>();
    RegisterType<ActionSystemCustomMethod>();
    RegisterType<CompleteTutorial>();
    RegisterType<ConditionStep>();
    RegisterType<CustomStep>();
    RegisterType<DispatchNotification>();
    RegisterType<FollowTransformSharedContext>();
    RegisterType<HelpInfo>();
    RegisterType<InfoDisplay>();
    RegisterType<PlayerNameStep>();
    RegisterType<SequenceData>();
    RegisterType<SequencePlayer>();
    RegisterType<SequenceSystem>();
    RegisterType<SequenceSystemSetting>();
    RegisterType<TargettingStep>();
    RegisterType<TutorialEnable>();
    RegisterType<TutorialLock>();
}
