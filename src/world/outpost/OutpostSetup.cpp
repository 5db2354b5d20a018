#include "world/outpost/OutpostSetup.h"

#include "engine/object/Describe.h"
#include "world/outpost/ConfirmOpenOutpost.h"
#include "world/outpost/OpenOutpost.h"
#include "world/outpost/OutpostShieldDisplay.h"
#include "world/outpost/PlayerDetailsDisplay.h"

void RegisterOutpostTypes()
{
    RegisterType<ConfirmOpenOutpost>();
    RegisterType<OpenOutpost>();
    RegisterType<OutpostShieldDisplay>();
    RegisterType<PlayerDetailsDisplay>();
}
