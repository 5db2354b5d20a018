/*
 * Moves the client between camp, plan editor, battle and replay, and batches requests that renew
 * data from the server. A scene change checks its input, clears the old battle with Reset, sets
 * the armies and the mode in _now, and for maps ends in LoadMapAndUI, which loads a map scene and
 * a UI scene behind the fade. Reboot and ForgetAll share ForgetPlayer, which replaces the whole
 * session state. The request functions queue events with BatchEvent; nothing leaves before
 * BatchSend, so callers can join several of them in one batch.
 */
#include "session/Session.h"

#include "army/Army.h"
#include "army/FillSquadSystem.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/editor/EditSquadSystem.h"
#include "army/stat/UnitsBundleManager.h"
#include "base/TimerBuildingSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/look/SpriteCollection.h"
#include "core/pool/ObjectPoolManager.h"
#include "core/pool/PoolSystem.h"
#include "engine/content/Assets.h"
#include "net/AuthenticationSystem.h"
#include "net/RequestManager.h"
#include "plan/replay/Replay.h"
#include "presentation/camera/CameraFade.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SharedContext.h"
#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "session/Tutorial.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/GuildApplyListContainer.h"
#include "start/AutoLogout.h"
#include "world/Map.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/WorldmapCampaign.h"
#include "world/mission/DailyMissionStatusDisplay.h"

#include <algorithm>
#include <utility>

using Quorvel::RequestManager;

namespace
{
constexpr float kFade = 0.2f;

/// Opens a scene on a map, in the map's own environment.
void OpenMap(UserState p_state, const char* p_sound, const std::shared_ptr<Map>& p_map, const char* p_ui)
{
    // Needs a map that isn't null, since its environment and scene name are read here and in
    // LoadMapAndUI.
    Session::_now.m_state = p_state;
    AudioGlobalEmitter::PostEvent(p_sound);
    Session::_now.m_environment = p_map->m_defaultEnvironment;
    Session::LoadMapAndUI(p_map, p_ui);
}
} // namespace

// --- The camp and the plans ---

void Session::LoadUserCamp()
{
    // The camp is where a restart that was put off takes place, so this check comes before any
    // change to the state.
    if (m_startsOverInCamp)
        return AutoLogout::SaveAndReboot();
    _now.m_pveEdition = false;
    _now.m_challenge = false;
    // The camp scene is already loaded, so closing the world map is enough. Units and armies stay
    // as they are.
    if (_now.m_state == UserState::EditingActive)
    {
        OpenWorldmap::DisplayWorldMap(false);
        return;
    }
    _now.m_environment = EnvironmentType::Forest;
    ScreenView::Log("Island");
    CameraFade::StartFadeInOut(
        []
        {
            // LoadMapAndUI sets this flag, and its own callback clears it. If that callback is
            // dropped, LevelLoading would stay true in the camp and IsFreeInCamp false.
            _now.m_levelLoading = false; // this fade may have replaced that of another scene
            // Runs in the callback rather than before the fade, so the old scene keeps its units
            // until the screen is black.
            Reset();
            SetOpponent(nullptr); // clears the plan and the replay, too
            _now.m_state = UserState::EditingActive;
            PoolSystem::Clear();
            EditSquadSystem::PreloadPrefab();
            AudioGlobalEmitter::PostEvent("Screen_Camp");
            World::Current().LoadScene("CampScene");
        },
        true, kFade, kFade);
    AudioGlobalEmitter::SetMusic("Music_Camp");
}

void Session::LoadUserOutpost(const std::shared_ptr<Map>& p_map)
{
    if (!p_map)
        return;
    ScreenView::Log("Edit Plan");
    if (_now.m_state == UserState::EditingPassive && p_map == _now.m_map)
    {
        OpenWorldmap::DisplayWorldMap(false);
        return;
    }
    // The player can have several plans for one map; IndexPlan tells which of them is selected.
    std::shared_ptr<Army> plan = User::GetPlan(p_map->m_nameKey, UserCurrent()->IndexPlan(p_map));
    if (!plan)
    {
        plan = std::make_shared<Army>(p_map);
        // Gives the new plan to the player as well. Otherwise only m_planEdited would hold it, and
        // the next scene change that clears that field would lose it.
        User::AddPlan(plan);
    }
    LoadUserOutpost(plan);
}

void Session::LoadUserOutpost(const std::shared_ptr<Army>& p_army)
{
    ScreenView::Log("Edit Plan");
    // Without a map there is no scene to open, so the player goes to the login scene. Unlike
    // Reboot, this keeps the session's data.
    if (p_army && p_army->m_map)
        LoadOutpostMap(p_army->m_map, p_army);
    else
        CameraFade::StartFadeInOut([] { World::Current().LoadScene("LoginScene"); }, false, kFade);
}

