#pragma once
// Reports the game's messages to three analytics services: the web analytics (WebAnalytics.h), the publisher's (VaskoAnalytics.h) and the
// attribution (Attribution.h). TrackingBattleAnalytics reports the results of battles.
//
// There is one for the whole run, in the first scene. It subscribes once the storage folder is known, and keeps "ga.dat" there: how many
// purchases were marked as first ones, and the player's id until there is an account.
#include "core/event/NotificationSystem.h"
#include "economy/Price.h"
#include "engine/object/Component.h"
#include "engine/platform/WebAnalytics.h"

#include <map>
#include <optional>
#include <string>

class Upgradable;
struct ActiveOrderEvent;
struct AppLaunchEvent;
struct BuildingAccelerateEvent;
struct BuildingUpgradeEvent;
struct BuyHeroEvent;
struct BuyItemEvent;
struct BuyMissingResourcesEvent;
struct BuyRefillEvent;
struct ChallengeEvent;
struct ClanDemoteEvent;
struct ClanJoinEvent;
struct ClanKickEvent;
struct ClanPromoteEvent;
struct ClanQuitEvent;
struct ClanSearchEvent;
struct ConfirmBattleEvent;
struct CreateAccountEvent;
struct DisplayMissingResourcesEvent;
struct EditMultiplanEvent;
struct GuildApplyEvent;
struct HeroAccelerateEvent;
struct HeroUpgradeEvent;
struct LeagueResultEvent;
struct MineHarvestEvent;
struct MineHarvestFailedEvent;
struct ProfileDisplayEvent;
struct SpawnUnitEvent;
struct TimerSetEvent;
struct UserRankingUpdateEvent;
struct WatchHeroEvent;
struct WatchPlanTipsEvent;
struct WatchReplayEvent;
namespace Quorvel
{
struct InAppBuyEvent;
}
namespace ZerkavonsDailyMission
{
struct DailyMissionRewardCollectEvent;
}

