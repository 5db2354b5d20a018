/*
 * Sets up the reporting component, keeps its saved state and supplies the pieces that the handlers
 * share. Awake starts the launch timer, and Start runs Listen, which waits for the storage path,
 * loads the saved state and only then subscribes, so a message heard through the subscription
 * finds the purchase count and the temporary id ready. A handler typically fills a web analytics
 * hit and a parameter map side by side through CheckFirstBuy, AddPrice and AddPremium, then sends
 * each to its service. The state is static, so these helpers work without an instance.
 */
#include "services/analytics/TrackingAnalytics.h"

#include "army/UnitEvolution.h"
#include "army/card/UnitDataDisplay.h"
#include "army/refill/BuyRefillEvent.h"
#include "army/shop/BuyHeroEvent.h"
#include "base/popup/SpendEvents.h"
#include "battle/flow/BattleEvents.h"
#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/platform/Application.h"
#include "engine/platform/Attribution.h"
#include "engine/platform/Settings.h"
#include "events/BuildingEvents.h"
#include "events/LeagueEvents.h"
#include "events/StoreEvents.h"
#include "net/AuthenticationSystem.h"
#include "net/RequestManager.h"
#include "net/StartEvents.h"
#include "plan/order/ActiveOrderEvents.h"
#include "plan/order/PlanEvents.h"
#include "plan/replay/ReplayEvents.h"
#include "sequence/library/unit/UnitSpawnMethods.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/VaskoAnalytics.h"
#include "services/shop/ItemShopSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/GuildEvents.h"
#include "social/chat/ChatEvents.h"
#include "social/profile/ProfileEvents.h"
#include "start/CreateAccount.h"
#include "world/attack/ConfirmBattleEvent.h"
#include "world/mission/MissionEvents.h"
#include "world/outpost/OutpostEvents.h"

#include <algorithm>
#include <fmt/format.h>
#include <random>

using Quorvel::RequestManager;
using Quorvel::ServerType;

namespace
{
constexpr int kFirstBuys = 100; ///< purchases that are marked as first ones

/// A GUID of random numbers, in its usual form.
std::string NewGuid()
{
    std::random_device random;
    // The mask keeps the random bits and the fixed part is then set over them. With 0x0fff and
    // 0x4000 the group lies between 4000 and 4fff, which marks a random GUID (version 4); with
    // 0x3fff and 0x8000 it lies between 8000 and bfff, the standard variant.
    const auto digits = [&random](unsigned p_mask, unsigned p_fixed) { return (random() & p_mask) | p_fixed; };
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:04x}{:08x}", digits(~0u, 0), digits(0xffff, 0), digits(0x0fff, 0x4000),
                       digits(0x3fff, 0x8000), digits(0xffff, 0), digits(~0u, 0));
}

std::string TimerKey(const std::string& p_category, const std::string& p_name, const std::string& p_label)
{
    return p_category + "_" + p_name + "_" + p_label;
}

/// The event's token is a setting: for "Launch" it is "attributionLaunchProduction" or "attributionLaunchTest".
AttributionEvent MakeEvent(const char* p_name)
{
    AttributionEvent event;
    event.m_name = p_name;
    event.m_token =
        Settings::Text(fmt::format("attribution{}{}", p_name, RequestManager::Server() == ServerType::Prod ? "Production" : "Test"));
    event.m_callbackParameters["user_id"] = TrackingAnalytics::PlayerId();
    return event;
}

/// Restarts the attribution service for the present game server.
void RenewAttribution()
{
    constexpr const char* kName = "AttributionSettings";
    // The object is found again by the name given to it below, so a second launch replaces the
    // earlier one instead of adding another. Without SetName the next call would not find it.
    if (SceneObject* const old = World::Current().Find(kName))
        Destroy(old);
    const ServerType server = RequestManager::Server();
    const char* const folder = server == ServerType::Prod ? "Prod" : server == ServerType::Staging ? "Staging" : "Dev";
    Instantiate(*Assets::LoadTemplate(fmt::format("services/{}/AttributionSettings", folder))).SetName(kName);
}
} // namespace

