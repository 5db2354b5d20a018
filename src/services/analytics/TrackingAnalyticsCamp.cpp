// Reports what players do and buy in their camp, and what they collect there and on the world map.
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/card/UnitDataDisplay.h"
#include "army/refill/BuyRefillEvent.h"
#include "army/shop/BuyHeroEvent.h"
#include "base/Building.h"
#include "base/Mine.h"
#include "base/popup/SpendEvents.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "services/shop/ItemShopSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/UnitContent.h"
#include "world/attack/BattleLaunch.h"
#include "world/mission/MissionEvents.h"

namespace
{
using EventHit = WebAnalytics::EventHit;

// A missing unit gives an empty key, so the callers need no null check of their own before they
// build a label.
std::string UnitKey(const std::shared_ptr<UnitData>& p_unit)
{
    return p_unit ? p_unit->m_nameKey : "";
}

std::string ChestLabel(CurrencyType p_currency)
{
    switch (p_currency)
    {
    case CurrencyType::Freemium1:
        return "Gold";
    case CurrencyType::Freemium2:
        return "Pearls";
    case CurrencyType::Freemium3:
        return "Jadium";
    case CurrencyType::Premium:
        return "Gems";
    }
    // Reached only by a value that none of the cases names. A currency added to the enum needs its
    // own case, or its chests are reported as "Unknown".
    return "Unknown";
}
} // namespace

// --- Upgrades ---

void TrackingAnalytics::HandleEvent(const BuildingUpgradeEvent& p_event)
{
    // LevelLabel accepts a null building, but the name key is read from the building itself, so
    // the event must carry one.
    if (Session::UserCurrent()->IsTutorialDone())
        ReportUpgrade(LevelLabel(p_event.m_building.get(), p_event.m_building->GetNameKey()), p_event.m_upgradePrice);
}

void TrackingAnalytics::HandleEvent(const HeroUpgradeEvent& p_event)
{
    // An event with m_finish set is skipped before ReportUpgrade, so it neither sends a report nor
    // uses up a first-purchase mark. The unit may be null here, which leaves the key out of the
    // label.
    if (!p_event.m_finish && Session::UserCurrent()->IsTutorialDone())
        ReportUpgrade(LevelLabel(p_event.m_evolution.get(), UnitKey(p_event.m_unit)), p_event.m_upgradePrice.value_or(Price()));
}

void TrackingAnalytics::ReportUpgrade(const std::string& p_label, const Price& p_price)
{
    // The two upgrade handlers meet here after they have checked the tutorial; this method doesn't
    // check it again. The hit and the map are filled in the same statements, so both services get
    // equal values.
    EventHit hit(GAKey::CatCamp, GAKey::ActUpgrade);
    Parameters data;
    hit.m_label = p_label;
    hit.m_dimensions[GAKey::DimBoss] = data["boss"] = GAKey::GABoss();
    // The mark is taken whatever the price is, so an upgrade that costs nothing still counts as
    // one of the first purchases.
    CheckFirstBuy(hit, data);
    AddPrice(hit, data, p_price);
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("camp_upgrade", {}, p_label, data);
}

void TrackingAnalytics::HandleEvent(const BuildingAccelerateEvent& p_event)
{
    if (Session::UserCurrent()->IsTutorialDone())
        ReportAcceleration(LevelLabel(p_event.m_building.get(), p_event.m_building->GetNameKey()), p_event.m_timeRemaining,
                           p_event.m_premiumAcceleration);
}

void TrackingAnalytics::HandleEvent(const HeroAccelerateEvent& p_event)
{
    // The unit is reached through the evolution, which must therefore be set; the unit itself may
    // be null.
    if (Session::UserCurrent()->IsTutorialDone())
        ReportAcceleration(LevelLabel(p_event.m_evolution.get(), UnitKey(p_event.m_evolution->UnitData())), p_event.m_timeRemaining,
                           p_event.m_premiumAcceleration);
}

