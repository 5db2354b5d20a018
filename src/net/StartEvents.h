#pragma once
// What the way into the game and back into it announces.

/// The tutorial is about to start.
struct TutorialStartEvent
{
};

/// The game came back from the background.
struct AppBackFromBackgroundEvent
{
    bool m_reboot = false; ///< it was away for so long that the session starts over
};
