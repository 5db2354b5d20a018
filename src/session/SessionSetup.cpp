#include "session/SessionSetup.h"

#include "core/DebugData.h"
#include "engine/object/Describe.h"
#include "session/ContentRevisionSystem.h"

void RegisterSessionTypes()
{
    RegisterType<ContentRevisionSystem>();
    RegisterType<DebugData>();
}
