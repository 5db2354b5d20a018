/*
 * Registers the component types of this folder one by one; a new type needs its own include and
 * call here before content can name it.
 */
#include "plan/replay/ReplaySetup.h"

#include "engine/object/Describe.h"
#include "plan/replay/MenuReplay.h"
#include "plan/replay/OpenReplay.h"
#include "plan/replay/ReplayDetailsRequester.h"
#include "plan/replay/ReplayUploader.h"
#include "plan/replay/UIReplay.h"

void RegisterReplayTypes()
{
    RegisterType<MenuReplay>();
    RegisterType<OpenReplay>();
    RegisterType<ReplayDetailsRequester>();
    RegisterType<ReplayUploader>();
    RegisterType<UIReplay>();
}
