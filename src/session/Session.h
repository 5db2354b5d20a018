#pragma once
// Where the player is, and what the server last told: the hub that every subsystem reads. Nothing else changes the client's
// mode or loads the scenes of the game's flow. Main thread only.
//
// The scene operations return at once; the scenes change behind the screen fade. A mode that is set with a map holds while
// the old scene is still on the screen; the camp's begins with the black screen.
#include "economy/Price.h"
#include "net/ParseManager.h"
#include "presentation/EnvironmentType.h"
#include "session/SessionEvents.h"
#include "session/User.h"
#include "session/UserState.h"

#include <map>
#include <memory>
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

class Session
{
public:
    using ReplayList = std::vector<std::shared_ptr<Replay>>;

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
    /// Loads what the screens would wait for. Once, at the start.
    static void PreloadData();

    // --- Where the player is ---
    static UserState State() { return _state; }
    static void SetState(UserState p_state) { _state = p_state; } ///< for tests; the game changes scenes
    static EnvironmentType Environment();                         ///< of the next scene's props
    static void SetEnvironment(EnvironmentType p_environment);
    static std::shared_ptr<Map> MapCurrent();
    static bool LevelLoading();
    static bool Practice() { return _practice; }
    static void SetPractice(bool p_practice) { _practice = p_practice; }
    static bool Challenge() { return _challenge; }
    static void SetChallenge(bool p_challenge) { _challenge = p_challenge; }
    static const std::shared_ptr<Map>& MapBeforeReplay() { return _mapBeforeReplay; }
    static void SetMapBeforeReplay(const std::shared_ptr<Map>& p_map) { _mapBeforeReplay = p_map; }
    static bool WorldmapBeforeReplay() { return _worldmapBeforeReplay; }
    static void SetWorldmapBeforeReplay(bool p_displayed) { _worldmapBeforeReplay = p_displayed; }
    static bool PVEEdition() { return _pveEdition; }
    static std::shared_ptr<PVEStageData> PVEEditionStage() { return nullptr; }

    // --- The armies of the scene ---
    static std::shared_ptr<Army> UserArmy(); ///< the player's in the current mode
    static const std::shared_ptr<Army>& PlanEdited() { return _planEdited; }
    static void SetPlanEdited(const std::shared_ptr<Army>& p_army) { _planEdited = p_army; }
    static const std::shared_ptr<Army>& OpponentArmyCurrent() { return _opponentArmyCurrent; }
    static void SetOpponentArmyCurrent(const std::shared_ptr<Army>& p_army) { _opponentArmyCurrent = p_army; }
    static const std::shared_ptr<Replay>& ReplayCurrent() { return _replayCurrent; }
    // These three set one of them and clear the other two.
    static void SetOpponent(const std::shared_ptr<Army>& p_army);
    static void SetPassiveArmyCurrentlyEdited(const std::shared_ptr<Army>& p_army);
    static void SetReplayCurrent(const std::shared_ptr<Replay>& p_replay);

    // --- The player and the battle ---
    /// Never null: a new player before the sign-in.
    static const std::shared_ptr<User>& UserCurrent();
    static const std::shared_ptr<IBattle>& BattleCurrent() { return _battleCurrent; }
    static void SetBattleCurrent(const std::shared_ptr<IBattle>& p_battle) { _battleCurrent = p_battle; }
    /// The server's id of the battle in progress; empty for none. The next sign-in tells it once.
    static const std::string& GameId() { return _gameId; }
    static void SetGameId(const std::string& p_id) { _gameId = p_id; }
    static const std::shared_ptr<::ReplayUploadInfo>& ReplayUploadInfo() { return _replayUploadInfo; }
    static void SetReplayUploadInfo(const std::shared_ptr<::ReplayUploadInfo>& p_info) { _replayUploadInfo = p_info; }
    static std::shared_ptr<PVEStageData> PVEStageDataCurrent();
    /// Whether the opponent is shown as another player.
    static bool BattleIsPVP();
    static inline std::shared_ptr<Replay> m_recordCurrent; ///< the recorder of the running attack
    static inline bool m_newConquest = false;

