/*
 * Makes the classes that show and sell hero and troop upgrades known to the engine, with one
 * RegisterType call for each. Four of them have no header of their own name here and come in
 * through the other includes.
 */
#include "army/upgrade/UpgradeSetup.h"

#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/upgrade/BuyHeroUpgrade.h"
#include "army/upgrade/EvolutionButtonsDisplay.h"
#include "army/upgrade/EvolutionDetails.h"
#include "army/upgrade/EvolutionRowDisplay.h"
#include "army/upgrade/GridHero.h"
#include "army/upgrade/GridTroopEvolution.h"
#include "army/upgrade/GridUnitEvolution.h"
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"
#include "army/upgrade/HeroUpgrade.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/ScrollView.h"

// Sorted by name. A class that content is to name needs its own line here; including its header
// alone does not register it.
void RegisterUpgradeTypes()
{
    RegisterType<AbilityEvolutionDisplay>();
    RegisterType<BuyHeroUpgrade>();
    RegisterType<EvolutionButtonsDisplay>();
    RegisterType<EvolutionRowDisplay>();
    RegisterType<GridHero>();
    RegisterType<GridTroopEvolution>();
    RegisterType<GridUnitEvolution>();
    RegisterType<HeroEvolutionDetailsDisplay>();
    RegisterType<HeroUpgrade>();
    RegisterType<LeadershipEvolutionDisplay>();
    RegisterType<StatsEvolutionDisplay>();
    RegisterType<UnitEvolutionDisplay>();
}