// --- Life cycle ---

/// Not in the header, where the messages are incomplete types.
TrackingAnalytics::TrackingAnalytics() = default;

void TrackingAnalytics::Awake()
{
    StartTimer(GAKey::CatLaunch, GAKey::NameTotal, GAKey::LabFull);
    // A pause drops every start time, so no timer runs on through a spell in the background.
    // Resuming does not bring them back.
    Application::OnPause(this,
                         [](bool p_paused)
                         {
                             if (p_paused)
                                 _timers.clear();
                         });
}

void TrackingAnalytics::Start()
{
    StartRoutine(Listen());
}

Routine TrackingAnalytics::Listen()
{
    // The test comes after the wait, so at least one frame passes even when the paths are ready at
    // once.
    do
        co_await EndOfFrame();
    while (!PathManager::IsInitialized());
    _dataPath = PathManager::PersistentDataPath() + "ga.dat";
    LoadLocalData();
    // An id that was loaded is kept, so the player has the same one in later runs. A new one is
    // made only when the file gave none, and the save below writes it at once.
    if (TempGUID.empty())
        TempGUID = "ftue_" + NewGuid();
    SaveLocalData();
    NotificationSystem::Subscribe(this);
}

const std::string& TrackingAnalytics::PlayerId()
{
    // Before there is an account this is the temporary id, which is itself empty until Listen has
    // loaded or made it.
    const std::string& account = AuthenticationSystem::UserID();
    return account.empty() ? TempGUID : account;
}

void TrackingAnalytics::StartTimer(const std::string& p_timerCategory, const std::string& p_timerName, const std::string& p_timerLabel)
{
    // Starting a timer again under the same three names overwrites its earlier start time.
    _timers[TimerKey(p_timerCategory, p_timerName, p_timerLabel)] = Quorvel::Utils::TimestampDouble(false);
}

void TrackingAnalytics::LogTimer(const std::string&, const std::string&, const std::string&) {}

// --- "ga.dat" ---

void TrackingAnalytics::LoadLocalData()
{
    const Value data = LocalFile::Read(_dataPath);
    // A count that is missing or can't be read becomes 0. The clamp keeps a stored number within 0
    // to 100: 250 becomes 100, after which no purchase is marked, and -3 becomes 0.
    _firstBuys = std::clamp(Reading::TryInteger(data, "buy").value_or(0), 0, kFirstBuys);
    TempGUID = data["temp_guid"].ToText();
}

void TrackingAnalytics::SaveLocalData()
{
    // Until Listen has set the path there is nowhere to write, and the values stay in memory only.
    // LoadLocalData then replaces them.
    if (!_dataPath.empty())
        LocalFile::Write(_dataPath, Value::Of({{"buy", std::to_string(_firstBuys)}, {"temp_guid", TempGUID}}));
}

void TrackingAnalytics::ClearLocalData()
{
    // Only the id is renewed. The purchase count stays as it is and is written back with it.
    TempGUID = "ftue_" + NewGuid();
    SaveLocalData();
}

// --- Parts of several reports ---

std::optional<std::string> TrackingAnalytics::FirstBuys()
{
    if (_firstBuys >= kFirstBuys)
        return std::nullopt;
    // The count is raised and saved before the mark is made: from 6 it becomes 7 and gives "Buy
    // 7". The last mark is "Buy 100".
    ++_firstBuys;
    SaveLocalData();
    return "Buy " + std::to_string(_firstBuys);
}

void TrackingAnalytics::CheckFirstBuy(WebAnalytics::Hit& p_hit, Parameters& p_data)
{
    // Each call uses up one mark, so a handler must call this once per purchase. Both reports get
    // the same mark, or neither gets one.
    if (const auto mark = FirstBuys())
        p_hit.m_dimensions[GAKey::DimFirstBuys] = p_data["first_buys"] = *mark;
}