void TrackingAnalytics::ReportAcceleration(const std::string& p_label, double p_timeRemaining, int p_premium)
{
    EventHit hit(GAKey::CatCamp, GAKey::ActAccelerate);
    Parameters data;
    hit.m_label = p_label;
    // The fraction is cut off, so 90.7 is reported as 90. The publisher's value is made from this
    // whole number further down, which keeps the two reports equal.
    hit.m_value = static_cast<std::int64_t>(p_timeRemaining);
    CheckFirstBuy(hit, data);
    AddPremium(hit, data, p_premium);
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("camp_accelerate", std::to_string(*hit.m_value), p_label, data);
}

// --- Purchases ---

void TrackingAnalytics::HandleEvent(const BuyHeroEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    // Recruits from the tutorial's shop get their own category here and their own event name
    // below. The two choices must stay in step, or the services would sort the same purchase
    // differently.
    EventHit hit(p_event.m_tutoShop ? GAKey::CatTuto : GAKey::CatCamp, GAKey::ActRecruit);
    Parameters data;
    hit.m_label = UnitKey(p_event.m_unit);
    // The value is what the roster answers for this unit when the message arrives, not an amount
    // carried by the event.
    hit.m_value = Session::UserCurrent()->UnitRoster()->NumberOfUnit(p_event.m_unit, false);
    CheckFirstBuy(hit, data);
    // The event has no price, so it is looked up by the unit's key, which the label already holds.
    // The label must be set before this line.
    AddPrice(hit, data, UnitContent::PriceForUnit(*hit.m_label));
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent(p_event.m_tutoShop ? "tutorial_recruit" : "camp_recruit", std::to_string(*hit.m_value), hit.m_label, data);
}

void TrackingAnalytics::HandleEvent(const BuyItemEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    EventHit hit(GAKey::CatCamp, GAKey::ActBuy);
    // The shared helpers write to both a hit and a map, so a map is needed even though it is
    // dropped at the end. The purchase still uses up a first-purchase mark.
    Parameters unused; // not reported to the publisher
    hit.m_label = "Circle";
    CheckFirstBuy(hit, unused);
    AddPremium(hit, unused, p_event.m_premium);
    WebAnalytics::LogEvent(hit);
}

void TrackingAnalytics::HandleEvent(const BuyRefillEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    EventHit hit(GAKey::CatCamp, GAKey::ActFillTurtles);
    Parameters data;
    hit.m_label = UnitKey(p_event.m_unit);
    // Cut to a whole number, and the publisher's text is made from the result, so 59.9 becomes 59
    // in both reports.
    hit.m_value = static_cast<std::int64_t>(p_event.m_time);
    CheckFirstBuy(hit, data);
    AddPremium(hit, data, p_event.m_premium);
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("camp_fill_turtle", std::to_string(*hit.m_value), hit.m_label, data);
}

void TrackingAnalytics::HandleEvent(const DisplayMissingResourcesEvent& p_event)
{
    // Of the missing resources popups, only the one for a battle is logged as a screen.
    if (Session::UserCurrent()->IsTutorialDone() && p_event.m_type == MissingResourcesType::Battle)
        WebAnalytics::LogScreen("Missing Attack Resources");
}

