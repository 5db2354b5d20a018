#pragma once
// Screens below a player's profile hide while it is open.
#include "engine/object/Object.h"

class UserProfileDisplay;

struct ProfileDisplayEvent
{
    Ref<UserProfileDisplay> m_profileDisplay; ///< the one that was opened; null when one was closed
};

/// Closes every open profile.
struct CloseProfileDisplayEvent
{
};
