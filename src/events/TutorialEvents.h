#pragma once
// Messages of the lessons. TutorialStateUpdateEvent has a header of its own.

/// Published when a help message was destroyed.
struct HelpInfoClosedEvent
{
};

/// The tutorial gave the player premium currency for a hero. Its coins fly to the bar.
struct FakeCollectEvent
{
    int m_amount = 0;
};
