#pragma once
// The flow of the game: changes its scenes and the client's mode, which nothing else does, and asks the server again. What the
// session knows stands in SessionState.h, under the same name. Main thread only.
//
// The scene operations return at once; the scenes change behind the screen fade. A mode that is set with a map holds while
// the old scene is still on the screen; the camp's begins with the black screen.
#include "events/SessionEvents.h"
#include "net/ParseManager.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace Session
{
// --- The scenes of the game ---
void LoadUserCamp();
/// Opens the editor on the selected plan of the map, a new one when it has none.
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
/// Forgets the player and goes back to the login scene: the way out of every fault.
void Reboot(bool p_cleanToken, bool p_cleanCredentials, bool p_clearDiffBattles);
/// Forgets the battle's objects.
void Reset();
/// Everything that the game knows, here and behind the session, as at the start of the program: for tests.
void ForgetAll();
/// Loads what the screens would wait for. Once, at the start.
void PreloadData();

// --- Asking the server again. Handlers may be empty. ---
void RefreshGuild(const std::string& p_guildId, const RequestHandler& p_delegate, bool p_batchOnly);
void RefreshLeague(const RequestHandler& p_delegate);
void SyncLeague(const RequestHandler& p_delegate, bool p_send);
void RefreshReport(const std::shared_ptr<Map>& p_map, bool p_send);
void RefreshBank();
void SyncLastReport();
void SyncWorldmap();
void EditName(const RequestHandler& p_delegate, const std::string& p_name);
} // namespace Session
