#pragma once
// The end rule of battles.
#include <memory>

class BattleResult;

class BattleResultFactory
{
public:
    /// Null while the battle goes on. It ends when the time is up, when nobody is left who could take a capture point, or
    /// when one side is gone and the other holds them all. Equal holdings are the defender's victory. Replays only run out
    /// of time.
    static std::shared_ptr<BattleResult> CaptureObjective();
};
