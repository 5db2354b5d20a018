// Reports battles, plans, replays, leagues, guilds and opened profiles.
#include "battle/flow/BattleEvents.h"
#include "battle/flow/TimerSystem.h"
#include "battle/skill/SquadBonus.h"
#include "events/LeagueEvents.h"
#include "net/AuthenticationSystem.h"
#include "plan/order/ActiveOrderEvents.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "sequence/library/unit/UnitSpawnMethods.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/GuildEvents.h"
#include "social/LeagueResult.h"
#include "social/chat/ChatEvents.h"
#include "social/profile/UserProfileDisplay.h"
#include "world/Map.h"
#include "world/attack/ConfirmBattleEvent.h"
#include "world/outpost/OutpostEvents.h"

namespace
{
using EventHit = WebAnalytics::EventHit;

// Without a map the key is empty, so a report still has its map dimension, only with no name in
// it.
std::string MapKey(const std::shared_ptr<Map>& p_map)
{
    return p_map ? p_map->m_nameKey : "";
}

/// How full the player's gold storages are, in percent.
std::int64_t GoldPercent()
{
    const std::int64_t most = BankAccount::GetMax(CurrencyType::Freemium1);
    // The product is taken in 64 bits and before the division. With 30,000,000 gold it is
    // 3,000,000,000, more than a 32-bit int can hold, and dividing first would turn 750 of 1000
    // into 0 instead of 75. A maximum of 0 gives 0 percent.
    return most > 0 ? std::int64_t{100} * Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1) / most : 0;
}

const char* OriginLabel(DefenseLogOrigin p_origin)
{
    switch (p_origin)
    {
    case DefenseLogOrigin::Map:
        return GAKey::LabMap;
    case DefenseLogOrigin::Popup:
        return GAKey::LabPopup;
    case DefenseLogOrigin::Again:
        return GAKey::LabAgain;
    // Any origin without a case of its own counts as the list, including one that is added later.
    default:
        return GAKey::LabList;
    }
}

const char* ModeLabel(EditMultiplanEvent::MultiplanMode p_mode)
{
    switch (p_mode)
    {
    case EditMultiplanEvent::MultiplanMode::Creation:
        return GAKey::LabCreate;
    case EditMultiplanEvent::MultiplanMode::Deletion:
        return GAKey::LabDelete;
    case EditMultiplanEvent::MultiplanMode::Modification:
        return GAKey::LabEdit;
    }
    // Only a value outside the three modes gets here, and it gives an empty label.
    return "";
}

/// What the player has set a time for; null when it isn't reported.
const char* TimerLabel()
{
    // A selected bonus decides alone: if it is neither of the two types, the result is null even
    // while an order is selected too. The order is looked at only when there is no bonus.
    if (const auto bonus = SquadBonus::Selected())
        return bonus->GetBonusType() == BonusType::Meteor       ? GAKey::LabMeteor
               : bonus->GetBonusType() == BonusType::Teleporter ? GAKey::LabOrb
                                                                : nullptr;
    return Order::Selected() ? GAKey::LabBanner : nullptr;
}

/// p_label: empty for none.
void LogClanEvent(const char* p_action, const std::string& p_label = "", WebAnalytics::Texts p_dimensions = {})
{
    EventHit hit(GAKey::CatClans, p_action);
    // Without this test an empty text would be sent as a label. Leaving the label unset is how the
    // callers report an action that has none.
    if (!p_label.empty())
        hit.m_label = p_label;
    hit.m_dimensions = std::move(p_dimensions);
    WebAnalytics::LogEvent(hit);
}

void LogMapEvent(const char* p_category, const char* p_action, const std::string& p_map)
{
    // For hits that carry a map and nothing else. The tutorial check, where one is wanted, is left
    // to the caller.
    EventHit hit(p_category, p_action);
    hit.m_dimensions[GAKey::DimMap] = p_map;
    WebAnalytics::LogEvent(hit);
}
} // namespace

// --- Battles ---

