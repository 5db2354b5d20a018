/*
 * Adds ActionSystemTutorial to the engine's registered types; nothing is registered until the
 * function is called.
 */
#include "sequence/library/tutorial/TutorialLibrarySetup.h"

#include "army/UnitData.h"
#include "engine/object/Describe.h"
#include "sequence/engine/Sequence.h"
#include "sequence/library/tutorial/ActionSystemTutorial.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

void RegisterTutorialLibraryTypes()
{
    RegisterType<ActionSystemTutorial>();
}
