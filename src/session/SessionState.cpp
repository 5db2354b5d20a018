/*
 * Answers where the player is, which army and opponent count, and what the catalogues contain, and
 * keeps the session's lists in order. Many answers follow from m_state in _now, so a change of
 * mode also changes the map or army that callers get. News and replays are sorted newest first on
 * insertion, and the unread count relies on that. The catalogues come from
 * GlobalDataManager::Data, so until a manager with its asset has woken they show the default
 * settings.
 */
#include "session/SessionState.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/Mine.h"
#include "core/event/NotificationSystem.h"
#include "engine/content/Assets.h"
#include "events/SessionEvents.h"
#include "plan/EventLog.h"
#include "plan/replay/Replay.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
#include "session/User.h"
#include "session/debug/DebugData.h"
#include "social/Guild.h"
#include "world/CampaignStage.h"
#include "world/IBattle.h"
#include "world/Map.h"
#include "world/NewObject.h"
#include "world/PVEStageData.h"

#include <algorithm>

// --- Where the player is ---

EnvironmentType Session::Environment()
{
    // The argument of value_or is evaluated in any case, so this asks for the global settings even
    // when an environment is set.
    return _now.m_environment.value_or(GlobalDataManager::Data().m_defaultEnvironmentType);
}

void Session::SetEnvironment(EnvironmentType p_environment)
{
    _now.m_environment = p_environment;
}

std::shared_ptr<Map> Session::MapCurrent()
{
    // LoadUserCamp doesn't change m_map, which still holds the last map opened, so the camp's map
    // comes from the assets.
    return _now.m_state == UserState::EditingActive ? Assets::Load<Map>("Map/MapCamp") : _now.m_map;
}

bool Session::LevelLoading()
{
    // The flag covers a map change from the call until its scenes are loaded; the camera covers
    // fades that don't set it, such as the camp's.
    return _now.m_levelLoading || CameraFade::Loading();
}

bool Session::IsFreeInCamp()
{
    return State() == UserState::EditingActive && !LevelLoading() && !PopupSystem::DisplayingPopup();
}

std::shared_ptr<Army> Session::UserArmy()
{
    switch (_now.m_state)
    {
    case UserState::EditingPassive:
        return _now.m_planEdited;
    case UserState::PlayingPassive:
        // In a defence the player's army is the selected plan for this map, looked up each time
        // rather than taken from m_planEdited.
        return _now.m_map ? User::GetPlan(_now.m_map->m_nameKey, UserCurrent()->IndexPlanSelected()) : nullptr;
    case UserState::WatchingReplay:
        return _now.m_replayCurrent ? _now.m_replayCurrent->m_userPassiveArmy : nullptr;
    case UserState::EditingActive:
    case UserState::PlayingActive:
        return UserCurrent()->ActiveArmy();
    default:
        return nullptr;
    }
}

namespace
{
/// Takes the pointers by value, because the caller may pass a reference to one that this replaces.
void SetArmies(std::shared_ptr<Army> p_plan, std::shared_ptr<Army> p_opponent, std::shared_ptr<Replay> p_replay)
{
    Session::_now.m_planEdited = std::move(p_plan);
    Session::_now.m_opponentArmyCurrent = std::move(p_opponent);
    Session::_now.m_replayCurrent = std::move(p_replay);
}
} // namespace

void Session::SetOpponent(const std::shared_ptr<Army>& p_army)
{
    SetArmies(nullptr, p_army, nullptr);
}

void Session::SetPassiveArmyCurrentlyEdited(const std::shared_ptr<Army>& p_army)
{
    SetArmies(p_army, nullptr, nullptr);
}

void Session::SetReplayCurrent(const std::shared_ptr<Replay>& p_replay)
{
    SetArmies(nullptr, nullptr, p_replay);
}

// --- The player and the battle ---

const std::shared_ptr<User>& Session::UserCurrent()
{
    // The reference is to the field itself, so it follows a reboot to the next user. Copy the
    // pointer to hold on to the same one.
    if (!_now.m_userCurrent)
        _now.m_userCurrent = std::make_shared<User>();
    return _now.m_userCurrent;
}

std::shared_ptr<PVEStageData> Session::PVEStageDataCurrent()
{
    return _now.m_battleCurrent ? _now.m_battleCurrent->ScriptedOpponent() : nullptr;
}

