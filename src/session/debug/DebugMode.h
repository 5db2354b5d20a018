#pragma once
// The developers' settings. Changes hold until the game ends.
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
    /// 1 for a hero without a custom level; -1 while custom levels or the debug mode are off.
    static int CustomHeroLevel(const std::shared_ptr<UnitData>& p_hero);
};
