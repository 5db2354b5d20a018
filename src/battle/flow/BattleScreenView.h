#pragma once
// Tells the web analytics which part of an attack the player sees.

class BattleScreenView
{
public:
    /// Logs only attacks, except practices, and only once the tutorial is done.
    static void Log(const char* p_screen);
};
