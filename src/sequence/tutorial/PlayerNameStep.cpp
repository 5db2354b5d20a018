#include "sequence/tutorial/PlayerNameStep.h"

#include "engine/object/World.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"

void PlayerNameStep::Start()
{
    Session::UserCurrent()->SetTutoState(TutorialState::Step12_PlayerName);
    StartRoutine(AskForName());
}

Routine PlayerNameStep::AskForName()
{
    Session::LoadUserCamp();
    co_await Until([] { return World::Current().ActiveScene() == "CampScene"; });
    // The session may have started over meanwhile, as a player who has a name.
    if (Session::UserCurrent()->TutoState() == TutorialState::Step12_PlayerName)
        PopupSystem::CreateAndShowPopup(m_popup, BlurMode::Normal, true, false);
    Destroy(&Owner());
}
