#pragma once
// The state of the session: the player's scene, armies and battle, the latest data from the server, and the game's catalogues. To change
// scenes or to request data again, include session/Session.h. Main thread only.
#include "economy/Price.h"
#include "presentation/EnvironmentType.h"
#include "session/UserState.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Army;
class CampaignStage;
class DebugData;
class EventLog;
class IBattle;
class League;
class LeagueResult;
class Map;
class NewObject;
class PVEStageData;
class Replay;
class ReplayUploadInfo;
class UnitData;
class User;
class WorldRankingResult;
namespace ZerkavonsDailyMission
{
class DailyMission;
}

/// The session's data in one place, so that it can be reset at once.
struct SessionKnowledge
{
    using ReplayList = std::vector<std::shared_ptr<Replay>>;

    UserState m_state = UserState::PlayingActive;
    std::shared_ptr<Map> m_map;
    std::optional<EnvironmentType> m_environment; ///< none for the game's default
    bool m_levelLoading = false;
    bool m_practice = false;
    bool m_challenge = false;
    bool m_pveEdition = false;
    std::shared_ptr<Map> m_mapBeforeReplay;
    bool m_worldmapBeforeReplay = false;

    std::shared_ptr<Army> m_planEdited;
    std::shared_ptr<Army> m_opponentArmyCurrent;
    std::shared_ptr<Replay> m_replayCurrent;

    std::shared_ptr<User> m_userCurrent;
    std::shared_ptr<IBattle> m_battleCurrent;
    std::string m_gameId;
    std::shared_ptr<ReplayUploadInfo> m_replayUploadInfo;

    std::shared_ptr<CampaignStage> m_campaignCurrent;
    bool m_campaignWon = false;
    Price m_campaignBattleTax;
    std::shared_ptr<League> m_leagueCurrent;
    std::shared_ptr<LeagueResult> m_leagueResult;
    std::shared_ptr<WorldRankingResult> m_worldRankingResult;
    std::shared_ptr<ZerkavonsDailyMission::DailyMission> m_missionCurrent;

    std::vector<std::shared_ptr<NewObject>> m_news;
    int m_unreadNews = 0;
    ReplayList m_replays;
    std::map<std::shared_ptr<Map>, ReplayList> m_replaysOutpost;
    std::vector<std::shared_ptr<EventLog>> m_eventLogs;
};

