#pragma once
// The whole game without a screen, with a nearly empty camp and its own server in this process. The device's clock is ten minutes fast, so
// that a mix-up of the two clocks shows up.
#include "app/AllTypes.h"
#include "app/Game.h"
#include "app/NewPlayer.h"
#include "army/AutoSaveSystem.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/flow/BattleSystem.h"
#include "core/event/NotificationCenter.h"
#include "core/language/LanguageManager.h"
#include "core/storage/PathManager.h"
#include "core/util/Utils.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/audio/AudioSetup.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/platform/Application.h"
#include "engine/platform/Attribution.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/GameServices.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerFile.h"
#include "engine/platform/PlayerPrefs.h"
#include "engine/platform/Random.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/widget/Button.h"
#include "net/AuthenticationSystem.h"
#include "net/HandledReplies.h"
#include "net/NetSetup.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "server/ServerFixture.h"
#include "session/Session.h"

#include <algorithm>
#include <fstream>
#include <thread>

class GameFixture : public ServerFixture
{
protected:
    static constexpr double kDeviceIsFast = 600; ///< seconds by which the device's clock is ahead of the server's
    static constexpr int kAfterCampaign = 99;    ///< number of the next stage once all are won; higher than that of any stage

    GameFixture()
    {
        std::ofstream(m_folder / "game.json") << WriteJson(Value::Of({{"keyLocal", "0123456789abcdef0123456789ABCDEF"},
                                                                      {"keyRequest", kTestKey},
                                                                      {"publisherKeyTest", "0123456789abcdef0123456789abcdef"},
                                                                      {"attributionLaunchTest", "1a2b3c"},
                                                                      {"attributionRegistrationTest", "4d5e6f"},
                                                                      {"attributionPurchaseTest", "7a8b9c"},
                                                                      {"supportKey", "fedcba9876543210fedcba9876543210"},
                                                                      {"supportDomain", "support.example"},
                                                                      {"supportAppId", "app"},
                                                                      {"storePage", "market://details"},
                                                                      {"storePrivateKey", TestStoreKeys::Get().m_private},
                                                                      {"storePublicKey", TestStoreKeys::Get().m_public}}));
        setenv("GAME_SETTINGS", (m_folder / "game.json").c_str(), 1);
        DeviceStorage::SetDataFolder(m_folder);
        PlayerPrefs::SetFolder(m_folder);
        setenv("LANG", "en_US.UTF-8", 1); // the device's language, as long as the player chooses none
        unsetenv("LANGUAGE");
        Quorvel::LanguageManager::Reset();
        Random::Seed(testing::UnitTest::GetInstance()->random_seed()); // the same seed repeats a failure
        HttpClient::PretendNetwork(true);
        HttpClient::m_patience.m_pauses = {0.01};
        ServiceCalls::Journal().clear();
        if (!Graphics::IsOpen())
            Graphics::SetSize(1280, 720); // whatever the test before this one had
        RegisterAllTypes();
        StartGame();
    }
    ~GameFixture() override
    {
        EndGame();
        ClearLog();
        Input::Reset();
        GameServices::Use(nullptr);
        Attribution::Use(nullptr);
        Quorvel::Utils::m_timestampOffset = 0;
        HttpClient::PretendNetwork(std::nullopt);
        HttpClient::m_patience = {};
        PathManager::SetPersistentDataPath("");
        PlayerPrefs::SetFolder({});
        Quorvel::LanguageManager::Reset(); // not before EndGame(), which still reads texts in the player's language
        unsetenv("GAME_SETTINGS");
    }

    /// Starts the game anew. The files, the server and the date stay.
    void StartGame()
    {
        EndGame();
        m_world.emplace();
        Quorvel::Utils::m_timestampOffset = 0; // a new process doesn't know the server's clock yet
        SetServerDate(m_now);
        InstallContent(*m_world);
        InstallNet(*m_world);
        m_world->SetSceneSource([](const std::string& p_scene)
                                { return p_scene == "CampScene" ? CampScene() : Assets::LoadScene(p_scene); });
        Quorvel::RequestManager::m_versionCheckUrl = m_server->Address();
        m_world->LoadScene("First");
    }
    /// Installs all that the game's own camp and battles need, except the drawing.
    void InstallEverything()
    {
        Input::Reset();
        EventSystem::Reset();
        InstallInput(*m_world);
        InstallUi(*m_world);
        InstallNavigation(*m_world);
        InstallAnimation(*m_world);
        InstallAudio(*m_world);
        InstallRender(*m_world, false);
    }
    void EndGame()
    {
        if (!m_world)
            return;
        m_now = ServerDate();
        Session::ForgetAll();
        m_world.reset();
        PlayerFile::ForgetWaiting();
    }
    /// A camp with only the components that the game can't do without.
    static std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> CampScene()
    {
        auto camp = std::make_shared<SceneObject>();
        camp->SetName("Camp");
        camp->AddComponent<AutoSaveSystem>();
        camp->AddComponent<DeploymentSystem>();
        return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(1, camp);
    }

