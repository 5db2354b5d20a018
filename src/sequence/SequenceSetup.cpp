/*
 * Registers the classes behind sequences, scenarios and tutorials, so that content can refer to
 * them by name. The list mixes components, steps, data and the ActionSystem classes, whose
 * functions the steps of a sequence can call on. It keeps no state and must run before such
 * content is loaded. Each class needs its full definition here, so a new one takes an include as
 * well as a line in the function.
 */
#include "sequence/SequenceSetup.h"

#include "army/UnitData.h"
#include "core/event/Notification.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "presentation/look/MaterialAnimation.h"
#include "presentation/look/MeshSwap.h"
#include "sequence/condition/ActionSystemCondition.h"
#include "sequence/effect/EffectStep.h"
#include "sequence/effect/EffectSystem.h"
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
#include "sequence/library/ActionSystemContextVariable.h"
#include "sequence/library/ActionSystemCustomMethod.h"
#include "sequence/library/ActionSystemTargeting.h"
#include "sequence/library/scene/ActionSystemAnim.h"
#include "sequence/library/scene/ActionSystemCamera.h"
#include "sequence/library/scene/ActionSystemEffect.h"
#include "sequence/library/scene/ActionSystemMaterial.h"
#include "sequence/library/scene/ActionSystemScene.h"
#include "sequence/library/scene/ActionSystemSound.h"
#include "sequence/library/tutorial/ActionSystemTutorial.h"
#include "sequence/library/unit/ActionSystemUnit.h"
#include "sequence/motion/AnimateFloatAnim.h"
#include "sequence/motion/AnimateMaterial.h"
#include "sequence/motion/AnimatorSwap.h"
#include "sequence/motion/NavMeshPathFollower.h"
#include "sequence/scenario/ComputeStepActions.h"
#include "sequence/scenario/ScenarioPlayer.h"
#include "sequence/tutorial/CompleteTutorial.h"
#include "sequence/tutorial/Dialog.h"
#include "sequence/tutorial/DialogDisplay.h"
#include "sequence/tutorial/HelpInfo.h"
#include "sequence/tutorial/InfoDisplay.h"
#include "sequence/tutorial/LessonHand.h"
#include "sequence/tutorial/LessonPlayer.h"
#include "sequence/tutorial/TutorialEnable.h"
#include "sequence/tutorial/TutorialLock.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

void RegisterSequenceTypes()
{
    RegisterType<ActionSystemAnim>();
    RegisterType<ActionSystemCamera>();
    // Its own description has no members and names seven bases, where the predicates are
    // described. Those bases get no line here. RegisterConditionTypes registers this class, too,
    // so keep both places in mind when its registration changes.
    RegisterType<ActionSystemCondition>();
    RegisterType<ActionSystemContextVariable>();
    RegisterType<ActionSystemCustomMethod>();
    RegisterType<ActionSystemEffect>();
    RegisterType<ActionSystemMaterial>();
    RegisterType<ActionSystemScene>();
    RegisterType<ActionSystemSound>();
    RegisterType<ActionSystemTargeting>();
    RegisterType<ActionSystemTutorial>();
    RegisterType<ActionSystemUnit>();
    RegisterType<AnimateFloatAnim>();
    RegisterType<AnimateMaterial>();
    RegisterType<AnimatorSwap>();
    // This is the component, not the function Tutorial::CompleteTutorial that it calls.
    RegisterType<CompleteTutorial>();
    RegisterType<ConditionStep>();
    RegisterType<CustomStep>();
    RegisterType<Dialog>();
    RegisterType<DialogDisplay>();
    RegisterType<DispatchNotification>();
    // Classes in the namespace Quorvel are registered under an explicit name without the
    // namespace. The text is independent of the C++ name: after a renaming of the class, it must
    // stay as it is, or content that uses the old name no longer finds it.
    RegisterType<Quorvel::EffectStep>("EffectStep");
    RegisterType<Quorvel::EffectSystem>("EffectSystem");
    RegisterType<FollowTransformSharedContext>();
    RegisterType<HelpInfo>();
    RegisterType<InfoDisplay>();
    RegisterType<LessonHand>();
    RegisterType<LessonPlayer>();
    RegisterType<NavMeshPathFollower>();
    // The next six are sorted by their full name, with the namespace. Scenario, ScenarioSetting,
    // StepAction and StepData have no header of their own name above; their definitions come with
    // other headers.
    RegisterType<Quorvel::ComputeStepActions>("ComputeStepActions");
    RegisterType<Quorvel::Scenario>("Scenario");
    RegisterType<Quorvel::ScenarioPlayer>("ScenarioPlayer");
    RegisterType<Quorvel::ScenarioSetting>("ScenarioSetting");
    RegisterType<Quorvel::StepAction>("StepAction");
    RegisterType<Quorvel::StepData>("StepData");
    RegisterType<SequenceData>();
    RegisterType<SequencePlayer>();
    RegisterType<SequenceSystem>();
    RegisterType<SequenceSystemSetting>();
    RegisterType<TargettingStep>();
    RegisterType<TutorialEnable>();
    RegisterType<TutorialLock>();
}
