/*
 * Passes each question to the system that knows the answer, such as the session, the popups, the
 * world map or the camera, and keeps no state of its own. Tests with a bool parameter compare the
 * answer with it, so a script passes false to ask for the opposite.
 */
#include "sequence/condition/ScreenConditions.h"

#include "army/editor/EditSquadSystem.h"
#include "engine/render/Camera.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/WorldMapPopup.h"

bool ScreenConditions::UserStatus(UserState p_status)
{
    return Session::State() == p_status;
}

bool ScreenConditions::UserTeam(TeamPlayer p_Team)
{
    return User::Team() == p_Team;
}

bool ScreenConditions::PracticeMode()
{
    return Session::Practice();
}

bool ScreenConditions::LevelLoading(bool p_loading)
{
    return Session::LevelLoading() == p_loading;
}

bool ScreenConditions::PopupDisplayed()
{
    return PopupSystem::DisplayingPopup();
}

bool ScreenConditions::PopupNamedDisplayed(const std::string& p_name)
{
    return PopupSystem::PopupDisplayed(p_name);
}

bool ScreenConditions::PopupConfirmBattleDisplayed()
{
    // Tests whether the world map popup holds a battle to confirm; PopupSystem isn't asked.
    return WorldMapPopup::BattleToConfirm() != nullptr;
}

bool ScreenConditions::WorldmapDisplayed(bool p_isDisplayed)
{
    return OpenWorldmap::WorldmapDisplayed() == p_isDisplayed;
}

bool ScreenConditions::CameraTouched(bool p_isTouched)
{
    const Camera* const camera = Camera::Main();
    const auto* const pan = camera ? camera->GetComponent<CameraPan>() : nullptr;
    // Without a main camera or its CameraPan the screen counts as untouched, so p_isTouched false
    // gives true.
    return (pan && pan->IsTouched()) == p_isTouched;
}

bool ScreenConditions::EditSquadDisplayed(bool p_isDisplayed)
{
    return EditSquadSystem::Displayed() == p_isDisplayed;
}

bool ScreenConditions::OrderMenuState(PopupState p_state)
{
    return OrderOptionSystem::State() == p_state;
}
