#include "base/BaseSetup.h"

#include "army/UnitData.h"
#include "base/CampDataBase.h"
#include "base/MineOutpost.h"
#include "base/TimerBuildingSystem.h"
#include "base/UpgradeDisplay.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "session/PriceCodec.h"

void RegisterBaseTypes()
{
    RegisterType<CampDataBase>();
    RegisterType<MineOutpost>();
    RegisterType<TimerBuildingSystem>();
    RegisterType<UpgradeDisplay>();
}
