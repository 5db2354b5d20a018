#pragma once
// The battle clock: seconds since the landing.

class TimerSystem
{
public:
    /// 0 where there is no battle.
    static float TimeCurrent() { return 0; }
};
