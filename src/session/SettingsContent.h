#pragma once
// The client's timings as the server sets them.

class SettingsContent
{
public:
    static float RateUpdateArmy() { return _rateUpdateArmy; } ///< seconds between two automatic saves of the attack army
    static float RateUpdatePlans() { return _rateUpdatePlans; }

private:
    static inline float _rateUpdateArmy = 10;
    static inline float _rateUpdatePlans = 10;
};
