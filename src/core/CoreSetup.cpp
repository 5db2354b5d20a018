#include "core/CoreSetup.h"

#include "core/AsyncTask.h"
#include "core/CoroutineContainer.h"
#include "core/CryptoSystem.h"
#include "core/DontDestroy.h"
#include "core/NotificationTrigger.h"
#include "core/ObjectPoolAgent.h"
#include "core/PathManager.h"
#include "core/PoolSystem.h"
#include "core/SendNotification.h"
#include "engine/object/Describe.h"

void RegisterCoreTypes()
{
    RegisterType<AsyncTask>();
    RegisterType<CoroutineContainer>();
    RegisterType<CryptoSystem>();
    RegisterType<DontDestroy>();
    RegisterType<NotificationTrigger>();
    RegisterType<ObjectPoolAgent>();
    RegisterType<PathManager>();
    RegisterType<PoolSystem>();
    RegisterType<SendNotification>();
}
