#pragma once
// Tells the web analytics which part of an attack the player sees.

class BattleScreenView
{
public:
    /// Only attacks on a target count, and only once the tutorial is done.
    static void Log(const char* p_screen);
};
