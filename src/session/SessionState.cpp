// What the session knows of the battle, the campaign, the news and the reports, and how it asks the server again.
#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/Mine.h"
#include "core/event/NotificationSystem.h"
#include "engine/content/Assets.h"
#include "net/RequestManager.h"
#include "plan/EventLog.h"
#include "plan/replay/Replay.h"
#include "session/DebugData.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "social/Guild.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/NewObject.h"
#include "world/PVEStageData.h"

#include <algorithm>

using Quorvel::RequestManager;

const std::shared_ptr<User>& Session::UserCurrent()
{
    if (!_now.m_userCurrent)
        _now.m_userCurrent = std::make_shared<User>();
    return _now.m_userCurrent;
}

// --- The battle ---

std::shared_ptr<PVEStageData> Session::PVEStageDataCurrent()
{
    return _now.m_battleCurrent ? _now.m_battleCurrent->ScriptedOpponent() : nullptr;
}

bool Session::BattleIsPVP()
{
    if (_now.m_practice || _now.m_replayCurrent || _now.m_state == UserState::PlayingPassive)
        return true;
    if (!_now.m_battleCurrent)
        return false;
    const BattleType type = _now.m_battleCurrent->GetBattleType();
    return type == BattleType::RaidPVP || type == BattleType::ConquestPVP || type == BattleType::RaidPVE;
}

// --- The campaign and the guild ---

void Session::SetCampaignCurrent(const std::shared_ptr<CampaignStage>& p_stage)
{
    _now.m_campaignCurrent = p_stage;
    NotificationSystem::Publish(CampaignCurrentUpdateEvent());
}

bool Session::IsGuildChatAvailable()
{
    const std::shared_ptr<Guild>& guild = UserCurrent()->Guild();
    return guild && !guild->ChatChannelURL().empty();
}

bool Session::CheckBuildingUnlocked(const std::shared_ptr<CampaignStage>& p_stage)
{
    const std::shared_ptr<PVEStageData> data = p_stage ? p_stage->Data() : nullptr;
    if (!data || data->m_unlockBuilding.empty())
        return false;
    const std::string& building = data->m_unlockBuilding;

    std::vector<std::shared_ptr<CampaignStage>> unlockers;
    const auto& mines = UserCurrent()->m_mines;
    const auto firstMine = std::ranges::find(mines, CurrencyType::Freemium1, &Mine::m_type);
    if (firstMine != mines.end() && (*firstMine)->GetNameKey() == building)
        unlockers.push_back(nullptr); // the mine that every player starts with
    for (const std::shared_ptr<CampaignStage>& stage : GlobalDataManager::Data().m_campaign)
        if (const std::shared_ptr<PVEStageData> opponent = stage->Data(); opponent && opponent->m_unlockBuilding == building)
            unlockers.push_back(stage);
    if (unlockers.size() < 2)
        return false;
    const auto place = std::ranges::find(unlockers, p_stage) - unlockers.begin();
    return User::BuildingIsUnlocked(building, static_cast<int>(place));
}

// --- News and reports ---

void Session::AddNew(const std::shared_ptr<NewObject>& p_new)
{
    _now.m_news.push_back(p_new);
    std::ranges::stable_sort(_now.m_news, std::greater(), &NewObject::PublishedTime);
    UpdateUnreadNews();
}

void Session::ClearNews()
{
    _now.m_unreadNews = 0;
    _now.m_news.clear();
    NotificationSystem::Publish(NewsUpdatedEvent());
}

void Session::UpdateUnreadNews()
{
    const std::int64_t lastRead = UserCurrent()->LastNewRead();
    const auto firstRead = std::ranges::find_if(_now.m_news, [&](const auto& p_each) { return p_each->PublishedTime() <= lastRead; });
    _now.m_unreadNews = static_cast<int>(firstRead - _now.m_news.begin());
    NotificationSystem::Publish(NewsUpdatedEvent());
}

void Session::AddReplay(const std::shared_ptr<Replay>& p_replay)
{
    for (ReplayList* const list : {&_now.m_replaysOutpost[p_replay->m_map], &_now.m_replays})
    {
        if (std::ranges::find(*list, p_replay->m_id, &Replay::m_id) == list->end())
            list->push_back(p_replay);
        std::ranges::stable_sort(*list, std::greater(), &Replay::m_date);
    }
}

// --- The catalogues ---

const std::vector<std::shared_ptr<UnitData>>& Session::AllUnits()
{
    auto& units = GlobalDataManager::Data().m_units;
    if (!std::ranges::is_sorted(units, {}, &UnitData::m_ordering))
        std::ranges::stable_sort(units, {}, &UnitData::m_ordering);
    return units;
}

