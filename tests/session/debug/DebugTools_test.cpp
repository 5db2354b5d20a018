// What developers see and measure in the running game.
#include "core/storage/LocalFile.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/render/mesh/Mesh.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/widget/InputField.h"
#include "net/RequestManager.h"
#include "services/analytics/TrackingAnalytics.h"
#include "session/SessionFixture.h"
#include "session/debug/DebugMode.h"
#include "session/debug/DeveloperTools.h"
#include "session/debug/DeviceDisplay.h"
#include "session/debug/DisableUI.h"
#include "session/debug/FPSDisplay.h"
#include "session/debug/LogMeshStats.h"
#include "session/debug/LogTime.h"

#include <gmock/gmock.h>

namespace
{
// Both switches and the custom levels are shared by the whole program, so the destructor puts them
// back; otherwise one test would change the heroes of the next.
class DebugToolsTest : public SessionFixture
{
protected:
    ~DebugToolsTest() override
    {
        DebugMode::IsDebugMode() = DebugMode::UseCustomHeroesLevel() = false;
        Session::Debug()->m_heroesLevel.clear();
    }
    // Puts the component on a new object of its own. The returned reference stays valid only as
    // long as that object lives.
    template <class T>
    T& Add()
    {
        return SceneObject::Create("Tool").AddComponent<T>();
    }
};

TEST_F(DebugToolsTest, HeroesHaveCustomLevelsWhileBothSwitchesAreOn)
{
    const auto &wolf = m_settings.m_units.at(0), &bear = m_settings.m_units.at(3);
    DebugMode::SetCustomHeroLevel(wolf, 3);
    // A second call for the same hero overwrites the first, so 7 is expected and not 3.
    DebugMode::SetCustomHeroLevel(wolf, 7);
    DebugMode::UseCustomHeroesLevel() = true;
    // -1 means that no custom level applies. The level is already stored, but debug mode is still
    // off.
    EXPECT_EQ(DebugMode::CustomHeroLevel(wolf), -1);
    DebugMode::IsDebugMode() = true;
    EXPECT_EQ(DebugMode::CustomHeroLevel(wolf), 7);
    // A hero without an entry of its own counts as level 1 while both switches are on, so one
    // chosen hero affects all the others too.
    EXPECT_EQ(DebugMode::CustomHeroLevel(bear), 1);
}

TEST_F(DebugToolsTest, StopwatchesOfOneNameAreKeptApart)
{
    LogCapture log;
    // The log goes to the data folder of the device, so this points it at the folder of the test.
    DeviceStorage::SetDataFolder(m_folder);
    // Day 40 after the 1st of January is the 10th of February, the 41st day of the year, and that
    // number is in the file name.
    m_world.GetClock().SetDeviceDate(40 * 86'400.0); // the 10th of February
    const auto file = m_folder / "log-41.txt";
    Add<LogTime>();
    // Stopping a name that was never started must only report it, without creating the file.
    LogTime::StopLog("Load");
    EXPECT_FALSE(std::filesystem::exists(file));
    EXPECT_EQ(log.Lines().back().m_text, "Key not found Load");

    LogTime::StartLog("Load");
    m_world.Frame(0.25);
    LogTime::StartLog("Load");
    m_world.Frame(0.125);
    LogTime::StopLog("Load");
    m_world.Frame(0.125);
    LogTime::StopLog("Load");
    // A stop ends the latest start of its name: the first stop closes the second stopwatch after
    // 125 ms, the second stop closes the first one after 250 + 125 + 125 = 500 ms. The file has
    // the newest line on top, so 500 stands before 125.
    EXPECT_EQ(LocalFile::ReadText(file), "Load = 500\nLoad = 125\n");
}

TEST_F(DebugToolsTest, TheDeviceIsNamedOnTestServersOnly)
{
    auto& field = Add<InputField>();
    auto& display = field.Owner().AddComponent<DeviceDisplay>();
    using Quorvel::RequestManager, Quorvel::ServerType;
    // Prod comes second on purpose: the name shown for Dev must be cleared again, not just left
    // unset.
    for (const ServerType server : {ServerType::Dev, ServerType::Prod})
    {
        RequestManager::SetServer(server);
        display.UpdateDisplay();
        EXPECT_EQ(field.m_text, server == ServerType::Prod ? "" : RequestManager::AdvertisingID());
        EXPECT_EQ(field.m_interactable, server != ServerType::Prod);
    }
}

TEST_F(DebugToolsTest, OneFrameTimeIsShownThroughAllScenes)
{
    const Ref<FPSDisplay> first = Add<FPSDisplay>();
    m_world.Frame(0.1);
    // The second display is made while the first one lives, as happens when a scene brings its
    // own. It has to remove itself, while the first survives the change of scene.
    const Ref<FPSDisplay> second = Add<FPSDisplay>();
    m_world.LoadScene("Next");
    m_world.Frame(0.1);
    m_world.Frame(0.1);
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);
}

TEST_F(DebugToolsTest, TheToolsAreOffUnlessTheSettingsSayOtherwise)
{
    // The last false follows a true, so the tools must also be switched off actively and not just
    // stay off.
    for (const bool isOn : {false, true, false})
    {
        DebugMode::ShowTools() = isOn;
        SceneObject& tools = SceneObject::Create("Tools");
        SceneObject& object = SceneObject::Create("Developers");
        // An active object could run its component before m_tools is set. Activating it afterwards
        // is what applies the setting.
        object.SetActive(false); // until it is filled
        object.AddComponent<DeveloperTools>().m_tools = tools;
        object.SetActive(true);
        EXPECT_EQ(tools.IsActive(), isOn);
        EXPECT_EQ(TrackingAnalytics::Debug(), isOn);
    }
}

TEST_F(DebugToolsTest, TheSpaceKeyHidesTheInterfaceButNotWhileSomebodyWrites)
{
    InstallInput(m_world);
    SceneObject& part = SceneObject::Create("Part");
    Add<DisableUI>().Objects = {part};
    auto& field = Add<InputField>();
    // A press needs both events, each with a frame of its own; without the release the next press
    // wouldn't be a new one.
    const auto press = [&]
    {
        Input::Feed({Input::Event::Kind::KeyDown, static_cast<int>(Key::Space), {}, 0, {}});
        m_world.Frame(0.1);
        Input::Feed({Input::Event::Kind::KeyUp, static_cast<int>(Key::Space), {}, 0, {}});
        m_world.Frame(0.1);
    };
    press();
    EXPECT_FALSE(part.IsActive());
    // While an input field is selected, a space belongs to its text. The part was hidden by the
    // first press and has to stay hidden here; without the check it would show again.
    EventSystem::Select(&field.Owner());
    press();
    EXPECT_FALSE(part.IsActive());
    EventSystem::Select(nullptr);
    press();
    EXPECT_TRUE(part.IsActive());
    // The input state isn't owned by the world of this test, so it is cleared before the next test
    // runs.
    Input::Reset();
}

TEST_F(DebugToolsTest, TheLogTellsWhichMeshesCanBeRead)
{
    auto& full = Add<MeshRenderer>();
    full.m_mesh = std::make_shared<Mesh>();
    full.m_mesh->SetPoints({{0, 0, 0}, {1, 0, 0}, {0, 0, 1}});
    full.Owner().AddComponent<LogMeshStats>();
    // The capture begins after the component was added, so the line that is counted has to come
    // from the frame.
    LogCapture log;
    m_world.Frame(0.1);
    EXPECT_EQ(log.Count("True"), 1);

    // This object has no renderer and therefore no mesh; it must log "False" instead of failing.
    Add<LogMeshStats>();
    m_world.Frame(0.1);
    EXPECT_EQ(log.Count("False"), 1);
}
} // namespace
