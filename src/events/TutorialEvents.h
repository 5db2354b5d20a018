#pragma once
// What the lessons of the game announce, beside TutorialStateUpdateEvent.

/// Published when a help message was destroyed.
struct HelpInfoClosedEvent
{
};

/// The tutorial gave the player premium currency for a hero; the coins are to fly.
struct FakeCollectEvent
{
    int m_amount = 0;
};
