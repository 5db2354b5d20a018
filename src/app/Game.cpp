#include "app/Game.h"

#include "app/AllTypes.h"
#include "app/BattleCommander.h"
#include "app/LatestReplay.h"
#include "app/NewPlayer.h"
#include "app/StageAttack.h"
#include "app/WorldText.h"
#include "army/AutoSaveSystem.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/audio/AudioSetup.h"
#include "engine/audio/SoundEngine.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/debug/DebugSetup.h"
#include "engine/debug/DebugWindows.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/platform/Application.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"
#include "engine/platform/Premade.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"
#include "engine/ui/UiSetup.h"
#include "net/NetSetup.h"
#include "net/RequestManager.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/ground/PaintedGround.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceWindow.h"
#include "session/SessionState.h"

#include <SDL.h>
#include <cstdio>
#include <cstdlib>
#include <utility>

namespace
{
constexpr double kFrame = 1.0 / 60; ///< seconds per frame offscreen or with --input

double Now()
{
    return static_cast<double>(SDL_GetPerformanceCounter()) / static_cast<double>(SDL_GetPerformanceFrequency());
}

/// Whether SDL has found no screen and draws into memory, although nobody asked for that.
bool IsWithoutScreen()
{
    const char* const wanted = std::getenv("SDL_VIDEODRIVER");
    return !(wanted && *wanted) && Graphics::IsOffscreen();
}

/// Makes a game that nobody can see or end leave a picture after a while, unless the options already say when it ends.
void EndWithPicture(CommandLine& p_options)
{
    setenv("SDL_AUDIODRIVER", "dummy", 0); // without a sound device, the sound system would print errors of its own
    if (p_options.m_seconds > 0 || !p_options.m_until.empty())
        return;
    p_options.m_seconds = 20;
    if (p_options.m_shot.empty())
        p_options.m_shot = DeviceStorage::DataFolder() / "picture.png";
    // ./play changes the folder, so a relative name alone wouldn't tell where the picture is.
    Log::Info("There is no screen. The game runs unseen for {} seconds and then saves its picture: {}", p_options.m_seconds,
              std::filesystem::absolute(p_options.m_shot).string());
}
} // namespace

bool Game::OpenWindow(CommandLine& p_options)
{
    if (p_options.m_offscreen)
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    if (!p_options.m_data.empty())
        DeviceStorage::SetDataFolder(p_options.m_data);
    const bool fits = p_options.m_input.empty(); // recorded touches are pixels of a window of exactly this size
    const bool isOpen = Graphics::Open("Fernhold", p_options.m_width, p_options.m_height, fits);
    if (isOpen && IsWithoutScreen())
        EndWithPicture(p_options);
    if (!isOpen && !p_options.m_offscreen)
        Log::Error("The game can't open a window with OpenGL ES 3.");
    return isOpen || p_options.m_offscreen;
}

Game::Game(const CommandLine& p_options) : m_options(p_options)
{
    if (m_options.m_premake)
        Premade::Keep();
    PlayerPrefs::SetFolder(DeviceStorage::DataFolder());
    Application::QuitWithTerminal();

    RegisterAllTypes();
    InstallContent(m_world);
    InstallInput(m_world);
    InstallUi(m_world);
    InstallNavigation(m_world);
    InstallAnimation(m_world);
    InstallAudio(m_world);
    InstallRender(m_world, !m_options.m_fast);
    InstallNet(m_world);
    InstallDebug(m_world);
    DebugWindows::Add("Sequences", &SequenceWindow::Draw);
    if (!m_options.m_server.empty())
        Quorvel::RequestManager::m_versionCheckUrl = m_options.m_server;
    if (!m_options.m_newPlayer.empty())
        _newPlayer = NewPlayer::Create(m_options.m_newPlayer);
    if (!m_options.m_input.empty() && !m_recording.Read(m_options.m_input))
        Application::Quit();

    if (!m_options.m_scene.empty())
        m_world.SetSceneSource(
            [scene = m_options.m_scene](const std::string& p_scene)
            {
                if (p_scene != "LoginScene")
                    return Assets::LoadScene(p_scene);
                // Normally the screen fades in after the sign-in, which this start leaves out.
                CameraFade::StartFade(FadeMode::In, true, 0.2f);
                return Assets::LoadScene(scene);
            });
    m_world.LoadScene("First");
    m_world.Frame(0); // loads the scene, so that the first picture isn't empty
}

int Game::Run()
{
    _lastFrame = Now();
    while (!Application::IsQuitting())
    {
        ReadEvents();
        if (Application::IsPaused())
        {
            SDL_WaitEventTimeout(nullptr, 100);
            _lastFrame = Now();
            continue;
        }
        m_recording.Play(m_world.GetClock().UnscaledTime());
        m_world.Frame(FrameTime());
        if (!m_options.m_battle.empty() && IsInView("CampScene"))
        {
            if (m_options.m_offscreen && m_options.m_input.empty())
                BattleCommander::Create();
            AttackStage(std::exchange(m_options.m_battle, ""));
        }
        else if (m_options.m_replay && !Session::BattleCurrent() && IsInView("CampScene"))
        {
            m_options.m_replay = false;
            WatchLatestReplay();
        }
        if (IsOver())
            Application::Quit();
        if (Application::IsQuitting() && !m_options.m_shot.empty())
            SavePicture();
        if (!m_options.m_fast)
            Graphics::Present();
    }
    AutoSaveSystem::SaveAndWait();
    if (m_options.m_premake)
    {
        PaintedGround::PaintAll();
        SoundEngine::RenderLoops();
    }
    if (m_options.m_printWorld)
        std::fputs(DescribeWorld().c_str(), stdout);
    return Log::ErrorCount() == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}

void Game::ReadEvents()
{
    for (SDL_Event event; SDL_PollEvent(&event);)
    {
        Application::HandleWindowEvent(event);
        if (event.type == SDL_WINDOWEVENT) // after being covered, the window must be drawn again
            Graphics::DrawNext();
        if (!DebugWindows::TakeEvent(event))
            Input::FeedWindowEvent(event);
    }
}

void Game::SavePicture() const
{
    Graphics::DrawFrame(); // draws even if nothing has changed since the last picture
    if (!Graphics::SavePicture(m_options.m_shot))
        Log::Error("The picture {} can't be written", m_options.m_shot);
}

/// Whether an option of the command line ends the game now.
bool Game::IsOver() const
{
    if (m_options.m_seconds > 0 && Clock::Current().UnscaledTime() >= m_options.m_seconds)
        return true;
    return !m_options.m_until.empty() && IsInView(m_options.m_until);
}

bool Game::IsInView(const std::string& p_scene) const
{
    // At the end of the tutorial, the question for the player's name covers the camp.
    return m_world.ActiveScene() == p_scene && !CameraFade::Loading() && !PopupSystem::DisplayingPopup();
}

/// Waits until the next frame is due, if the screen hasn't waited already, and returns the length of the frame in seconds. With --input or
/// --fast, all frames have the same length. --fast only waits while the server answers, so that replies take as much game time as usual.
double Game::FrameTime()
{
    const double rest = _lastFrame + (m_options.m_offscreen ? kFrame : Graphics::RefreshTime()) - Now();
    if (rest > 0 && (!m_options.m_fast || HttpClient::IsBusy()))
        SDL_Delay(static_cast<Uint32>(rest * 1000));
    const double passed = Now() - _lastFrame;
    _lastFrame += passed;
    return m_options.m_input.empty() && !m_options.m_fast ? passed : kFrame;
}
