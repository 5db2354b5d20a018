#include "base/BaseSetup.h"

#include "army/UnitData.h"
#include "base/CampDataBase.h"
#include "base/CampDisplay.h"
#include "base/CampNode.h"
#include "base/ForgeCampDisplay.h"
#include "base/HeroTentDisplay.h"
#include "base/LevelLabels.h"
#include "base/MineDisplay.h"
#include "base/MineOutpost.h"
#include "base/StorageDisplay.h"
#include "base/TimerBuildingSystem.h"
#include "base/UpgradeDisplay.h"
#include "economy/PriceCodec.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"

void RegisterBaseTypes()
{
    RegisterType<CampDataBase>();
    RegisterType<CampDisplay>();
    RegisterType<CampNode>();
    RegisterType<ForgeCampDisplay>();
    RegisterType<HeroTentDisplay>();
    RegisterType<LevelLabels>();
    RegisterType<MineDisplay>();
    RegisterType<MineOutpost>();
    RegisterType<StorageDisplay>();
    RegisterType<TimerBuildingSystem>();
    RegisterType<UpgradeDisplay>();
}
