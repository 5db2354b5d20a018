#pragma once
// The end rule of battles.
#include <memory>

class BattleResult;

class BattleResultFactory
{
public:
    /// The result, or null while the battle goes on. It ends when the time is up, when neither side has a unit left that could take a
    /// capture point, or when one side has none and the other holds all points. The defender wins a draw. In a replay only the time counts,
    /// and the result is ignored: the recorded command ends the battle.
    static std::shared_ptr<BattleResult> CaptureObjective();
};