    // --- The campaign, the league, the mission ---
    static const std::shared_ptr<CampaignStage>& CampaignCurrent() { return _campaignCurrent; }
    static void SetCampaignCurrent(const std::shared_ptr<CampaignStage>& p_stage);
    static const Price& CampaignBattleTax() { return _campaignBattleTax; }
    static void SetCampaignBattleTax(const Price& p_tax) { _campaignBattleTax = p_tax; }
    static const std::shared_ptr<League>& LeagueCurrent() { return _leagueCurrent; }
    static void SetLeagueCurrent(const std::shared_ptr<League>& p_league) { _leagueCurrent = p_league; }
    static const std::shared_ptr<::LeagueResult>& LeagueResult() { return _leagueResult; } ///< waits to be shown
    static void SetLeagueResult(const std::shared_ptr<::LeagueResult>& p_result) { _leagueResult = p_result; }
    static const std::shared_ptr<::WorldRankingResult>& WorldRankingResult() { return _worldRankingResult; }
    static void SetWorldRankingResult(const std::shared_ptr<::WorldRankingResult>& p_result) { _worldRankingResult = p_result; }
    static const std::shared_ptr<ZerkavonsDailyMission::DailyMission>& MissionCurrent() { return _missionCurrent; }
    static void SetMissionCurrent(const std::shared_ptr<ZerkavonsDailyMission::DailyMission>& p_mission) { _missionCurrent = p_mission; }
    static bool IsGuildChatAvailable();
    static bool CheckBuildingUnlocked(const std::shared_ptr<CampaignStage>& p_stage);

    // --- News and reports, newest first ---
    static const std::vector<std::shared_ptr<NewObject>>& News() { return _news; }
    static int UnreadNews() { return _unreadNews; }
    static void AddNew(const std::shared_ptr<NewObject>& p_new);
    static void ClearNews();
    static void UpdateUnreadNews();
    static const ReplayList& Replays() { return _replays; } ///< of the player's defences
    static const std::map<std::shared_ptr<Map>, ReplayList>& ReplaysOutpost() { return _replaysOutpost; }
    static void AddReplay(const std::shared_ptr<Replay>& p_replay); ///< one that is known already is not added
    static void ClearReplays() { _replays.clear(); }
    static const std::vector<std::shared_ptr<EventLog>>& EventLogs() { return _eventLogs; } ///< as received
    static void ClearEventLogs() { _eventLogs.clear(); }
    static void AddEventLog(const std::shared_ptr<EventLog>& p_eventLog) { _eventLogs.push_back(p_eventLog); }

    // --- The catalogues of the game ---
    static const std::vector<std::shared_ptr<UnitData>>& AllUnits();
    static std::vector<std::shared_ptr<UnitData>> AllTroops();
    static const std::vector<std::shared_ptr<Map>>& AllMaps();
    static std::vector<std::shared_ptr<UnitData>> OrderedHeroes(); ///< the player's own first
    static std::shared_ptr<UnitData> FindHero(const std::string& p_nameKey);
    static std::shared_ptr<UnitData> FindTroop(const std::string& p_nameKey);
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

    static inline UserState _state = UserState::PlayingActive;
    static inline std::shared_ptr<Map> _map;
    static inline bool _levelLoading = false;
    static inline bool _practice = false;
    static inline bool _challenge = false;
    static inline bool _pveEdition = false;
    static inline std::shared_ptr<Map> _mapBeforeReplay;
    static inline bool _worldmapBeforeReplay = false;

    static inline std::shared_ptr<Army> _planEdited;
    static inline std::shared_ptr<Army> _opponentArmyCurrent;
    static inline std::shared_ptr<Replay> _replayCurrent;

    static inline std::shared_ptr<User> _userCurrent;
    static inline std::shared_ptr<IBattle> _battleCurrent;
    static inline std::string _gameId;
    static inline std::shared_ptr<::ReplayUploadInfo> _replayUploadInfo;

    static inline std::shared_ptr<CampaignStage> _campaignCurrent;
    static inline Price _campaignBattleTax;
    static inline std::shared_ptr<League> _leagueCurrent;
    static inline std::shared_ptr<::LeagueResult> _leagueResult;
    static inline std::shared_ptr<::WorldRankingResult> _worldRankingResult;
    static inline std::shared_ptr<ZerkavonsDailyMission::DailyMission> _missionCurrent;

    static inline std::vector<std::shared_ptr<NewObject>> _news;
    static inline int _unreadNews = 0;
    static inline ReplayList _replays;
    static inline std::map<std::shared_ptr<Map>, ReplayList> _replaysOutpost;
    static inline std::vector<std::shared_ptr<EventLog>> _eventLogs;
};
