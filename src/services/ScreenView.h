#pragma once
// Tells the web analytics which screen the player sees.
#include <map>
#include <string>

class ScreenView
{
public:
    /// Only once the tutorial is done.
    static void Log(const std::string& p_screen, const std::map<int, std::string>& p_dimensions = {});
};
