#pragma once
// The developers' settings, to read and, for as long as the game runs, to change.
#include "session/SessionState.h"
#include "session/debug/DebugData.h"

class DebugMode
{
public:
    static bool& BypassTokenAuth() { return Session::Debug()->m_bypassTokenAuth; }
    static bool& IsDebugMode() { return Session::Debug()->m_isDebug; }
    static bool& SendPlanAnyway() { return Session::Debug()->m_sendPlanAnyway; }
    static bool& ShowTools() { return Session::Debug()->m_showTools; }
    static bool& BypassTutorial() { return Session::Debug()->m_bypassTutorial; }
    static TutorialState& TutorialStep() { return Session::Debug()->m_tutorialStep; }
    static bool& UseCustomHeroesLevel() { return Session::Debug()->m_useCustomHeroesLevel; }

    static void SetCustomHeroLevel(const std::shared_ptr<UnitData>& p_hero, int p_level);
    /// 1 for a hero without an own one; -1 while custom levels, or the debug mode, are off.
    static int CustomHeroLevel(const std::shared_ptr<UnitData>& p_hero);
};