void TrackingAnalytics::HandleEvent(const BuyMissingResourcesEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    EventHit hit(GAKey::CatCamp, GAKey::ActBuyMissing);
    Parameters data;
    // Gives the label a value for the case where nothing below matches, such as a null object that
    // isn't for a guild.
    hit.m_label = "";
    // The guild is known by the event's type, so it is tested before the object is looked at. The
    // casts then find out what the resources were for: a building whose next level is 4 gives "04"
    // and its key, and an attack gives its battle type.
    if (p_event.m_type == MissingResourcesType::Guild)
        hit.m_label = "Guild";
    else if (const auto building = std::dynamic_pointer_cast<Building>(p_event.m_object))
        hit.m_label = LevelLabel(building.get(), building->Data() ? building->Data()->m_nameKey : "");
    else if (const auto evolution = std::dynamic_pointer_cast<UnitEvolution>(p_event.m_object))
        hit.m_label = LevelLabel(evolution.get(), UnitKey(evolution->UnitData()));
    else if (const auto attack = std::dynamic_pointer_cast<BattleLaunch>(p_event.m_object))
        hit.m_label = GAKey::GABattleType(attack->Type());
    CheckFirstBuy(hit, data);
    // The price lists the resources that were bought, and the next line adds the gems paid for
    // them, so one report holds both sides of the exchange.
    AddPrice(hit, data, p_event.m_resources);
    AddPremium(hit, data, p_event.m_premium);
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("camp_resource", {}, hit.m_label, data);
}

void TrackingAnalytics::HandleEvent(const WatchHeroEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    EventHit hit(GAKey::CatUnit, GAKey::ActVideo);
    hit.m_label = UnitKey(p_event.m_unit);
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("unit_video", {}, hit.m_label);
}

// --- Collected currency ---

void TrackingAnalytics::HandleEvent(const MineHarvestEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    // A mine without a current level has a capacity of 0, and the percentage then stays 0 instead
    // of being divided by zero.
    const auto level = p_event.m_mine->EvolutionCurrent();
    const int capacity = level ? level->m_storageLocal : 0;
    // Multiplying by 100.0 makes the sum a floating-point one, so the share isn't lost to
    // whole-number division: 250 of 1000 gives 25. The cast cuts off the rest, so 999 of 1000
    // gives 99 and is not taken for a full mine.
    const int percent = capacity > 0 ? static_cast<int>(p_event.m_harvestQuantity * 100.0 / capacity) : 0;
    TrackCollect(p_event.m_mapName, p_event.m_mine->m_type, p_event.m_harvestQuantity, percent, false);
}

void TrackingAnalytics::HandleEvent(const MineHarvestFailedEvent& p_event)
{
    // Nothing was collected, so the quantity is 0 and AddPrice leaves the currency out of both
    // reports. The label tells why.
    if (Session::UserCurrent()->IsTutorialDone())
        TrackCollect(p_event.m_mapName, p_event.m_currency, 0, 0, true);
}

void TrackingAnalytics::TrackCollect(const std::string& p_mapName, CurrencyType p_currency, int p_harvestQuantity, int p_percent,
                                     bool p_storageFull)
{
    // An empty map name means a mine in the camp. This decides the category, the publisher's event
    // name and whether a map is reported.
    const bool isOutpost = !p_mapName.empty();
    EventHit hit(isOutpost ? GAKey::CatWorldmap : GAKey::CatCamp, GAKey::ActCollect);
    Parameters data;
    AddPrice(hit, data, Price(p_currency, p_harvestQuantity));
    if (isOutpost)
        hit.m_dimensions[GAKey::DimMap] = data["map"] = p_mapName;
    // Full storage is tested first, because a failed harvest comes with 0 percent and would
    // otherwise be labelled as normal. The label for a full mine needs exactly 100.
    hit.m_label = p_storageFull ? GAKey::LabStorageFull : p_percent == 100 ? GAKey::LabMineFull : GAKey::LabNormal;
    hit.m_value = p_percent;
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent(isOutpost ? "map_collect" : "mine_collect", std::to_string(p_percent), hit.m_label, data);
}

void TrackingAnalytics::HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent& p_event)
{
    EventHit hit(GAKey::CatWorldmap, GAKey::ActChest);
    hit.m_label = ChestLabel(p_event.m_currency);
    // The metric is set directly and not through AddPrice, so a quantity of 0 is reported as well.
    // This report doesn't wait for the end of the tutorial and goes to the web analytics only.
    hit.m_metrics[GAKey::MetForCurrency(p_event.m_currency)] = std::to_string(p_event.m_quantity);
    WebAnalytics::LogEvent(hit);
}
