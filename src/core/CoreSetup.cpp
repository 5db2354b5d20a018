#include "core/CoreSetup.h"

#include "core/AsyncTask.h"
#include "core/CoroutineContainer.h"
#include "core/DontDestroy.h"
#include "engine/object/Describe.h"

void RegisterCoreTypes()
{
    RegisterType<AsyncTask>();
    RegisterType<CoroutineContainer>();
    RegisterType<DontDestroy>();
}
