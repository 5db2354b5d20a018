#pragma once
// For people who develop the game: opens a replay without the screens that list them (--replay).

/// Asks the server for the player's replays and watches the newest.
void WatchLatestReplay();
