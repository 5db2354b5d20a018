#pragma once
// Finds the recording of the player's own last attack, which no list in the game shows. For developers (--replay).
#include <functional>
#include <memory>

class Replay;

/// Asks the server for the recording. p_handler gets null when the server sends none.
void FindLatestReplay(const std::function<void(const std::shared_ptr<Replay>& p_replay)>& p_handler);
/// Finds the latest recording and shows it, with the player as the defender.
void WatchLatestReplay();
