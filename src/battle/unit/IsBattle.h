#pragma once
// Units, groups and turtles behave otherwise in a battle than in the camp or in the plan editor.
#include "session/SessionState.h"

/// The player attacks, is attacked or watches a replay; also while the attackers still wait to land.
inline bool IsBattle()
{
    return HasAny(Session::State(), UserState::PlayingActive | UserState::PlayingPassive | UserState::WatchingReplay);
}
