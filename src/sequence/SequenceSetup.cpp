#include "sequence/SequenceSetup.h"

#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Text.h"
#include "sequence/CompleteTutorial.h"
#include "sequence/HelpInfo.h"
#include "sequence/InfoDisplay.h"
#include "sequence/PlayerNameStep.h"
#include "sequence/SequenceData.h"
#include "sequence/SequencePlayer.h"
#include "sequence/TutorialEnable.h"
#include "sequence/TutorialLock.h"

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
