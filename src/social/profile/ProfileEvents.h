#pragma once
// The events of players' profiles.
#include "engine/object/Object.h"

class UserProfileDisplay;

/// A profile has opened or closed.
struct ProfileDisplayEvent
{
    Ref<UserProfileDisplay> m_profileDisplay; ///< the opened profile; null when one was closed
};

/// Closes every open profile.
struct CloseProfileDisplayEvent
{
};
