#pragma once
// Units, groups and turtles behave differently in a battle than in the camp or in the plan editor.
#include "session/SessionState.h"

/// Whether the player attacks, is attacked or watches a replay; true also while the attackers still wait to land.
inline bool IsBattle()
{
    return HasAny(Session::State(), UserState::PlayingActive | UserState::PlayingPassive | UserState::WatchingReplay);
}