void Session::LoadOutpostMap(const std::shared_ptr<Map>& p_map, const std::shared_ptr<Army>& p_army)
{
    _now.m_practice = _now.m_challenge = false;
    Reset();
    // Also clears the opponent and the replay. A replay left here would make BattleIsPVP return
    // true in later battles.
    SetPassiveArmyCurrentlyEdited(p_army);
    EditSquadSystem::PreloadPrefab();
    OpenMap(UserState::EditingPassive, "Screen_Plan", p_map, "OutpostScene");
    AudioGlobalEmitter::SetMusic("Music_Camp");
}

// --- Battles ---

void Session::LoadOpponentPVE()
{
    _now.m_practice = _now.m_challenge = false;
    const std::shared_ptr<PVEStageData> stage = PVEStageDataCurrent();
    if (!stage)
        return;
    // In a defence stage the scripted army attacks, so it is loaded for the active team; otherwise
    // it defends as the passive one.
    stage->Load(stage->m_PVEPassive ? TeamPlayer::Active : TeamPlayer::Passive);
    if (!stage->m_PVEPassive)
    {
        // Must come before LoadOpponentPlan, which takes the army and its map from
        // m_opponentArmyCurrent and does nothing without them.
        SetOpponent(stage->m_army);
        LoadOpponentPlan();
    }
    else if (stage->m_army && stage->m_army->m_map)
    {
        // The player prepares the defence first; StartPVEPassive begins the attack.
        Reset();
        // The player starts with an empty plan on the stage's map. This clears the opponent, so
        // StartPVEPassive takes the army from the stage again.
        SetPassiveArmyCurrentlyEdited(std::make_shared<Army>(stage->m_army->m_map));
        OpenMap(UserState::EditingPassive, "Screen_Plan", stage->m_army->m_map, "OutpostScene");
    }
}

void Session::LoadOpponentPlan()
{
    _now.m_practice = _now.m_challenge = false;
    // The opponent has to be set by the caller. Without one the scene stays, though practice and
    // challenge are already switched off.
    if (!_now.m_opponentArmyCurrent || !_now.m_opponentArmyCurrent->m_map)
        return;
    Reset();
    // Not OpenMap, which would replace the environment chosen for the battle's target by the map's own.
    _now.m_state = UserState::PlayingActive;
    AudioGlobalEmitter::PostEvent("Screen_Battle");
    LoadMapAndUI(_now.m_opponentArmyCurrent->m_map, "BattleScene");
}

void Session::StartChallenge()
{
    if (!_now.m_opponentArmyCurrent || !_now.m_opponentArmyCurrent->m_map)
        return;
    constexpr int kChallengeLevel = 10;
    // Read before the scene changes, so that the new scene can still learn whether the world map
    // was open.
    OpenWorldmap::SetShouldDisplayWorldMap(OpenWorldmap::WorldmapDisplayed());
    Reset();
    // Both sides fight at the same level, here 10, whatever levels they had before.
    _now.m_opponentArmyCurrent->SetLevel(kChallengeLevel);
    UnitsBundleManager::SetUserArmyLevel(kChallengeLevel);
    _now.m_challenge = true;
    _now.m_practice = false;
    // From here UserArmy returns the player's active army instead of the edited plan, so
    // FillActiveArmy already runs in battle mode. OpenMap sets the same state again.
    _now.m_state = UserState::PlayingActive;
    FillSquadSystem::FillActiveArmy();
    OpenMap(UserState::PlayingActive, "Screen_Battle", _now.m_opponentArmyCurrent->m_map, "BattleScene");
}

void Session::StartPractice()
{
    // The player fights a copy of the plan, put on the passive team, so the battle doesn't use the
    // edited army itself as the opponent.
    const std::shared_ptr<Army> opponent = _now.m_planEdited ? Army::CopyArmy(_now.m_planEdited, TeamPlayer::Passive) : nullptr;
    if (!opponent || !opponent->m_map)
        return;
    opponent->m_levels = _now.m_planEdited->m_levels;
    opponent->m_modifiers = _now.m_planEdited->m_modifiers;
    Reset();
    _now.m_practice = true;
    _now.m_challenge = false;
    FillSquadSystem::FillActiveArmy();
    // Set directly, because SetOpponent would clear m_planEdited, and the plan has to outlast the
    // practice.
    _now.m_opponentArmyCurrent = opponent;
    OpenMap(UserState::PlayingActive, "Screen_Battle", opponent->m_map, "BattleScene");
}