bool Session::BattleIsPVP()
{
    // These modes count whatever the current battle is, and even without one. A defence against a
    // scripted stage is therefore included.
    if (_now.m_practice || _now.m_replayCurrent || _now.m_state == UserState::PlayingPassive)
        return true;
    if (!_now.m_battleCurrent)
        return false;
    const BattleType type = _now.m_battleCurrent->GetBattleType();
    // RaidPVE is included on purpose of display: its opponent appears as a player too.
    return type == BattleType::RaidPVP || type == BattleType::ConquestPVP || type == BattleType::RaidPVE;
}

// --- The campaign and the guild ---

void Session::SetCampaignCurrent(const std::shared_ptr<CampaignStage>& p_stage)
{
    _now.m_campaignCurrent = p_stage;
    // Null has two meanings: before the first call no stage is known and this flag is false; after
    // a call with null, the campaign is won.
    _now.m_campaignWon = !p_stage;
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

    // Collects, in campaign order, everything that unlocks this building. A stage's position in
    // the list is the number of the building it unlocks. If the first mine is of this kind and
    // stages A and B unlock more, the list is {null, A, B}, and B asks for number 2.
    std::vector<std::shared_ptr<CampaignStage>> unlockers;
    const auto& mines = UserCurrent()->m_mines;
    const auto firstMine = std::ranges::find(mines, CurrencyType::Freemium1, &Mine::m_type);
    if (firstMine != mines.end() && (*firstMine)->GetNameKey() == building)
        unlockers.push_back(nullptr); // the mine that every player starts with
    for (const std::shared_ptr<CampaignStage>& stage : GlobalDataManager::Data().m_campaign)
        if (const std::shared_ptr<PVEStageData> opponent = stage->Data(); opponent && opponent->m_unlockBuilding == building)
            unlockers.push_back(stage);
    // With a single unlocker there is no series of equal buildings to number, so the answer is
    // false even if the building is unlocked.
    if (unlockers.size() < 2)
        return false;
    const auto place = std::ranges::find(unlockers, p_stage) - unlockers.begin();
    return User::BuildingIsUnlocked(building, static_cast<int>(place));
}

// --- News and reports ---

void Session::AddNew(const std::shared_ptr<NewObject>& p_new)
{
    _now.m_news.push_back(p_new);
    // Items with equal times keep the order in which they arrived. UpdateUnreadNews needs the list
    // sorted like this.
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
    // With the newest first, the position of the first item already read equals the number of
    // unread ones. For times 50, 40 and 30 and a last reading at 40, it is 1. If none has been
    // read, the end of the list counts them all.
    const auto firstRead = std::ranges::find_if(_now.m_news, [&](const auto& p_each) { return p_each->PublishedTime() <= lastRead; });
    _now.m_unreadNews = static_cast<int>(firstRead - _now.m_news.begin());
    NotificationSystem::Publish(NewsUpdatedEvent());
}

void Session::AddReplay(const std::shared_ptr<Replay>& p_replay)
{
    // The outpost's list is created on its first replay. Each list is checked for itself, since
    // ClearReplays empties just the general one.
    for (ReplayList* const list : {&_now.m_replaysOutpost[p_replay->m_map], &_now.m_replays})
    {
        // For a known id the stored replay stays and the new object is dropped.
        if (std::ranges::find(*list, p_replay->m_id, &Replay::m_id) == list->end())
            list->push_back(p_replay);
        std::ranges::stable_sort(*list, std::greater(), &Replay::m_date);
    }
}

// --- The catalogues ---

const std::vector<std::shared_ptr<UnitData>>& Session::AllUnits()
{
    auto& units = GlobalDataManager::Data().m_units;
    // Sorts the settings' own list in place, so later calls only check it. AllTroops and
    // OrderedHeroes inherit this order.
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
    // Moves owned heroes to the front and keeps the catalogue order within both groups: of A, B, C
    // and D with B and D owned, the result is B, D, A, C.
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
    // The fallback lives as long as the program, so callers needn't check for null. The asset is
    // asked for on each call and wins as soon as it can be loaded.
    static const auto none = std::make_shared<DebugData>();
    const std::shared_ptr<DebugData> debug = Assets::Load<DebugData>("DebugData");
    return debug ? debug : none;
}
