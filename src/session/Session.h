#pragma once
// Where the player is, and what the server last told: the hub that every subsystem reads. Nothing else changes the client's
// mode or loads the scenes of the game's flow. Main thread only.
//
// The scene operations return at once; the scenes change behind the screen fade. A mode that is set with a map holds while
// the old scene is still on the screen; the camp's begins with the black screen.
#include "economy/Price.h"
#include "events/SessionEvents.h"
#include "net/ParseManager.h"
#include "presentation/EnvironmentType.h"
#include "session/User.h"
#include "session/UserState.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class CampaignStage;
class DebugData;
class EventLog;
class IBattle;
class League;
class LeagueResult;
class NewObject;
class PVEStageData;
class Replay;
class ReplayUploadInfo;
class WorldRankingResult;
namespace ZerkavonsDailyMission
{
class DailyMission;
}

/// All that the session knows, in one place: it can be forgotten at once.
struct SessionKnowledge
{
    using ReplayList = std::vector<std::shared_ptr<Replay>>;

    UserState m_state = UserState::PlayingActive;
    std::shared_ptr<Map> m_map;
    std::optional<EnvironmentType> m_environment; ///< none: the game's default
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

class Session
{
public:
    using ReplayList = SessionKnowledge::ReplayList;

    // --- The scenes of the game ---
    static void LoadUserCamp();
    /// Opens the editor on the selected plan of the map, a new one when it has none.
    static void LoadUserOutpost(const std::shared_ptr<Map>& p_map);
    static void LoadUserOutpost(const std::shared_ptr<Army>& p_army);
    static void LoadOutpostMap(const std::shared_ptr<Map>& p_map, const std::shared_ptr<Army>& p_army);
    /// Starts the current battle's scripted stage: an attack, or the preparation of a defence.
    static void LoadOpponentPVE();
    static void LoadOpponentPlan();
    static void StartChallenge();
    static void StartPractice();
    static void StartPVEPassive();
    static void LoadReplay(const std::shared_ptr<Replay>& p_replay, bool p_rewatch);
    static void LoadMapAndUI(const std::shared_ptr<Map>& p_map, const std::string& p_ui);
    /// Forgets the player and goes back to the login scene: the way out of every fault.
    static void Reboot(bool p_cleanToken, bool p_cleanCredentials, bool p_clearDiffBattles);
    /// Forgets the battle's objects.
    static void Reset();
    /// Everything that the game knows, here and behind the session, as at the start of the program: for tests.
    static void ForgetAll();
    /// Loads what the screens would wait for. Once, at the start.
    static void PreloadData();

    // --- Where the player is ---
    static UserState State() { return _now.m_state; }
    static void SetState(UserState p_state) { _now.m_state = p_state; } ///< for tests; the game changes scenes
    static EnvironmentType Environment();                               ///< of the next scene's props
    static void SetEnvironment(EnvironmentType p_environment);
    static std::shared_ptr<Map> MapCurrent();
    static bool LevelLoading();
    static bool Practice() { return _now.m_practice; }
    static void SetPractice(bool p_practice) { _now.m_practice = p_practice; }
    static bool Challenge() { return _now.m_challenge; }
    static void SetChallenge(bool p_challenge) { _now.m_challenge = p_challenge; }
    static const std::shared_ptr<Map>& MapBeforeReplay() { return _now.m_mapBeforeReplay; }
    static void SetMapBeforeReplay(const std::shared_ptr<Map>& p_map) { _now.m_mapBeforeReplay = p_map; }
    static bool WorldmapBeforeReplay() { return _now.m_worldmapBeforeReplay; }
    static void SetWorldmapBeforeReplay(bool p_displayed) { _now.m_worldmapBeforeReplay = p_displayed; }
    static bool PVEEdition() { return _now.m_pveEdition; }
    static std::shared_ptr<PVEStageData> PVEEditionStage() { return nullptr; }

    // --- The armies of the scene ---
    static std::shared_ptr<Army> UserArmy(); ///< the player's in the current mode
    static const std::shared_ptr<Army>& PlanEdited() { return _now.m_planEdited; }
    static void SetPlanEdited(const std::shared_ptr<Army>& p_army) { _now.m_planEdited = p_army; }
    static const std::shared_ptr<Army>& OpponentArmyCurrent() { return _now.m_opponentArmyCurrent; }
    static void SetOpponentArmyCurrent(const std::shared_ptr<Army>& p_army) { _now.m_opponentArmyCurrent = p_army; }
    static const std::shared_ptr<Replay>& ReplayCurrent() { return _now.m_replayCurrent; }
    // These three set one of them and clear the other two.
    static void SetOpponent(const std::shared_ptr<Army>& p_army);
    static void SetPassiveArmyCurrentlyEdited(const std::shared_ptr<Army>& p_army);
    static void SetReplayCurrent(const std::shared_ptr<Replay>& p_replay);

