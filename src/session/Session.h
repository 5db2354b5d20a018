#pragma once
// Changes the game's scenes and the client's mode, and requests data from the server again. The session's data is in SessionState.h, in the
// same namespace. Main thread only.
//
// Scenes change behind the screen fade, after the call; only Reboot doesn't wait for it. The client's mode changes during the call, but the
// camp's mode begins when the screen is black.
#include "events/SessionEvents.h"
#include "net/ParseManager.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace Session
{
// --- The scenes of the game ---
void LoadUserCamp();
/// Opens the map's selected plan in the editor. Adds a new plan when the map has none. If the editor shows this map already, only closes
/// the world map.
void LoadUserOutpost(const std::shared_ptr<Map>& p_map);
void LoadUserOutpost(const std::shared_ptr<Army>& p_army);
void LoadOutpostMap(const std::shared_ptr<Map>& p_map, const std::shared_ptr<Army>& p_army);
/// Starts the current battle's scripted stage: an attack, or the preparation of a defence.
void LoadOpponentPVE();
void LoadOpponentPlan();
void StartChallenge();
void StartPractice();
void StartPVEPassive();
void LoadReplay(const std::shared_ptr<Replay>& p_replay, bool p_rewatch);
void LoadMapAndUI(const std::shared_ptr<Map>& p_map, const std::string& p_ui);
/// Forgets the player's data and returns to the login scene. Also the last resort after failures.
void Reboot(bool p_cleanToken, bool p_cleanCredentials, bool p_clearDiffBattles);
/// Removes all groups and units with their sequences, the waiting commands, and the squad in the editor if it is incomplete.
void Reset();
/// For tests: forgets the session, the account, the game server and its content tables.
void ForgetAll();
/// Loads sequences and sprites at the start, so that no screen waits for them.
void PreloadData();

// --- Asking the server again. Handlers may be empty. ---
void RefreshGuild(const std::string& p_guildId, const RequestHandler& p_delegate, bool p_batchOnly);
/// Like SyncLeague, works only in the camp and the plan editor, after the tutorial. Otherwise neither calls the handler.
void RefreshLeague(const RequestHandler& p_delegate);
void SyncLeague(const RequestHandler& p_delegate, bool p_send);
void RefreshReport(const std::shared_ptr<Map>& p_map, bool p_send);
void RefreshBank();
void SyncLastReport();
void SyncWorldmap();
void EditName(const RequestHandler& p_delegate, const std::string& p_name);
} // namespace Session
