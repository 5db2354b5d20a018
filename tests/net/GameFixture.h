#pragma once
// The whole game without a window: its own scenes and content, against a game server in this process. The test plays the
// player, who presses the button of whatever message is in the way.
#include "app/Game.h"
#include "core/PathManager.h"
#include "core/PopupSystem.h"
#include "core/Utils.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/content/ContentSetup.h"
#include "engine/input/InputSetup.h"
#include "engine/object/World.h"
#include "engine/platform/Application.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/GameServices.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiSetup.h"
#include "net/AuthenticationSystem.h"
#include "net/NetSetup.h"
#include "net/RequestManager.h"
#include "server/ServerFixture.h"
#include "session/Session.h"

#include <chrono>
#include <fstream>
#include <thread>

class GameFixture : public ServerFixture
{
protected:
    GameFixture()
    {
        static const bool registered = (RegisterAllTypes(), true);
        static_cast<void>(registered);
        std::ofstream(m_folder / "game.json") << R"({"keyLocal": "0123456789abcdef0123456789ABCDEF", "keyRequest": ")" << kTestKey
                                              << R"("})";
        setenv("GAME_SETTINGS", (m_folder / "game.json").c_str(), 1);
        DeviceStorage::SetDataFolder(m_folder / "device");
        PlayerPrefs::SetFolder(DeviceStorage::DataFolder());
        GameServices::Use(m_games);
        HttpClient::PretendNetwork(true);
    }
    ~GameFixture() override
    {
        End();
        HttpClient::PretendNetwork(std::nullopt);
        GameServices::Use(nullptr);
        unsetenv("GAME_SETTINGS");
    }

    /// A new process of the game on the same device.
    void Launch()
    {
        End();
        m_world.emplace();
        InstallContent(*m_world);
        InstallInput(*m_world);
        InstallUi(*m_world);
        InstallAnimation(*m_world);
        InstallNet(*m_world);
        Quorvel::RequestManager::m_versionCheckUrl = m_server->Address();
        m_world->LoadScene("First");
    }
    /// What a process forgets.
    void End()
    {
        if (!m_world)
            return;
        PopupSystem::CloseAllPopups();
        Session::Reboot(false, false, false);
        m_world.reset();
        AuthenticationSystem::SetUserID({});
        AuthenticationSystem::SetUserPassword({});
        Quorvel::RequestManager::SetServer(Quorvel::ServerType::Undefined);
        PathManager::SetPersistentDataPath("");
        Quorvel::Utils::m_timestampOffset = 0;
        Application::Reset();
    }

    /// Game time, while the server has some real time to answer.
    void Play(double p_seconds)
    {
        constexpr double kFrame = 0.05;
        constexpr int kFramesToPress = 20;
        for (double passed = 0; passed < p_seconds; passed += kFrame)
        {
            m_world->Frame(kFrame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            if (m_pressesButtons && m_world->GetClock().FrameCount() % kFramesToPress == 0)
                PressButton();
        }
    }
    /// Plays until it is so, at most two minutes of game time.
    bool PlayUntil(const std::function<bool()>& p_condition)
    {
        for (int i = 0; i < 1200 && !p_condition(); ++i)
            Play(0.1);
        return p_condition();
    }
    /// The green button of the message on top.
    static void PressButton()
    {
        SceneObject* const popup = PopupSystem::CurrentPopup();
        SceneObject* const button = popup ? popup->Find("Window/Content/Accept") : nullptr;
        if (button)
            button->GetComponent<Button>()->m_onClick.Run();
    }

    /// Makes an account and leaves its credentials on the device, as the last run would have.
    void HaveAccount(const std::string& p_nick)
    {
        const Value account = NewPlayer().Create(p_nick);
        PathManager::SetPersistentDataPath(DeviceStorage::DataFolder().string() + "/");
        AuthenticationSystem::SetUserID(account["id"].AsText());
        AuthenticationSystem::SetUserPassword(account["password"].AsText());
        World world;
        InstallContent(world);
        Session::UserCurrent()->SaveLocal();
        Quorvel::RequestManager::Instance().SetToken(account["token"].AsText());
        Session::UserCurrent()->SaveUserPref();
    }

    bool IsInCamp() const { return m_world->ActiveScene() == "CampScene" && Session::UserCurrent()->LoginState() == LoginStatus::IsLogged; }
    bool IsInTutorial() const { return Session::UserCurrent()->LoginState() == LoginStatus::NotLogged; }

    std::shared_ptr<LocalGameServices> m_games = std::make_shared<LocalGameServices>();
    std::optional<World> m_world;
    bool m_pressesButtons = true;
};
