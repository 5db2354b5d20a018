#include "plan/replay/ReplaySetup.h"

#include "engine/object/Describe.h"
#include "plan/replay/ReplayDetailsRequester.h"
#include "plan/replay/ReplayUploader.h"

void RegisterReplayTypes()
{
    RegisterType<ReplayDetailsRequester>();
    RegisterType<ReplayUploader>();
}
