/*
 * Makes the tutorial's component types known to the engine. RegisterType is a template that takes
 * the class itself, so the header of each type is included here. Some of those headers only
 * declare the classes that their members refer to, such as Collider and SequenceData; the engine's
 * and sequence headers above define them.
 */
#include "sequence/tutorial/TutorialSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/tutorial/CompleteTutorial.h"
#include "sequence/tutorial/Dialog.h"
#include "sequence/tutorial/DialogDisplay.h"
#include "sequence/tutorial/HelpInfo.h"
#include "sequence/tutorial/InfoDisplay.h"
#include "sequence/tutorial/LessonHand.h"
#include "sequence/tutorial/LessonPlayer.h"
#include "sequence/tutorial/TutorialEnable.h"
#include "sequence/tutorial/TutorialLock.h"

void RegisterTutorialTypes()
{
    RegisterType<CompleteTutorial>();
    RegisterType<Dialog>();
    RegisterType<DialogDisplay>();
    RegisterType<HelpInfo>();
    RegisterType<InfoDisplay>();
    RegisterType<LessonHand>();
    RegisterType<LessonPlayer>();
    RegisterType<TutorialEnable>();
    RegisterType<TutorialLock>();
}