void TrackingAnalytics::HandleEvent(const ConfirmBattleEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    // There may be no current battle; the battle type is then reported as an empty text and the
    // rest of the report still goes out.
    const auto& battle = Session::BattleCurrent();
    EventHit hit(GAKey::CatBattle, GAKey::ActAttack);
    // The battle's id is put only in this map, so the publisher gets it and the web analytics
    // doesn't.
    Parameters data{{"battle_id", p_event.m_battleId}};
    hit.m_label = "NA";
    // Tells how full the gold storages are when the message arrives. The publisher's value below
    // is made from this same number, so the percentage isn't worked out twice.
    hit.m_value = GoldPercent();
    hit.m_dimensions[GAKey::DimBattleType] = data["battle_type"] = battle ? GAKey::GABattleType(battle->GetBattleType()) : "";
    hit.m_dimensions[GAKey::DimMap] = data["map"] = GAKey::GAMap();
    AddPrice(hit, data, p_event.m_battleTax);
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("battle_begin", std::to_string(*hit.m_value), {}, data);
}

void TrackingAnalytics::HandleEvent(const UserRankingUpdateEvent& p_event)
{
    // The new ranking is sent both as the value and as the label, to the publisher alone and
    // whatever the state of the tutorial.
    const std::string ranking = std::to_string(p_event.m_newRanking);
    VaskoAnalytics::FireEvent("war_ranking_change", ranking, ranking);
}

void TrackingAnalytics::HandleEvent(const ActiveOrderEvent&)
{
    // The reverse of the usual check: this report belongs to one step of the tutorial, and orders
    // given in any other state are ignored.
    if (Session::UserCurrent()->TutoState() != TutorialState::Step02_CampaignHero)
        return;
    EventHit hit(GAKey::CatTuto, GAKey::ActFirstMove);
    // The battle timer's time, with its fraction cut off: 12.8 is reported as 12.
    hit.m_value = static_cast<std::int64_t>(TimerSystem::TimeCurrent());
    WebAnalytics::LogEvent(hit);
}

void TrackingAnalytics::HandleEvent(const SpawnUnitEvent&)
{
    const TutorialState state = Session::UserCurrent()->TutoState();
    // Spawned units are reported in these two tutorial steps only, so ordinary battles send
    // nothing from here.
    if (state == TutorialState::Step04_ActiveCapture || state == TutorialState::Step10_CampaignTroop)
        LogMapEvent(GAKey::CatTuto, GAKey::ActMonkPower, GAKey::GAMap());
}

void TrackingAnalytics::HandleEvent(const WatchReplayEvent& p_event)
{
    // The replay is checked here because everything below reads through it; an event without one
    // is dropped whole.
    if (!Session::UserCurrent()->IsTutorialDone() || !p_event.m_replay)
        return;
    const Replay& replay = *p_event.m_replay;
    EventHit hit(GAKey::CatReplay, GAKey::ActPlay);
    Parameters data;
    hit.m_label = OriginLabel(p_event.m_origin);
    hit.m_dimensions[GAKey::DimMap] = data["map"] = MapKey(replay.m_map);
    hit.m_dimensions[GAKey::DimBattleType] = data["battle_type"] = GAKey::GABattleType(replay.m_battleType);
    // The result comes straight from m_userPassiveWin: true is reported as a win and false as a
    // loss, with the same text for both services.
    hit.m_dimensions[GAKey::DimWinLose] = data["win_lose"] = replay.m_userPassiveWin ? GAKey::Win : GAKey::Lose;
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("replay_play", {}, hit.m_label, data);
}

// --- Plans ---

void TrackingAnalytics::HandleEvent(const WatchPlanTipsEvent& p_event)
{
    // The event may come without a map, which is then reported as an empty key.
    if (Session::UserCurrent()->IsTutorialDone())
        LogMapEvent(GAKey::CatPlan, GAKey::ActVideo, MapKey(p_event.m_map));
}

void TrackingAnalytics::HandleEvent(const EditMultiplanEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    EventHit hit(GAKey::CatPlan, GAKey::ActMulti);
    hit.m_label = ModeLabel(p_event.m_editionMode);
    hit.m_dimensions[GAKey::DimMap] = GAKey::GAMap();
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("multi_plan", {}, hit.m_label, {{"map", GAKey::GAMap()}});
}