std::vector<std::shared_ptr<UnitData>> Session::AllTroops()
{
    std::vector<std::shared_ptr<UnitData>> troops;
    std::ranges::copy_if(AllUnits(), std::back_inserter(troops), [](const auto& p_unit) { return !p_unit->m_isHero; });
    return troops;
}

const std::vector<std::shared_ptr<Map>>& Session::AllMaps()
{
    return GlobalDataManager::Data().m_maps;
}

std::vector<std::shared_ptr<UnitData>> Session::OrderedHeroes()
{
    std::vector<std::shared_ptr<UnitData>> heroes;
    std::ranges::copy_if(AllUnits(), std::back_inserter(heroes),
                         [](const auto& p_unit) { return p_unit->m_isHero && p_unit->m_availability != UnitData::Availability::No; });
    std::ranges::stable_partition(heroes, [](const auto& p_hero) { return Roster::GetStock(p_hero) != nullptr; });
    return heroes;
}

std::shared_ptr<UnitData> Session::FindUnit(std::string_view p_nameKey)
{
    return GlobalDataManager::Data().FindUnit(p_nameKey);
}

std::shared_ptr<UnitData> Session::FindHero(std::string_view p_nameKey)
{
    const std::shared_ptr<UnitData> unit = FindUnit(p_nameKey);
    return unit && unit->m_isHero && unit->m_availability != UnitData::Availability::No ? unit : nullptr;
}

std::shared_ptr<UnitData> Session::FindTroop(std::string_view p_nameKey)
{
    const std::shared_ptr<UnitData> unit = FindUnit(p_nameKey);
    return unit && !unit->m_isHero ? unit : nullptr;
}

std::shared_ptr<Map> Session::FindMap(std::string_view p_nameKey)
{
    return GlobalDataManager::Data().FindMap(p_nameKey);
}

std::shared_ptr<DebugData> Session::Debug()
{
    const std::shared_ptr<DebugData> debug = Assets::Load<DebugData>("DebugData");
    return debug ? debug : std::make_shared<DebugData>();
}

// --- Asking the server again ---

namespace
{
void Send(std::initializer_list<const char*> p_requests, bool p_send = true)
{
    for (const char* const request : p_requests)
        RequestManager::BatchEvent(request);
    if (p_send)
        RequestManager::BatchSend();
}

/// No league business before the end of the tutorial or during a battle.
bool CanAskForLeague()
{
    return Session::UserCurrent()->TutoState() == TutorialState::Done &&
           HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive);
}
} // namespace

void Session::RefreshGuild(const std::string& p_guildId, const RequestHandler& p_delegate, bool p_batchOnly)
{
    RequestManager::BatchEvent("team_get", Value::Of({{"team_id", p_guildId}}), p_delegate);
    if (!p_batchOnly)
        RequestManager::BatchSend();
}

void Session::RefreshLeague(const RequestHandler& p_delegate)
{
    if (!CanAskForLeague())
        return;
    RequestManager::BatchEvent("league_status", {}, p_delegate);
    Send({"world_ranking_status", "user_money_get"});
}

void Session::SyncLeague(const RequestHandler& p_delegate, bool p_send)
{
    if (!CanAskForLeague())
        return;
    Send({"league_status", "world_ranking_status", "user_money_get"}, false);
    RequestManager::BatchEvent("league_get", {}, p_delegate);
    if (p_send)
        RequestManager::BatchSend();
}

void Session::RefreshReport(const std::shared_ptr<Map>& p_map, bool p_send)
{
    const auto& fetched = UserCurrent()->m_replayFlags;
    if (p_map && std::ranges::find(fetched, p_map) != fetched.end())
        return;
    if (p_map)
        RequestManager::BatchEvent("replays_outpost_get", Value::Of({{"outpost_name_key", p_map->m_nameKey}}));
    else
        RequestManager::BatchEvent("replays_status");
    if (p_send)
        RequestManager::BatchSend();
}

void Session::RefreshBank()
{
    Send({"user_money_get"});
}

void Session::SyncLastReport()
{
    Send({"replays_get", "event_log_get", "user_money_get"});
}

void Session::SyncWorldmap()
{
    if (UserCurrent()->TutoState() == TutorialState::Done)
        Send({"world_map_refresh", "world_map_get", "mission_status"});
}

void Session::EditName(const RequestHandler& p_delegate, const std::string& p_name)
{
    RequestManager::BatchEvent("user_update", Value::Of({{"nick", p_name}}), p_delegate);
    Send({"league_get"});
}