void Session::StartPVEPassive()
{
    _now.m_practice = _now.m_challenge = false;
    const std::shared_ptr<PVEStageData> stage = PVEStageDataCurrent();
    // Second half of a defence stage, after LoadOpponentPVE has opened the editor. It stops here
    // for attack stages, which LoadOpponentPVE starts by itself.
    if (!stage || !stage->m_PVEPassive || !stage->m_army || !stage->m_army->m_map)
        return;
    int index = 0;
    for (const std::shared_ptr<Squad>& squad : stage->m_army->m_squads)
    {
        squad->m_team = TeamPlayer::Active;
        // Numbers the attacking squads from 0 in list order: three squads get 0, 1 and 2.
        squad->m_index = index++;
    }
    // Keeps m_planEdited, as SetOpponent would not.
    _now.m_opponentArmyCurrent = stage->m_army;
    Reset();
    OpenMap(UserState::PlayingPassive, "Screen_Battle", stage->m_army->m_map, "BattleScene");
}

void Session::LoadReplay(const std::shared_ptr<Replay>& p_replay, bool p_rewatch)
{
    if (!p_replay || !p_replay->m_map)
        return;
    if (!p_rewatch)
    {
        // Both values must be read before OpenMap, because MapCurrent depends on the mode and the
        // map that it replaces. When watching again, the current map is already the replay's, so
        // the place stored at the first viewing is kept.
        _now.m_mapBeforeReplay = MapCurrent();
        _now.m_worldmapBeforeReplay = OpenWorldmap::WorldmapDisplayed();
    }
    _now.m_practice = _now.m_challenge = false;
    // Rewinds the replay itself; the next call clears the units and commands of the scene.
    p_replay->Reset();
    Reset();
    SetReplayCurrent(p_replay);
    OpenMap(UserState::WatchingReplay, "Screen_Battle", _now.m_replayCurrent->m_map, "ReplayScene");
}

// --- Scene changes ---

void Session::LoadMapAndUI(const std::shared_ptr<Map>& p_map, const std::string& p_ui)
{
    // Set during the call, so that LevelLoading is true from now until the callback has loaded
    // both scenes.
    _now.m_levelLoading = true;
    // Stores the new map and compares it with the old one in a single step. Going from map A to
    // map B gives true, starting again on A gives false, and the first map after a start counts as
    // new.
    const bool isNewMap = p_map != std::exchange(_now.m_map, p_map);
    CameraFade::StartFadeInOut(
        [scene = p_map->m_nameKey, p_ui]
        {
            World::Current().LoadScene(scene);
            // The UI is added to the map's scene, so the map has to be loaded first.
            World::Current().LoadScene(p_ui, LoadMode::Additive);
            _now.m_levelLoading = false;
        },
        isNewMap, kFade);
}

void Session::Reset()
{
    // Leaves _now alone: the mode, the map, the armies and the flags are for the caller to set.
    // That lets StartChallenge and StartPVEPassive call it with their opponent already in place.
    EditSquadSystem::RemoveIncompleteSquad();
    SquadGroup::ClearAll();
    Unit::EndAll();
    SequenceSystem::Clear();
    CommandSystem::Reset();
}

void Session::PreloadData()
{
    SequenceSystem::PreloadSequences();
    SpriteCollection::PreloadData();
}

namespace
{
/// Clears the data of the player and the battle, here and in other classes. Keeps what the old scene and the next sign-in need.
void ForgetPlayer(bool p_clearDiffBattles)
{
    StagesContainer::ClearAllStages(p_clearDiffBattles);
    // Groups, units and their sequences end before the pools, contexts and bundles below are
    // cleared, so that none of them goes on with data that is gone.
    Session::Reset();
    SequenceSystem::Reset();
    ObjectPoolManager::Clear();
    SharedContext::ClearAllContexts();
    UnitEvolutionsContainer::Clear();
    UnitEvolutionsContainer::m_upgradingEvolution = {};
    UnitsBundleManager::ClearBundles(true, true, true);
    TimerBuildingSystem::m_buildingUpgrading = nullptr;
    GuildApplyListContainer::SetGuildApplyList({});
    DailyMissionStatusDisplay::Forget();
    OpenWorldmap::SetShouldDisplayWorldMap(false);
    WorldmapCampaign::Forget();

    // Starting from a default object clears each field that isn't copied here, including ones
    // added later. A new field that has to survive a reboot needs its own line. The user becomes
    // null, and UserCurrent creates a new one when next asked.
    SessionKnowledge next;
    next.m_map = Session::_now.m_map; // the old scene still uses it
    next.m_environment = Session::_now.m_environment;
    next.m_gameId = Session::_now.m_gameId; // the next sign-in tells the server that this battle was left
    Session::_now = std::move(next);
    // These variables stand outside SessionKnowledge, so the assignment above doesn't reach them.
    Session::m_recordCurrent = nullptr;
    Session::m_newConquest = Session::m_startsOverInCamp = false;
}
} // namespace

