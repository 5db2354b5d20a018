#pragma once
// Events of the game's start, of its return from the background, and of a change of account.

/// The version check has answered: the game may go on, or must be replaced by a newer one.
struct AppLaunchEvent
{
};

/// The tutorial is about to start.
struct TutorialStartEvent
{
};

/// The game came back from the background.
struct AppBackFromBackgroundEvent
{
    bool m_reboot = false; ///< it was away for so long that the session starts over
};

/// The player switches to the camp that is linked to the game-services account.
struct RecoverGameServiceEvent
{
};
