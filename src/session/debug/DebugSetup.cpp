/*
 * Passes DebugData and the components of this folder to RegisterType, each with the members that
 * its BOOST_DESCRIBE_CLASS lists. DebugHeroLevel has no line of its own: it is no component or
 * asset, just the element type of a list in DebugData.
 */
#include "session/debug/DebugSetup.h"

#include "army/UnitData.h"
#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"
#include "session/debug/DebugData.h"
#include "session/debug/DeveloperTools.h"
#include "session/debug/DeviceDisplay.h"
#include "session/debug/DisableUI.h"
#include "session/debug/FPSDisplay.h"
#include "session/debug/LogDisplay.h"
#include "session/debug/LogMeshStats.h"
#include "session/debug/LogTime.h"

void RegisterDebugTypes()
{
    RegisterType<DebugData>();
    RegisterType<DeveloperTools>();
    RegisterType<DeviceDisplay>();
    RegisterType<DisableUI>();
    RegisterType<FPSDisplay>();
    RegisterType<LogDisplay>();
    RegisterType<LogMeshStats>();
    RegisterType<LogTime>();
}
