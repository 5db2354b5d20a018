#pragma once
// Reports the screen that the player sees to the web analytics.
#include <map>
#include <string>

class ScreenView
{
public:
    /// Does nothing during the tutorial.
    static void Log(const std::string& p_screen, const std::map<int, std::string>& p_dimensions = {});
};
