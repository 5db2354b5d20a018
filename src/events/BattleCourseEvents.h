#pragma once
// Events for the stages of a battle, from the first view of the map to the way home.

/// The scene has started. Published in every mode, even if the battle begins at once.
struct BattleObservationPhaseEvent
{
};

/// The attackers land and the battle begins.
struct BattleStartEvent
{
    float m_delay = 0; ///< seconds until the attackers begin to get off their turtles
};

/// The result screen has opened.
struct BattleResultDisplayEvent
{
};

/// The player leaves a battle. Not published when a lesson loads the camp.
struct BattleExitEvent
{
};