void Session::Reboot(bool p_cleanToken, bool p_cleanCredentials, bool p_clearDiffBattles)
{
    // The reply to a sign-in under way would fill the new player. The requests go on until the login scene cancels them, because they may
    // contain the player's last changes.
    RequestManager::IgnoreReplies();
    // A fade under way still holds a callback that would set the mode and load its scene over the
    // login scene.
    CameraFade::DropTransition();
    // Must happen before ForgetPlayer lets go of this user. The field is tested directly, because
    // UserCurrent would create a user just to clean it.
    if (_now.m_userCurrent)
        _now.m_userCurrent->CleanAuth(p_cleanToken, p_cleanCredentials);
    ForgetPlayer(p_clearDiffBattles);
    // This is the new player: ForgetPlayer has dropped the old one.
    UserCurrent()->SetLoginState(LoginStatus::CurrentlyLogin);
    UserCurrent()->LoadLocal(); // else a second finger on a button of the old scene could overwrite the stored preferences

    World::Current().LoadScene("LoginScene");
    TrackingAnalytics::StartTimer(GAKey::CatLaunch, GAKey::NameTotal, GAKey::LabSync);
    // Published last, so that handlers find the new player and the emptied session.
    NotificationSystem::Publish(RebootEvent());
}

void Session::ForgetAll()
{
    ForgetPlayer(true);
    Tutorial::ForgetMessages();
    // Drops also the map, the environment and the game id, which ForgetPlayer carries over.
    _now = {};
    OpenWorldmap::DisplayWorldMap(false);
    ContentRevisionSystem::ForgetTables();
    AuthenticationSystem::SetUserID({});
    AuthenticationSystem::SetUserPassword({});
    AuthenticationSystem::SetVaskoTicket({});
    AuthenticationSystem::SetIsAuthenticate(false);
    AuthenticationSystem::ClearGameServiceAuthData();
    RequestManager::SetServer(Quorvel::ServerType::Undefined);
}

// --- Asking the server again ---

namespace
{
void Send(std::initializer_list<const char*> p_requests, bool p_send = true)
{
    // For requests without parameters or handler. With p_send false they wait in the batch, so the
    // caller can add more.
    for (const char* const request : p_requests)
        RequestManager::BatchEvent(request);
    if (p_send)
        RequestManager::BatchSend();
}

/// Whether the league can be requested: only in the camp and the plan editor, after the tutorial.
bool CanAskForLeague()
{
    return Session::UserCurrent()->IsTutorialDone() && HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive);
}
} // namespace

void Session::RefreshGuild(const std::string& p_guildId, const RequestHandler& p_delegate, bool p_batchOnly)
{
    RequestManager::BatchEvent("team_get", Value::Of({{"team_id", p_guildId}}), p_delegate);
    // p_batchOnly has the opposite sense of p_send in the functions below: true leaves the request
    // waiting.
    if (!p_batchOnly)
        RequestManager::BatchSend();
}

void Session::RefreshLeague(const RequestHandler& p_delegate)
{
    if (!CanAskForLeague())
        return;
    // The handler belongs to league_status alone; the two requests that follow in the same batch
    // have none.
    RequestManager::BatchEvent("league_status", {}, p_delegate);
    Send({"world_ranking_status", "user_money_get"});
}

void Session::SyncLeague(const RequestHandler& p_delegate, bool p_send)
{
    if (!CanAskForLeague())
        return;
    // Held back so that league_get, which carries the handler, travels in the same batch.
    Send({"league_status", "world_ranking_status", "user_money_get"}, false);
    RequestManager::BatchEvent("league_get", {}, p_delegate);
    if (p_send)
        RequestManager::BatchSend();
}

void Session::RefreshReport(const std::shared_ptr<Map>& p_map, bool p_send)
{
    const auto& fetched = UserCurrent()->m_replayFlags;
    // A map in this list isn't asked for again. The return also skips BatchSend, so events queued
    // earlier keep waiting even when p_send is true. A null map asks for the general status and is
    // never skipped.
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
    Send({"replays_get", "event_log_get", "user_money_get", "user_trophies"}); // an attack also changes money and trophies
}

void Session::SyncWorldmap()
{
    if (UserCurrent()->IsTutorialDone())
        Send({"world_map_refresh", "world_map_get", "mission_status"});
}

void Session::EditName(const RequestHandler& p_delegate, const std::string& p_name)
{
    RequestManager::BatchEvent("user_update", Value::Of({{"nick", p_name}}), p_delegate);
    // Sends the rename too, which is still waiting in the batch. The league follows it, so that
    // its reply can contain the new name.
    Send({"league_get"});
}