class TrackingAnalytics
    : public Component,
      public Hears<TrackingAnalytics, ActiveOrderEvent, AppLaunchEvent, BuildingAccelerateEvent, BuildingUpgradeEvent, BuyHeroEvent,
                   BuyItemEvent, BuyMissingResourcesEvent, BuyRefillEvent, ChallengeEvent, ClanDemoteEvent, ClanJoinEvent, ClanKickEvent,
                   ClanPromoteEvent, ClanQuitEvent, ClanSearchEvent, ConfirmBattleEvent, CreateAccountEvent, DisplayMissingResourcesEvent,
                   EditMultiplanEvent, GuildApplyEvent, HeroAccelerateEvent, HeroUpgradeEvent, Quorvel::InAppBuyEvent, LeagueResultEvent,
                   MineHarvestEvent, MineHarvestFailedEvent, ProfileDisplayEvent, SpawnUnitEvent, TimerSetEvent, UserRankingUpdateEvent,
                   WatchHeroEvent, WatchPlanTipsEvent, WatchReplayEvent, ZerkavonsDailyMission::DailyMissionRewardCollectEvent>
{
public:
    using Parameters = std::map<std::string, std::string>;

    static inline int NbBattle = 0;        ///< attacks in this session, counted by TrackingBattleAnalytics
    static inline std::string TempGUID;    ///< "ftue_" and a GUID: the player's id until there is an account
    static bool Debug() { return _debug; } ///< for developers: also logs the tutorial's reports
    static void SetDebug(bool p_isOn) { _debug = p_isOn; }

    TrackingAnalytics();
    void Awake() override;
    void Start() override;

    static const std::string& PlayerId();

    // --- Named timers. Nothing reads them yet ---
    static void StartTimer(const std::string& p_timerCategory, const std::string& p_timerName, const std::string& p_timerLabel);
    static void LogTimer(const std::string& p_timerCategory, const std::string& p_timerName, const std::string& p_timerLabel);

    // --- "ga.dat" ---
    static void LoadLocalData();
    static void SaveLocalData();
    /// Makes a new temporary id, for another player.
    static void ClearLocalData();

    // --- Parts of several reports: p_hit for the web analytics, p_data for the publisher ---
    /// Counts a purchase: "Buy 7". None after the first 100.
    static std::optional<std::string> FirstBuys();
    static void CheckFirstBuy(WebAnalytics::Hit& p_hit, Parameters& p_data);
    static void AddPrice(WebAnalytics::Hit& p_hit, Parameters& p_data, const Price& p_price);
    static void AddPremium(WebAnalytics::Hit& p_hit, Parameters& p_data, int p_premium);

    // --- The start and the account ---
    void HandleEvent(const AppLaunchEvent& p_event);
    void HandleEvent(const CreateAccountEvent& p_event);

    // --- Battles and plans ---
    void HandleEvent(const ActiveOrderEvent& p_event);
    void HandleEvent(const ConfirmBattleEvent& p_event);
    void HandleEvent(const EditMultiplanEvent& p_event);
    void HandleEvent(const SpawnUnitEvent& p_event);
    void HandleEvent(const TimerSetEvent& p_event);
    void HandleEvent(const UserRankingUpdateEvent& p_event);
    void HandleEvent(const WatchPlanTipsEvent& p_event);
    void HandleEvent(const WatchReplayEvent& p_event);

    // --- The camp and the world map ---
    void HandleEvent(const BuildingAccelerateEvent& p_event);
    void HandleEvent(const BuildingUpgradeEvent& p_event);
    void HandleEvent(const HeroAccelerateEvent& p_event);
    void HandleEvent(const HeroUpgradeEvent& p_event);
    void HandleEvent(const MineHarvestEvent& p_event);
    void HandleEvent(const MineHarvestFailedEvent& p_event);
    void HandleEvent(const WatchHeroEvent& p_event);
    void HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent& p_event);

    // --- Purchases ---
    void HandleEvent(const BuyHeroEvent& p_event);
    void HandleEvent(const BuyItemEvent& p_event);
    void HandleEvent(const BuyMissingResourcesEvent& p_event);
    void HandleEvent(const BuyRefillEvent& p_event);
    void HandleEvent(const DisplayMissingResourcesEvent& p_event);
    void HandleEvent(const Quorvel::InAppBuyEvent& p_event);

    // --- Other players ---
    void HandleEvent(const ChallengeEvent& p_event);
    void HandleEvent(const ClanDemoteEvent& p_event);
    void HandleEvent(const ClanJoinEvent& p_event);
    void HandleEvent(const ClanKickEvent& p_event);
    void HandleEvent(const ClanPromoteEvent& p_event);
    void HandleEvent(const ClanQuitEvent& p_event);
    void HandleEvent(const ClanSearchEvent& p_event);
    void HandleEvent(const GuildApplyEvent& p_event);
    void HandleEvent(const LeagueResultEvent& p_event);
    void HandleEvent(const ProfileDisplayEvent& p_event);

private:
    Routine Listen();
    /// The next level, 0 for none, and the key: "04 building.mine.gold".
    static std::string LevelLabel(const Upgradable* p_upgradable, const std::string& p_nameKey);
    static void ReportUpgrade(const std::string& p_label, const Price& p_price);
    static void ReportAcceleration(const std::string& p_label, double p_timeRemaining, int p_premium);
    static void TrackCollect(const std::string& p_mapName, CurrencyType p_currency, int p_harvestQuantity, int p_percent,
                             bool p_storageFull);

    static inline bool _debug = false;
    static inline std::string _dataPath;
    static inline std::map<std::string, double> _timers; ///< start times, in seconds since 1970
    static inline int _firstBuys = 0;

    BOOST_DESCRIBE_CLASS(TrackingAnalytics, (Component), (), (), ())
};
