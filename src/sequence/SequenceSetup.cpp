#include "sequence/SequenceSetup.h"

#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Text.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequencePlayer.h"
#include "sequence/tutorial/CompleteTutorial.h"
#include "sequence/tutorial/HelpInfo.h"
#include "sequence/tutorial/InfoDisplay.h"
#include "sequence/tutorial/PlayerNameStep.h"
#include "sequence/tutorial/TutorialEnable.h"
#include "sequence/tutorial/TutorialLock.h"

void RegisterSequenceTypes()
{
    RegisterType<CompleteTutorial>();
    RegisterType<HelpInfo>();
    RegisterType<InfoDisplay>();
    RegisterType<PlayerNameStep>();
    RegisterType<SequenceData>();
    RegisterType<SequencePlayer>();
    RegisterType<TutorialEnable>();
    RegisterType<TutorialLock>();
}
