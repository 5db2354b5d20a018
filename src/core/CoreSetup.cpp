#include "core/CoreSetup.h"

#include "core/AsyncTask.h"
#include "core/CoroutineContainer.h"
#include "core/CryptoSystem.h"
#include "core/DontDestroy.h"
#include "core/NotificationTrigger.h"
#include "core/PathManager.h"
#include "core/SendNotification.h"
#include "engine/object/Describe.h"

void RegisterCoreTypes()
{
    RegisterType<AsyncTask>();
    RegisterType<CoroutineContainer>();
    RegisterType<CryptoSystem>();
    RegisterType<DontDestroy>();
    RegisterType<NotificationTrigger>();
    RegisterType<PathManager>();
    RegisterType<SendNotification>();
}
