#include "base/BaseSetup.h"

#include "army/UnitData.h"
#include "base/CampDataBase.h"
#include "base/TimerBuildingSystem.h"
#include "engine/object/Describe.h"
#include "session/PriceCodec.h"

void RegisterBaseTypes()
{
    RegisterType<CampDataBase>();
    RegisterType<TimerBuildingSystem>();
}
