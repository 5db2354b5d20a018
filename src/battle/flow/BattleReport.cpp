/*
 * Books a battle's outcome in the player's local data and reports it to the server. Book changes
 * stock, mission, bank and league at once, without a request. A BattleReport collects the request
 * body when it is constructed; Send puts it into one batch with requests for the data it affects.
 * The answer leads to Accept, which completes the result and publishes it, or to Cancel, and then
 * to the caller's handler.
 */
#include "battle/flow/BattleReport.h"

#include "army/UnitData.h"
#include "army/UnitStock.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "plan/replay/Replay.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "session/Session.h"
#include "social/Guild.h"
#include "social/League.h"
#include "world/DailyMission.h"

using Quorvel::RequestManager;

namespace
{
void AddLeaguePoints(int p_points)
{
    const std::shared_ptr<League>& league = Session::LeagueCurrent();
    const std::shared_ptr<LeagueEntry> entry = league ? league->UserEntry() : nullptr;
    if (!entry)
        return;
    // The rank is read before and after the score changes, and listeners hear of it only if it
    // differs. Without a league or an entry in it the points are dropped.
    const int before = entry->Rank();
    league->IncreaseUserScore(p_points);
    if (entry->Rank() != before)
        NotificationSystem::Publish(UserRankingUpdateEvent{before, entry->Rank()});
}

/// The request that reports the result; empty for battles that the server doesn't judge.
std::string ResultRequest(BattleType p_type)
{
    switch (p_type)
    {
    case BattleType::RaidPVP:
        return Session::Challenge() ? "challenge_battle_result" : "raid_pvp_battle_result";
    case BattleType::RaidPVE:
        return "raid_pve_battle_result";
    case BattleType::Campaign:
        return "campaign_battle_result";
    case BattleType::ConquestPVP:
        return "conquest_pvp_battle_result";
    case BattleType::ConquestPVE:
        return "conquest_pve_battle_result";
    default:
        return "";
    }
}

/// Adds requests to the batch, for data that the result changes.
void AskForNews(BattleType p_type)
{
    std::vector<const char*> requests;
    // Everything that is neither a campaign nor a raid falls to the last list, which also asks for
    // league and money.
    if (p_type == BattleType::Campaign)
        requests = {"world_map_refresh", "world_map_get", "mission_status"};
    else if (p_type == BattleType::RaidPVP || p_type == BattleType::RaidPVE)
        requests = {"mission_status", "user_trophies"};
    else
        requests = {"league_status", "world_ranking_status", "user_money_get", "league_get", "user_zerkavons_get", "mission_status"};
    for (const char* request : requests)
        RequestManager::BatchEvent(request);
    const std::shared_ptr<Guild>& guild = Session::UserCurrent()->Guild();
    if (guild && (p_type == BattleType::RaidPVP || p_type == BattleType::RaidPVE))
        Session::RefreshGuild(guild->ID(), {}, true);
}
} // namespace

void BattleReport::Book(const BattleResult& p_result, const Casualties& p_casualties)
{
    for (const auto& [unit, count] : p_casualties)
        UnitStock::Decrease(unit, count);
    if (const auto& mission = Session::MissionCurrent())
        mission->AddPoint(p_result.m_rewardMissionPoint);
    Session::UserCurrent()->Bank().Add(p_result.m_rewardPrice, true);
    AddLeaguePoints(p_result.m_rewardLeaguePoint);
}

BattleReport::BattleReport(const std::shared_ptr<BattleResult>& p_result, const Casualties& p_casualties, bool p_fledBeforeStart)
    : _result(p_result), _gameId(Session::GameId()), _request(ResultRequest(p_result->m_battleType))
{
    // Losses are sent as a list of entries, each with a unit's name key and its count.
    Value casualties = Value::NewList();
    for (const auto& [unit, count] : p_casualties)
        casualties.Add(Value::Of({{"quantity", count}, {"unit_name_key", unit->m_nameKey}}));
    // no_replay is true only if the player fled before the start and nothing was recorded.
    _body = Value::Of({{"no_replay", !Session::m_recordCurrent && p_fledBeforeStart},
                       {"casualties", casualties},
                       {"control_points_secured", p_result->m_controlPointsSecured}});
    // Without a game id the body is complete, and no replay is sent.
    if (_gameId.empty())
        return;
    _body.Set("game_id", _gameId);
    if (Session::m_recordCurrent)
        Session::m_recordCurrent->SendReplay();
}

void BattleReport::Send(std::function<void(bool)> p_handler) const
{
    // The outcome isn't known yet, so a timer starts for each; the answer logs the one that fits.
    TrackingAnalytics::StartTimer(GAKey::CatBattle, GAKey::NameValidation, GAKey::LabNormal);
    TrackingAnalytics::StartTimer(GAKey::CatBattle, GAKey::NameValidation, GAKey::LabError);
    // The copy of the report lets the answer arrive after this object is gone. isAccepted is
    // shared, so that copies of the handler see the same flag; it is set before Accept runs, so an
    // exception there can't turn an accepted result into a failure.
    const auto answer =
        [report = *this, handler = std::move(p_handler), isAccepted = std::make_shared<bool>()](const Value& p_reply, bool p_success)
    {
        if (*isAccepted)
            return handler(true); // called again with a failure, because Accept or the handler has thrown
        // AutoLogout starts the session over, but not while the game goes to the background.
        if (!p_success && Reading::TryInteger(p_reply, "code") == FailureCode::NotSignedIn && !RequestManager::IsFinishing())
            return;
        TrackingAnalytics::LogTimer(GAKey::CatBattle, GAKey::NameValidation, p_success ? GAKey::LabNormal : GAKey::LabError);
        *isAccepted = p_success;
        if (p_success)
            report.Accept(p_reply);
        else
            report._result->Cancel();
        handler(p_success);
    };
    // The result enters the batch ahead of the requests for data that it changes.
    RequestManager::BatchEvent(_request, _body, FirstAnswer(answer));
    AskForNews(_result->m_battleType);
    // The game trains new troops from the end of the battle on, the server only when this batch reaches it.
    if (_body["casualties"].Size() > 0)
        RequestManager::BatchEvent("troops_get");
    RequestManager::BatchSend();
}

void BattleReport::Accept(const Value& p_reply) const
{
    // The server's reward is added to the existing one, and only if both are there.
    if (p_reply.Has("battle_reward") && _result->m_reward)
        _result->m_reward = _result->m_reward->Add(Reward(p_reply["battle_reward"]));
    _result->m_activeUserLeaguePoints = Reading::TryInteger(p_reply, "active_user_league_points").value_or(0);
    // Runs once reward and league points are in place, and before the event, so that listeners get
    // the final numbers.
    _result->UpdateReward();
    NotificationSystem::Publish(BattleEndEvent{_result});
    // Another battle may have set a new id while the answer was on its way; that id has to stay.
    if (Session::GameId() == _gameId)
        Session::SetGameId("");
}