    // --- The player and the battle ---
    /// Never null: a new player before the sign-in.
    static const std::shared_ptr<User>& UserCurrent();
    static const std::shared_ptr<IBattle>& BattleCurrent() { return _now.m_battleCurrent; }
    static void SetBattleCurrent(const std::shared_ptr<IBattle>& p_battle) { _now.m_battleCurrent = p_battle; }
    /// The server's id of the battle in progress; empty for none. The next sign-in tells it once.
    static const std::string& GameId() { return _now.m_gameId; }
    static void SetGameId(const std::string& p_id) { _now.m_gameId = p_id; }
    static const std::shared_ptr<::ReplayUploadInfo>& ReplayUploadInfo() { return _now.m_replayUploadInfo; }
    static void SetReplayUploadInfo(const std::shared_ptr<::ReplayUploadInfo>& p_info) { _now.m_replayUploadInfo = p_info; }
    static std::shared_ptr<PVEStageData> PVEStageDataCurrent();
    /// Whether the opponent is shown as another player.
    static bool BattleIsPVP();
    static inline std::shared_ptr<Replay> m_recordCurrent; ///< the recorder of the running attack
    static inline bool m_newConquest = false;

    // --- The campaign, the league, the mission ---
    static const std::shared_ptr<CampaignStage>& CampaignCurrent() { return _now.m_campaignCurrent; }
    static void SetCampaignCurrent(const std::shared_ptr<CampaignStage>& p_stage);
    static const Price& CampaignBattleTax() { return _now.m_campaignBattleTax; }
    static void SetCampaignBattleTax(const Price& p_tax) { _now.m_campaignBattleTax = p_tax; }
    static const std::shared_ptr<League>& LeagueCurrent() { return _now.m_leagueCurrent; }
    static void SetLeagueCurrent(const std::shared_ptr<League>& p_league) { _now.m_leagueCurrent = p_league; }
    static const std::shared_ptr<::LeagueResult>& LeagueResult() { return _now.m_leagueResult; } ///< waits to be shown
    static void SetLeagueResult(const std::shared_ptr<::LeagueResult>& p_result) { _now.m_leagueResult = p_result; }
    static const std::shared_ptr<::WorldRankingResult>& WorldRankingResult() { return _now.m_worldRankingResult; }
    static void SetWorldRankingResult(const std::shared_ptr<::WorldRankingResult>& p_result) { _now.m_worldRankingResult = p_result; }
    static const std::shared_ptr<ZerkavonsDailyMission::DailyMission>& MissionCurrent() { return _now.m_missionCurrent; }
    static void SetMissionCurrent(const std::shared_ptr<ZerkavonsDailyMission::DailyMission>& p_mission)
    {
        _now.m_missionCurrent = p_mission;
    }
    static bool IsGuildChatAvailable();
    static bool CheckBuildingUnlocked(const std::shared_ptr<CampaignStage>& p_stage);

    // --- News and reports, newest first ---
    static const std::vector<std::shared_ptr<NewObject>>& News() { return _now.m_news; }
    static int UnreadNews() { return _now.m_unreadNews; }
    static void AddNew(const std::shared_ptr<NewObject>& p_new);
    static void ClearNews();
    static void UpdateUnreadNews();
    static const ReplayList& Replays() { return _now.m_replays; } ///< of the player's defences
    static const std::map<std::shared_ptr<Map>, ReplayList>& ReplaysOutpost() { return _now.m_replaysOutpost; }
    static void AddReplay(const std::shared_ptr<Replay>& p_replay); ///< one that is known already is not added
    static void ClearReplays() { _now.m_replays.clear(); }
    static const std::vector<std::shared_ptr<EventLog>>& EventLogs() { return _now.m_eventLogs; } ///< as received
    static void ClearEventLogs() { _now.m_eventLogs.clear(); }
    static void AddEventLog(const std::shared_ptr<EventLog>& p_eventLog) { _now.m_eventLogs.push_back(p_eventLog); }

    // --- The catalogues of the game ---
    static const std::vector<std::shared_ptr<UnitData>>& AllUnits();
    static std::vector<std::shared_ptr<UnitData>> AllTroops();
    static const std::vector<std::shared_ptr<Map>>& AllMaps();
    static std::vector<std::shared_ptr<UnitData>> OrderedHeroes(); ///< the player's own first
    // By name key; null when there is none.
    static std::shared_ptr<UnitData> FindUnit(std::string_view p_nameKey);
    static std::shared_ptr<UnitData> FindHero(std::string_view p_nameKey); ///< one that players can have
    static std::shared_ptr<UnitData> FindTroop(std::string_view p_nameKey);
    static std::shared_ptr<Map> FindMap(std::string_view p_nameKey);
    static std::shared_ptr<DebugData> Debug();

    // --- Asking the server again. Handlers may be empty. ---
    static void RefreshGuild(const std::string& p_guildId, const RequestHandler& p_delegate, bool p_batchOnly);
    static void RefreshLeague(const RequestHandler& p_delegate);
    static void SyncLeague(const RequestHandler& p_delegate, bool p_send);
    static void RefreshReport(const std::shared_ptr<Map>& p_map, bool p_send);
    static void RefreshBank();
    static void SyncLastReport();
    static void SyncWorldmap();
    static void EditName(const RequestHandler& p_delegate, const std::string& p_name);

private:
    static void SetArmies(std::shared_ptr<Army> p_plan, std::shared_ptr<Army> p_opponent, std::shared_ptr<Replay> p_replay);
    static void Open(UserState p_state, const char* p_sound, const std::shared_ptr<Map>& p_map, const char* p_ui);

    static inline SessionKnowledge _now;
};
