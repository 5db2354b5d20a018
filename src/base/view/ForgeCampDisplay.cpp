/*
 * One tutorial flag holds the forge's state: until "forge" is completed the level is 0, OpenPopup
 * opens nothing and the building can be bought.
 */
#include "base/view/ForgeCampDisplay.h"

#include "session/BuyHandler.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"

namespace
{
constexpr const char* kForge = "forge";
} // namespace

bool ForgeCampDisplay::CanPlaySequence() const
{
    return Tutorial::TutorialCompleted(kForge);
}

int ForgeCampDisplay::GetCurrentBuildingLevel() const
{
    return Tutorial::TutorialCompleted(kForge) ? UnitsCampDisplay::GetCurrentBuildingLevel() : 0;
}

void ForgeCampDisplay::OpenPopup()
{
    if (!ClosePopups() && Tutorial::TutorialCompleted(kForge))
        OpenGround("UIPopupForgeCamp");
}

void ForgeCampDisplay::Focus()
{
    const auto user = Session::UserCurrent();
    if (!user->ShouldOpenForge())
        return;
    // Cleared before the popup opens, so that one request leads to one opening.
    user->SetShouldOpenForge(false);
    OpenPopup();
    FocusCamera("focus_forge");
}

// --- Building it ---

bool ForgeCampDisplay::IsUnlocked() const
{
    return User::BuildingIsUnlocked(kForge, -1);
}

bool ForgeCampDisplay::CanBuy() const
{
    return !Tutorial::TutorialCompleted(kForge) && IsUnlocked();
}

void ForgeCampDisplay::CreateNewBuilding()
{
    // GetCurrentBuildingLevel and CanPlaySequence answer from this flag, so it must be set before
    // the display is refreshed and the sequence is played.
    Tutorial::CompleteTutorial(kForge, BuyHandler);
    UpdateDisplay(true);
    PlaySequence();
}
