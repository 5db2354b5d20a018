#include "world/WorldMapSetup.h"

#include "army/ArmyTextCodec.h"
#include "army/UnitData.h"
#include "engine/object/Describe.h"
#include "sequence/engine/SequenceData.h"
#include "world/PVEStageData.h"
#include "world/SlotMarkers.h"

void RegisterWorldMapTypes()
{
    RegisterType<PVEStageData>();
    RegisterType<SlotType>();
    RegisterType<SlotsTools>();
}
