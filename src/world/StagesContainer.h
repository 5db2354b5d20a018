#pragma once
// The targets that the world map shows.

class StagesContainer
{
public:
    static void PreloadPVEData() {}
    /// With the flag also what was new and what went away since the map was last open.
    static void ClearAllStages(bool /*p_clearDiffBattles*/) {}
};
