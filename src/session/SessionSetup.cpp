#include "session/SessionSetup.h"

#include "core/DebugData.h"
#include "engine/object/Describe.h"

void RegisterSessionTypes()
{
    RegisterType<DebugData>();
}
