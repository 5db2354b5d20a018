#pragma once
// Writes durations as the player reads them.
#include <string>

class TimerDisplay
{
public:
    /// "1d 2h 5m 3s", in the player's language. The compact form names days and hours, or minutes and seconds.
    static std::string StringForTime(double p_time, bool p_compactFormat, bool p_ignoreSec);
};