void TrackingAnalytics::HandleEvent(const TimerSetEvent& p_event)
{
    // Two reasons for silence are folded into one null: an unfinished tutorial, and a time set for
    // something that has no label. TimerLabel isn't called during the tutorial.
    const char* const label = Session::UserCurrent()->IsTutorialDone() ? TimerLabel() : nullptr;
    if (!label)
        return;
    // The key is read once, so both reports name the same map.
    const std::string map = MapKey(Session::MapCurrent());
    EventHit hit(GAKey::CatPlan, GAKey::ActSetTimer);
    hit.m_label = label;
    hit.m_value = p_event.m_time;
    hit.m_dimensions[GAKey::DimMap] = map;
    WebAnalytics::LogEvent(hit);
    VaskoAnalytics::FireEvent("plan_set_timer", std::to_string(p_event.m_time), label, {{"map", map}});
}

void TrackingAnalytics::HandleEvent(const ChallengeEvent& p_event)
{
    // Challenges are reported during the tutorial too, and only to the web analytics.
    LogMapEvent(GAKey::CatPlan, GAKey::ActChallenge, p_event.m_mapName);
}

// --- The league ---

void TrackingAnalytics::HandleEvent(const LeagueResultEvent& p_event)
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    // A screen has no category or action, so a plain hit serves as a holder. It lets AddPrice be
    // used as for other reports, and its dimensions and metrics are then handed to LogScreen.
    WebAnalytics::Hit hit;
    Parameters data;
    // The league's data may be missing, which gives an empty name. The result has no such
    // fallback, so the event must carry one for the rewards below.
    hit.m_dimensions[GAKey::DimLeague] = data["league"] = p_event.m_data ? p_event.m_data->m_name : "";
    AddPrice(hit, data, p_event.m_result->CumulatedRewards());
    WebAnalytics::LogScreen("League Ends", hit.m_dimensions, hit.m_metrics);
    VaskoAnalytics::FireEvent("screen_league_ends", {}, {}, data);
}

// --- Guilds and profiles ---

void TrackingAnalytics::HandleEvent(const GuildApplyEvent& p_event)
{
    // Only accepted applications are reported; a refusal sends nothing.
    if (p_event.m_accept)
        LogClanEvent(GAKey::ActAccept);
}

void TrackingAnalytics::HandleEvent(const ClanKickEvent&)
{
    LogClanEvent(GAKey::ActKick);
}

void TrackingAnalytics::HandleEvent(const ClanPromoteEvent& p_event)
{
    // The rank is the one the event carries, turned into a label; promotions and demotions differ
    // only in the action.
    LogClanEvent(GAKey::ActPromote, GAKey::GAClanRank(p_event.m_rank));
}

void TrackingAnalytics::HandleEvent(const ClanDemoteEvent& p_event)
{
    LogClanEvent(GAKey::ActDemote, GAKey::GAClanRank(p_event.m_rank));
}

void TrackingAnalytics::HandleEvent(const ClanSearchEvent& p_event)
{
    // A search with m_empty set is labelled "Empty". Otherwise the empty text makes LogClanEvent
    // send the action without a label.
    LogClanEvent(GAKey::ActSearch, p_event.m_empty ? "Empty" : "");
}

void TrackingAnalytics::HandleEvent(const ClanJoinEvent&)
{
    // The dimension describes the player after the action: "In Clan" once joined, and "Alone"
    // after quitting.
    LogClanEvent(GAKey::ActJoin, "", {{GAKey::DimInClan, "In Clan"}});
}

void TrackingAnalytics::HandleEvent(const ClanQuitEvent&)
{
    LogClanEvent(GAKey::ActQuit, "", {{GAKey::DimInClan, "Alone"}});
}

void TrackingAnalytics::HandleEvent(const ProfileDisplayEvent& p_event)
{
    // The opened profile is the player's own when its id equals the signed-in account's. Without a
    // profile display there is no id to compare, and no screen is logged.
    if (p_event.m_profileDisplay)
        WebAnalytics::LogScreen(p_event.m_profileDisplay->UserID() == AuthenticationSystem::UserID() ? "Self Profile" : "Player Profile");
}