void TrackingAnalytics::AddPrice(WebAnalytics::Hit& p_hit, Parameters& p_data, const Price& p_price)
{
    // Zero and negative amounts are left out, so a free price adds nothing. Values are assigned,
    // not summed: if a currency came twice, the later amount would stand.
    for (const Money& money : p_price.m_values)
        if (money.m_value > 0)
            p_hit.m_metrics[GAKey::MetForCurrency(money.m_currency)] = p_data[GAKey::NameForCurrency(money.m_currency)] =
                std::to_string(money.m_value);
}

void TrackingAnalytics::AddPremium(WebAnalytics::Hit& p_hit, Parameters& p_data, int p_premium)
{
    if (p_premium != 0)
        p_hit.m_metrics[GAKey::MetGems] = p_data["gems"] = std::to_string(p_premium);
}

std::string TrackingAnalytics::LevelLabel(const Upgradable* p_upgradable, const std::string& p_nameKey)
{
    // A null object and one with no further upgrade both give "00". Padding to two digits keeps
    // labels in level order when sorted as text, with "04" before "12".
    const Upgrade* const next = p_upgradable ? p_upgradable->NextUpgrade() : nullptr;
    return fmt::format("{:02} {}", next ? next->m_level : 0, p_nameKey);
}

// --- Start, account and real money: the only reports to the attribution ---

void TrackingAnalytics::HandleEvent(const AppLaunchEvent&)
{
    NbBattle = 0;
    WebAnalytics::LogScreen("App Start Loading");
    // Only this hit waits for the end of the tutorial; the loading screen and the other services'
    // launch reports go out for new players too.
    if (Session::UserCurrent()->IsTutorialDone())
    {
        WebAnalytics::EventHit hit(GAKey::CatGeneral, GAKey::ActLaunch);
        hit.m_dimensions[GAKey::DimSessionBattle] = "0";
        WebAnalytics::LogEvent(hit);
    }
    VaskoAnalytics::FireEvent("screen_app_start_loading");
    // This comes before the launch is tracked, so that the switch to the present server's settings
    // has been made first.
    RenewAttribution();
    Attribution::Current().TrackEvent(MakeEvent("Launch"));
}

void TrackingAnalytics::HandleEvent(const CreateAccountEvent&)
{
    // TempGUID is sent by itself because PlayerId() gives the account once there is one. It lets
    // the publisher link reports made under the temporary id to the new account.
    VaskoAnalytics::FireEvent("player_register", {}, {}, {{"ftue_temp_id", TempGUID}});
    Attribution::Current().TrackEvent(MakeEvent("Registration"));
}

void TrackingAnalytics::HandleEvent(const Quorvel::InAppBuyEvent& p_event)
{
    // An amount of 500 gives the pack "Gem500". These purchases are reported during the tutorial
    // too, and they don't use up a first-purchase mark.
    const std::string amount = std::to_string(p_event.m_itemAmount), pack = "Gem" + amount;
    WebAnalytics::EventHit hit(GAKey::CatCamp, GAKey::ActBuy);
    hit.m_metrics[GAKey::MetGems] = amount;
    WebAnalytics::LogEvent(hit);
    // The item and the transaction carry the same transaction id, which ties the two reports
    // together.
    WebAnalytics::LogItem(
        {p_event.m_transactionID, p_event.m_name, "normal", "pack of gems", p_event.m_revenue, 1, p_event.m_currencyCode});
    WebAnalytics::LogTransaction(
        {p_event.m_transactionID, p_event.m_affiliation, p_event.m_revenue, p_event.m_tax, p_event.m_shipping, p_event.m_currencyCode});
    VaskoAnalytics::FireEvent("IAP_purchase", amount, {}, {{"gem_pack", pack}});

    AttributionEvent purchase = MakeEvent("Purchase");
    purchase.m_revenue = p_event.m_revenue;
    purchase.m_currencyCode = p_event.m_currencyCode;
    purchase.m_callbackParameters["gem_pack"] = pack;
    purchase.m_callbackParameters["gems"] = amount;
    Attribution::Current().TrackEvent(purchase);
}
