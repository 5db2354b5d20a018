/*
 * Registers the component types of the world map's screen with the engine, in a single function
 * without conditions or state.
 */
#include "world/map/MapScreenSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/Text.h"
#include "world/map/BattleDisplay.h"
#include "world/map/ClearOfButtons.h"
#include "world/map/MapLandscape.h"
#include "world/map/MarkerNames.h"
#include "world/map/OpenBattle.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/OpponentCollection.h"
#include "world/map/WorldMapPopup.h"
#include "world/map/WorldmapCampaign.h"

// Each class is a template argument of RegisterType, so a new component needs its header among the
// includes as well as its own line here.
void RegisterMapScreenTypes()
{
    RegisterType<BattleDisplay>();
    RegisterType<ClearOfButtons>();
    RegisterType<MapLandscape>();
    RegisterType<MarkerNames>();
    RegisterType<OpenBattle>();
    RegisterType<OpenWorldmap>();
    RegisterType<OpponentCollection>();
    RegisterType<WorldMapPopup>();
    RegisterType<WorldmapCampaign>();
}
