#pragma once
#include "app/GameFixture.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"

/// A new player in the real camp.
class CampVisit : public GameFixture
{
protected:
    CampVisit()
    {
        const auto player = NewPlayer::Create("Ann");
        EnterCamp();
        EXPECT_EQ(Session::UserCurrent()->NickName(), "Ann") << "the server made no account";
    }
    /// Starts the game again, and returns to the camp.
    void ComeBack()
    {
        PopupSystem::CloseAllPopups();
        StartGame();
        EnterCamp();
    }

    /// Starts the game on p_owner's device, which may be new. Without p_services, it has its own account with the game services.
    void TakeDevice(const std::string& p_owner, std::shared_ptr<GameServices> p_services = nullptr)
    {
        EndGame();
        const auto folder = m_folder / p_owner;
        std::filesystem::create_directories(folder);
        DeviceStorage::SetDataFolder(folder);
        PlayerPrefs::SetFolder(folder);
        PathManager::SetPersistentDataPath("");
        GameServices::Use(std::move(p_services));
        StartGame();
        InstallAll();
    }
    void ComeHome()
    {
        ASSERT_TRUE(ReachCamp());
        Live(3);
    }
    bool WaitFor(const std::string& p_scene)
    {
        for (int i = 0; i < 200 && (Session::LevelLoading() || CameraFade::Loading() || !IsThere(p_scene)); ++i)
            Frame();
        return IsThere(p_scene);
    }
    bool IsThere(const std::string& p_object) const { return m_world->Find(p_object) != nullptr; }

private:
    void InstallAll()
    {
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
    }
    void EnterCamp()
    {
        InstallAll();
        EXPECT_TRUE(ReachCamp());
        Live(2);
    }
};
