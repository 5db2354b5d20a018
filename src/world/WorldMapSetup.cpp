/*
 * Registers the world map's components and assets with the object system, one call for each type.
 * A type that content is to find by name needs its own line here.
 */
#include "world/WorldMapSetup.h"

#include "army/ArmyTextCodec.h"
#include "army/UnitData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Sprite.h"
#include "sequence/engine/SequenceData.h"
#include "world/Map.h"
#include "world/MapBounds.h"
#include "world/PVEStageData.h"
#include "world/SlotMarkers.h"
#include "world/WorldmapPullSystem.h"

void RegisterWorldMapTypes()
{
    RegisterType<Map>();
    RegisterType<MapBounds>();
    RegisterType<PVEStageData>();
    RegisterType<SlotType>();
    RegisterType<SlotsTools>();
    RegisterType<WorldmapPullSystem>();
}
