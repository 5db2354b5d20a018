/*
 * Registers the classes of the camp with the engine, one call for each: views, popups, collecting,
 * building spots, the building timer and the asset with the kinds of troop camps. The function
 * keeps no state and returns nothing, so a class that is left out gives no sign at this point.
 */
#include "base/BaseSetup.h"

#include "army/UnitData.h"
#include "army/upgrade/GridHero.h"
#include "base/CampDataBase.h"
#include "base/MineOutpost.h"
#include "base/TimerBuildingSystem.h"
#include "base/collect/FreemiumCollect.h"
#include "base/collect/FreemiumGenerator.h"
#include "base/collect/HarvestButtonDisplay.h"
#include "base/popup/BuyCampUpgrade.h"
#include "base/popup/BuyHQUpgrade.h"
#include "base/popup/BuyHeroTrainingGroundUpgrade.h"
#include "base/popup/BuyMinerUpgrade.h"
#include "base/popup/CampDataDisplay.h"
#include "base/popup/ForgeCampPopupDisplay.h"
#include "base/popup/PopupAccelerateBuilding.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "base/popup/UnitInfoDisplay.h"
#include "base/spot/CampSpot.h"
#include "base/spot/SpotCollection.h"
#include "base/view/CampDisplay.h"
#include "base/view/CampNode.h"
#include "base/view/FirstView.h"
#include "base/view/ForgeCampDisplay.h"
#include "base/view/HeroTentDisplay.h"
#include "base/view/HighlightObject.h"
#include "base/view/LevelLabels.h"
#include "base/view/MineDisplay.h"
#include "base/view/MinerDisplay.h"
#include "base/view/OpenCamp.h"
#include "base/view/ShipyardDisplay.h"
#include "base/view/StorageDisplay.h"
#include "base/view/TimerDisplay.h"
#include "base/view/TrainingCircleDisplay.h"
#include "base/view/TrainingLoaderDisplay.h"
#include "base/view/UpgradeDisplay.h"
#include "economy/PriceCodec.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "sequence/engine/SequenceData.h"

// The list is sorted with capitals before small letters, so BuyHQUpgrade stands before
// BuyHeroTrainingGroundUpgrade. GridHero is included above but has its line in
// RegisterUpgradeTypes. Models such as Camp have no line here: a Camp is built from a name key, a
// level and a time.
void RegisterBaseTypes()
{
    RegisterType<BuyCampUpgrade>();
    RegisterType<BuyHQUpgrade>();
    RegisterType<BuyHeroTrainingGroundUpgrade>();
    RegisterType<BuyMinerUpgrade>();
    // Only the asset has a line. Its records, CampData and CampEvolution, are held in typed lists
    // inside it.
    RegisterType<CampDataBase>();
    RegisterType<CampDataDisplay>();
    // BuildingDisplay, its base, has no line: by itself it finds no building and would show level
    // 0.
    RegisterType<CampDisplay>();
    RegisterType<CampNode>();
    RegisterType<CampSpot>();
    RegisterType<FirstView>();
    RegisterType<ForgeCampDisplay>();
    RegisterType<ForgeCampPopupDisplay>();
    RegisterType<FreemiumCollect>();
    RegisterType<FreemiumGenerator>();
    RegisterType<HarvestButtonDisplay>();
    RegisterType<HeroTentDisplay>();
    RegisterType<HighlightObject>();
    RegisterType<LevelLabels>();
    RegisterType<MineDisplay>();
    RegisterType<MineOutpost>();
    RegisterType<MinerDisplay>();
    RegisterType<OpenCamp>();
    RegisterType<PopupAccelerateBuilding>();
    RegisterType<PopupConfirmSpendPremium>();
    RegisterType<PopupMissingResources>();
    RegisterType<ShipyardDisplay>();
    RegisterType<SpotCollection>();
    RegisterType<StorageDisplay>();
    RegisterType<TimerBuildingSystem>();
    RegisterType<TimerDisplay>();
    RegisterType<TrainingCircleDisplay>();
    RegisterType<TrainingLoaderDisplay>();
    RegisterType<UnitInfoDisplay>();
    RegisterType<UpgradeDisplay>();
}