    /// The server's date, by which the game's upgrades and seasons end.
    double ServerDate() const { return Clock::Current().DeviceDate() - kDeviceIsFast; }
    /// Sets both clocks.
    void SetServerDate(double p_secondsSince1970)
    {
        m_world->GetClock().SetDeviceDate(p_secondsSince1970 + kDeviceIsFast);
        m_server->Clock().Set(static_cast<std::int64_t>(p_secondsSince1970));
    }

    /// Also checks the log, as the end of the test does. m_log.Clear() would hide faults from it.
    void ClearLog()
    {
        ExpectHandledReplies(m_log);
        m_log.Clear();
    }

    /// Runs this much game time. The server's clock follows, and its replies take no time.
    void Live(double p_seconds)
    {
        for (const double end = m_world->GetClock().Time() + p_seconds; m_world->GetClock().Time() < end;)
            Frame();
    }
    virtual void Frame(double p_seconds = 0.1)
    {
        FrameWithoutReplies(p_seconds);
        while (HttpClient::IsBusy())
        {
            m_world->Frame(0);
            HttpClient::Await(); // or the number of frames would depend on the machine
        }
    }
    /// A frame without waiting for replies, for servers that stay silent.
    void FrameWithoutReplies(double p_seconds = 0.1)
    {
        m_server->Clock().Set(static_cast<std::int64_t>(ServerDate() + std::min(p_seconds, Clock::kLongestFrame)));
        m_world->Frame(p_seconds);
    }

    // --- A finger on the glass: its touches go through the same input as on a device ---
    void Touch(Input::Event::Kind p_kind, const glm::vec2& p_point)
    {
        Input::Feed({p_kind, 1, p_point, 0, {}});
        Frame();
    }
    void Tap(const glm::vec2& p_point)
    {
        Touch(Input::Event::Kind::TouchDown, p_point);
        Touch(Input::Event::Kind::TouchUp, p_point);
    }
    void PressBackKey()
    {
        for (const auto kind : {Input::Event::Kind::KeyDown, Input::Event::Kind::KeyUp})
        {
            Input::Feed({kind, static_cast<int>(Key::Escape), {}, 0, {}});
            Frame();
        }
    }
    /// Taps a part of the interface, or a sign in the camp. Anything above it catches the finger.
    void Tap(const SceneObject& p_part)
    {
        ASSERT_TRUE(p_part.IsActive()) << p_part.Path();
        Tap(p_part.GetComponent<RectTransform>()->ScreenRect().Center());
    }

    /// The player minimises the game, and comes back after this time.
    void BeAwayFor(double p_seconds)
    {
        Application::SetPaused(true);
        SetServerDate(ServerDate() + p_seconds);
        Application::SetPaused(false);
    }

    /// The buttons that a finger can press now.
    std::vector<std::shared_ptr<Button>> ButtonsInReach() const
    {
        const Rect screen{{0, 0}, glm::vec2(Graphics::Size())};
        auto buttons = m_world->FindComponents<Button>();
        std::erase_if(buttons,
                      [&](const auto& p_button)
                      {
                          const glm::vec2 centre = p_button->GetRect().ScreenRect().Center();
                          const auto parts = EventSystem::Raycast(centre);
                          return !p_button->CanBeUsed() || !screen.Contains(centre) || parts.empty() ||
                                 parts[0]->Owner().template GetComponentInParent<Button>() != p_button.get();
                      });
        return buttons;
    }

    /// A part of the popup on top, by its path. Throws when there is none.
    static SceneObject& PopupPart(const std::string& p_path)
    {
        SceneObject* const popup = PopupSystem::CurrentPopup();
        SceneObject* const part = popup ? popup->Find(p_path) : nullptr;
        if (!part)
            throw std::runtime_error("no popup shows " + p_path);
        return *part;
    }

    /// Runs the battle until one side has won, then leaves it. Returns the result.
    BattleStatus FinishBattle()
    {
        for (int i = 0; i < 10'000 && BattleSystem::Status() < BattleStatus::ActiveWin; ++i)
            Frame(0.04);
        const BattleStatus status = BattleSystem::Status();
        Live(2);
        Quorvel::NotificationCenter::Notify(nullptr, "Exit");
        return status;
    }
    /// Waits until a requested scene is loaded, if any.
    void FinishLoading()
    {
        for (int i = 0; i < 100 && (i < 2 || Session::LevelLoading()); ++i)
            Frame();
    }
    bool ReachCamp()
    {
        for (int i = 0; i < 600 && m_world->ActiveScene() != "CampScene"; ++i)
            Frame();
        return m_world->ActiveScene() == "CampScene";
    }

    /// The requests received since the last call, one line for each batch. The news and batches with the regular poll are left out.
    std::vector<std::string> TakeRequests()
    {
        std::vector<std::string> batches;
        for (const Server::Received& batch : m_server->Control().Batches())
        {
            std::string names;
            for (const std::string& name : batch.m_requests)
                names += (names.empty() ? "" : " ") + name;
            if (names != "news" && names.find("replays_status world_map_refresh") == std::string::npos)
                batches.push_back(names);
        }
        m_server->Control().ForgetBatches();
        return batches;
    }

    LogCapture m_log;
    /// The server's date at the next start. The .05 keeps most frames off full seconds, where game and server could differ.
    double m_now = 1'700'000'000.05;
    std::optional<World> m_world;
};
