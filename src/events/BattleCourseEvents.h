#pragma once
// The stations of a battle, for those who don't fight: from its first view to the way home.

/// The scene has started. In every mode, also where nothing is observed because the battle starts at once.
struct BattleObservationPhaseEvent
{
};

/// The attackers land, the battle runs.
struct BattleStartEvent
{
    float m_delay = 0; ///< seconds that the landing takes
};

/// The result screen has opened.
struct BattleResultDisplayEvent
{
};

/// The scene is being left.
struct BattleExitEvent
{
};