namespace Session
{
using ReplayList = SessionKnowledge::ReplayList;

/// For the session's own sources; other code uses the functions below.
inline SessionKnowledge _now;

// clang-format off
// --- Where the player is ---
inline UserState State() { return _now.m_state; }
inline void SetState(UserState p_state) { _now.m_state = p_state; } ///< for tests; in the game, scene changes set it
EnvironmentType Environment(); ///< the look of the scene's props
void SetEnvironment(EnvironmentType p_environment);
std::shared_ptr<Map> MapCurrent();
bool LevelLoading();
/// Whether the player is in the camp, with no loading or popup over it. The world map may be open.
bool IsFreeInCamp();
inline bool Practice() { return _now.m_practice; }
inline void SetPractice(bool p_practice) { _now.m_practice = p_practice; }
inline bool Challenge() { return _now.m_challenge; }
inline void SetChallenge(bool p_challenge) { _now.m_challenge = p_challenge; }
inline const std::shared_ptr<Map>& MapBeforeReplay() { return _now.m_mapBeforeReplay; }
inline bool WorldmapBeforeReplay() { return _now.m_worldmapBeforeReplay; }
inline void SetWorldmapBeforeReplay(bool p_displayed) { _now.m_worldmapBeforeReplay = p_displayed; }
inline bool PVEEdition() { return _now.m_pveEdition; }
inline std::shared_ptr<PVEStageData> PVEEditionStage() { return nullptr; }

// --- The armies of the scene ---
std::shared_ptr<Army> UserArmy(); ///< the player's army in the current mode; in a replay, the defender's
inline const std::shared_ptr<Army>& PlanEdited() { return _now.m_planEdited; }
inline void SetPlanEdited(const std::shared_ptr<Army>& p_army) { _now.m_planEdited = p_army; }
inline const std::shared_ptr<Army>& OpponentArmyCurrent() { return _now.m_opponentArmyCurrent; }
inline void SetOpponentArmyCurrent(const std::shared_ptr<Army>& p_army) { _now.m_opponentArmyCurrent = p_army; }
inline const std::shared_ptr<Replay>& ReplayCurrent() { return _now.m_replayCurrent; }
// Each sets the opponent, the edited plan or the replay, and clears the other two.
void SetOpponent(const std::shared_ptr<Army>& p_army);
void SetPassiveArmyCurrentlyEdited(const std::shared_ptr<Army>& p_army);
void SetReplayCurrent(const std::shared_ptr<Replay>& p_replay);

// --- The player and the battle ---
/// Never null: a new player before the sign-in.
const std::shared_ptr<User>& UserCurrent();
inline const std::shared_ptr<IBattle>& BattleCurrent() { return _now.m_battleCurrent; }
inline void SetBattleCurrent(const std::shared_ptr<IBattle>& p_battle) { _now.m_battleCurrent = p_battle; }
/// The server's id of the battle in progress, or empty. The next sign-in sends it once.
inline const std::string& GameId() { return _now.m_gameId; }
inline void SetGameId(const std::string& p_id) { _now.m_gameId = p_id; }
inline const std::shared_ptr<::ReplayUploadInfo>& ReplayUploadInfo() { return _now.m_replayUploadInfo; }
inline void SetReplayUploadInfo(const std::shared_ptr<::ReplayUploadInfo>& p_info) { _now.m_replayUploadInfo = p_info; }
std::shared_ptr<PVEStageData> PVEStageDataCurrent();
/// Whether the opponent is shown as another player.
bool BattleIsPVP();
inline std::shared_ptr<Replay> m_recordCurrent; ///< the attack's recording; null before it starts and in practice
inline bool m_newConquest = false;
inline bool m_startsOverInCamp = false; ///< a restart was due while the player conquered an outpost; it waits until he has seen its plan

// --- The campaign, the league, the mission ---
/// The next stage to win. Null before the sign-in, and once all are won.
inline const std::shared_ptr<CampaignStage>& CampaignCurrent() { return _now.m_campaignCurrent; }
inline bool CampaignWon() { return _now.m_campaignWon; }
void SetCampaignCurrent(const std::shared_ptr<CampaignStage>& p_stage); ///< null once all stages are won
inline const Price& CampaignBattleTax() { return _now.m_campaignBattleTax; }
inline void SetCampaignBattleTax(const Price& p_tax) { _now.m_campaignBattleTax = p_tax; }
inline const std::shared_ptr<League>& LeagueCurrent() { return _now.m_leagueCurrent; }
inline void SetLeagueCurrent(const std::shared_ptr<League>& p_league) { _now.m_leagueCurrent = p_league; }
inline const std::shared_ptr<::LeagueResult>& LeagueResult() { return _now.m_leagueResult; } ///< not shown yet
inline void SetLeagueResult(const std::shared_ptr<::LeagueResult>& p_result) { _now.m_leagueResult = p_result; }
inline const std::shared_ptr<::WorldRankingResult>& WorldRankingResult() { return _now.m_worldRankingResult; }
inline void SetWorldRankingResult(const std::shared_ptr<::WorldRankingResult>& p_result) { _now.m_worldRankingResult = p_result; }
inline const std::shared_ptr<ZerkavonsDailyMission::DailyMission>& MissionCurrent() { return _now.m_missionCurrent; }
inline void SetMissionCurrent(const std::shared_ptr<ZerkavonsDailyMission::DailyMission>& p_mission)
{
    _now.m_missionCurrent = p_mission;
}
bool IsGuildChatAvailable();
bool CheckBuildingUnlocked(const std::shared_ptr<CampaignStage>& p_stage);

// --- News and reports, newest first ---
inline const std::vector<std::shared_ptr<NewObject>>& News() { return _now.m_news; }
inline int UnreadNews() { return _now.m_unreadNews; }
void AddNew(const std::shared_ptr<NewObject>& p_new);
void ClearNews();
void UpdateUnreadNews();
inline const ReplayList& Replays() { return _now.m_replays; } ///< replays of the player's defences
inline const std::map<std::shared_ptr<Map>, ReplayList>& ReplaysOutpost() { return _now.m_replaysOutpost; }
void AddReplay(const std::shared_ptr<Replay>& p_replay); ///< keeps each replay only once
inline void ClearReplays() { _now.m_replays.clear(); }
inline const std::vector<std::shared_ptr<EventLog>>& EventLogs() { return _now.m_eventLogs; } ///< in the order received
inline void ClearEventLogs() { _now.m_eventLogs.clear(); }
inline void AddEventLog(const std::shared_ptr<EventLog>& p_eventLog) { _now.m_eventLogs.push_back(p_eventLog); }

// --- The catalogues of the game ---
const std::vector<std::shared_ptr<UnitData>>& AllUnits();
std::vector<std::shared_ptr<UnitData>> AllTroops();
const std::vector<std::shared_ptr<Map>>& AllMaps();
std::vector<std::shared_ptr<UnitData>> OrderedHeroes(); ///< heroes in the player's roster come first
// By name key; null when there is none.
std::shared_ptr<UnitData> FindUnit(std::string_view p_nameKey);
std::shared_ptr<UnitData> FindHero(std::string_view p_nameKey); ///< null also for a hero that players can't have
std::shared_ptr<UnitData> FindTroop(std::string_view p_nameKey);
std::shared_ptr<Map> FindMap(std::string_view p_nameKey);
std::shared_ptr<DebugData> Debug();
// clang-format on
} // namespace Session
