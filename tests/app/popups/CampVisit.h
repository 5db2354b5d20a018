#pragma once
#include "app/GameFixture.h"
#include "presentation/popup/PopupSystem.h"

/// A new player stands in his real camp.
class CampVisit : public GameFixture
{
protected:
    CampVisit()
    {
        const auto player = NewPlayer::Create("Ann");
        EnterCamp();
        EXPECT_EQ(Session::UserCurrent()->NickName(), "Ann") << "the server made no account";
    }
    /// Closes the game and opens it again.
    void ComeBack()
    {
        PopupSystem::CloseAllPopups();
        StartGame();
        EnterCamp();
    }

private:
    void EnterCamp()
    {
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
        EXPECT_TRUE(ReachCamp());
        Live(2);
    }
};
