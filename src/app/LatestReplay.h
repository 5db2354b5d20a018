#pragma once
// For people who develop the game: the recording of the player's own last attack, which no list shows him (--replay).
#include <functional>
#include <memory>

class Replay;

/// Asks the local server for it. Null when there is none, or its recording hasn't arrived.
void FindLatestReplay(const std::function<void(const std::shared_ptr<Replay>& p_replay)>& p_handler);
/// And shows it, as its defender would see it.
void WatchLatestReplay();
