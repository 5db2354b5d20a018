#pragma once
// Predicates on what the player sees and does.
#include "army/TeamPlayer.h"
#include "plan/edit/OrderOptionSystem.h"
#include "session/UserState.h"

#include <boost/describe/class.hpp>
#include <string>

class ScreenConditions
{
public:
    /// True for exactly this state: p_status can't combine several.
    static bool UserStatus(UserState p_status);
    static bool UserTeam(TeamPlayer p_Team);
    static bool PracticeMode();
    static bool LevelLoading(bool p_loading);

    static bool PopupDisplayed();
    /// Whether the popup on top has this name.
    static bool PopupNamedDisplayed(const std::string& p_name);
    static bool PopupConfirmBattleDisplayed();
    static bool WorldmapDisplayed(bool p_isDisplayed);
    /// Whether a finger has touched the screen anywhere since the game last moved the camera.
    static bool CameraTouched(bool p_isTouched);
    /// Whether the squad editor shows heroes or troops to choose from.
    static bool EditSquadDisplayed(bool p_isDisplayed);
    /// Tests the state of the wheel that sets an order's time.
    static bool OrderMenuState(PopupState p_state);

private:
    BOOST_DESCRIBE_CLASS(ScreenConditions, (),
                         (UserStatus, UserTeam, PracticeMode, LevelLoading, PopupDisplayed, PopupNamedDisplayed,
                          PopupConfirmBattleDisplayed, WorldmapDisplayed, CameraTouched, EditSquadDisplayed, OrderMenuState),
                         (), ())
};
