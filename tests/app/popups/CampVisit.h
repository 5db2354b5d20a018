#pragma once
#include "app/GameFixture.h"

/// A new player stands in his real camp.
class CampVisit : public GameFixture
{
protected:
    CampVisit()
    {
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(2);
        EXPECT_EQ(Session::UserCurrent()->NickName(), "Ann") << "the server made no account";
    }
};
