#pragma once
// What waiting time costs in premium currency. Without the server's table every rest of time costs the least.

class EconomyContent
{
public:
    static int GetPremiumPriceForTime(int p_timeInSeconds, int /*p_timeTotalInSeconds*/) { return p_timeInSeconds < 1 ? 0 : 1; }
};
