#pragma once
// Runs the battle of the scene. There are no battles yet.

enum class BattleStatus
{
    NoBattle = 0,
    WaitingLanding = 1,
    InBattle = 2,
    ActiveWin = 3,
    ActiveLose = 4
};

class BattleSystem
{
public:
    static BattleStatus Status() { return BattleStatus::NoBattle; }
};
