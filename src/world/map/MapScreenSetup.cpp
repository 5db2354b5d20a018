#include "world/map/MapScreenSetup.h"

#include "engine/object/Describe.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/WorldMapPopup.h"
#include "world/map/WorldmapCampaign.h"

void RegisterMapScreenTypes()
{
    RegisterType<OpenWorldmap>();
    RegisterType<WorldMapPopup>();
    RegisterType<WorldmapCampaign>();
}
