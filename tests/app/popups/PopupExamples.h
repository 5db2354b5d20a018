#pragma once
// Every window that a player can meet in the camp, with what opens it as he would see it. They are read by the tests in all
// languages and on all screens, measured, and photographed.
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/card/UnitDataDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "army/shop/BuySystem.h"
#include "army/shop/BuyUnit.h"
#include "army/training/PopupAccelerateHero.h"
#include "army/upgrade/HeroUpgrade.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/popup/PopupAccelerateBuilding.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "base/popup/UnitInfoDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/list/CellSelectionEvent.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/popup/PopupSystem.h"
#include "presentation/popup/PopupTexts.h"
#include "services/shop/ItemShopSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"

#include <vector>

namespace PopupExamples
{
using Quorvel::LanguageManager;

struct Example
{
    const char* m_name;
    void (*m_open)();
};

inline SceneObject& Open(const char* p_template)
{
    return *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate(p_template), BlurMode::Normal, false, true);
}
template <typename T>
T& OpenWith(const char* p_template)
{
    return *Open(p_template).GetComponentInChildren<T>(true);
}
inline void Tap(const char* p_building)
{
    World::Current().Find(p_building)->GetComponent<ElementInteraction>()->m_onClick.Run();
}
inline std::shared_ptr<UnitEvolution> Line(const char* p_unit, std::size_t p_index = 0)
{
    return UnitEvolutionsContainer::GetEvolutions(Session::FindUnit(p_unit)).at(p_index);
}

// At work for some time to come, for the windows that offer to end it.
inline std::shared_ptr<Mine> GrowingMine()
{
    const auto mine = Session::UserCurrent()->m_mines.at(0);
    if (mine->InConstruction() && mine->BuldingTimeLeft() < 5)
        mine->AccelerateBuild(0);
    if (!mine->InConstruction())
        mine->BuildNextLevel();
    return mine;
}
inline std::shared_ptr<UnitEvolution> LineInTraining()
{
    const auto line = Line("unit.dwarf.name");
    line->SetCompletedAt(Quorvel::Utils::Timestamp(true) + 90); // never over: his next levels are locked
    return line;
}

/// Two squads that lost their troops.
inline void LoseTroops()
{
    const auto army = Session::UserCurrent()->ActiveArmy();
    const auto troop = Session::FindUnit("unit.peasant.name");
    army->Clear();
    for (const auto& [index, hero] : {std::pair(0, "unit.dwarf.name"), std::pair(1, "unit.sculptor.name")})
    {
        const auto squad = army->AddSquad(TeamPlayer::Active, index);
        squad->m_hero = Session::FindUnit(hero);
        squad->SetUnitType(troop);
    }
    Roster::GetStock(troop)->SetNumber(0);
}

inline const std::vector<Example>& All()
{
    static const std::vector<Example> examples{
        {"mine", [] { Tap("Buildings/GoldMine"); }},
        {"storage", [] { Tap("Buildings/Treasury"); }},
        {"camp", [] { Tap("Buildings/PeasantCamp"); }},
        {"tent", [] { Tap("Buildings/HeroTent"); }},
        {"hero-training", [] { HeroUpgrade::ShowHeroUpgradePopup(Session::FindUnit("unit.dwarf.name")); }},
        {"hero",
         [] { OpenWith<UnitDataDisplay>("UIPopupInfoHero").SetUnitData(Session::FindUnit("unit.bluemagician.name"), true, false); }},
        {"hero-shop",
         []
         {
             Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(5)); // with its lesson
             BuySystem::OpenBuyHero();
         }},
        {"recruit", [] { BuyUnit::Open(Assets::LoadTemplate("UIPopupInfoHero"), Session::FindUnit("unit.fireadept.name")); }},
        {"recruit-locked", [] { BuyUnit::Open(Assets::LoadTemplate("UIPopupInfoHero"), Session::FindUnit("unit.bluemagician.name")); }},
        {"forge", [] { Open("UIPopupForgeCamp"); }},
        {"troop-training",
         []
         {
             Open("UIPopupForgeCamp");
             NotificationSystem::Publish(CellSelectionEvent(Line("unit.peasant.name"), ""));
         }},
        {"item-shop", &ItemShopSystem::OpenItemShop},
        {"troop",
         []
         {
             const auto unit = Session::FindUnit("unit.horseman.name");
             SceneObject& popup = Open("UIPopupInfoUnit");
             popup.GetComponentInChildren<UnitDataDisplay>(true)->SetUnitData(unit, true, false);
             popup.GetComponentInChildren<UnitInfoDisplay>(true)->SetData(unit, nullptr);
         }},
        {"squad-hero", [] { EditSquadSystem::NewSquad(TeamPlayer::Active, {}, 2); }},
        {"squad-troop", [] { EditSquadSystem::EditSquad(Session::UserCurrent()->ActiveArmy()->GetSquad(0)); }},
        {"missing-resources",
         []
         {
             Price price(CurrencyType::Freemium1, 125000);
             price.AddPrice({CurrencyType::Freemium2, 88000});
             price.AddPrice({CurrencyType::Freemium3, 64000});
             OpenWith<PopupMissingResources>("UIPopupBuyMissingResources")
                 .UpdateMissingResources(price, MissingResourcesType::Building, nullptr);
         }},
        {"finish-other-building",
         []
         {
             OpenWith<PopupAccelerateBuilding>("UIPopupAccelerateOtherBuilding")
                 .UpdateFor(GrowingMine(), Session::UserCurrent()->m_storages.at(0));
         }},
        {"finish-other-training",
         [] { OpenWith<PopupAccelerateHero>("UIPopupAccelerateOtherHero").UpdateFor(LineInTraining(), Line("unit.dwarf.name", 1), true); }},
        {"second-training",
         [] {
             OpenWith<PopupAccelerateHero>("UIPopupAccelerateOrBuyFeature").UpdateForFeature(LineInTraining(), Line("unit.sculptor.name"));
         }},
        {"confirm-premium",
         []
         {
             PopupConfirmSpendPremium::Create()->UpdateWith(1234, LanguageManager::GetStringForKey("common.accUpgrade.title"),
                                                            LanguageManager::GetStringForKey("common.accUpgrade.content"), "");
         }},
        {"refill",
         []
         {
             LoseTroops();
             Open("UIPopupRefillTroops");
         }},
        {"shop", [] { Open("UIPopupInApp"); }},
        {"exit", [] { Open("UIPopupExit"); }},
        {"flee",
         []
         {
             const std::string text = LanguageManager::GetStringForKey("battleflee.text");
             OpenWith<PopupTexts>("UIPopupConfirmFlee").m_text->m_text = text;
         }},
        {"result-error", [] { Open("UIPopupBattleResultError"); }},
    };
    return examples;
}
} // namespace PopupExamples
