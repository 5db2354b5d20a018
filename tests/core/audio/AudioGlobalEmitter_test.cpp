/*
 * Drives the static functions of AudioGlobalEmitter and compares the calls and event names that a
 * SoundCapture has recorded. Most tests begin with StartEmitter, which creates the emitter and
 * runs two frames, and then clear the capture so that the start itself isn't compared. The folder
 * m_folder links the parts: naming it as the persistent data path lets the emitter load its banks,
 * and audio.dat in it carries the switches from one emitter to the next.
 */
#include "core/CoreFixture.h"
#include "core/audio/AudioEmitter.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/storage/LocalFile.h"
#include "engine/audio/AudioSetup.h"
#include "engine/audio/SoundEngine.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderSetup.h"

#include <glm/geometric.hpp>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

class AudioGlobalEmitterTest : public CoreFixture
{
protected:
    AudioGlobalEmitterTest() { RegisterAudioTypes(); }
    // The body of the destructor runs before the members are destroyed, so m_sound still exists
    // while the engine closes.
    ~AudioGlobalEmitterTest() override { SoundEngine::Close(); }

    /// The emitter as the first scene has it, with the banks loaded and the switches read.
    void StartEmitter()
    {
        // Without this path the emitter would keep waiting and load no bank, as
        // LoadsTheBanksOnceTheStorageIsReady shows.
        PathManager::SetPersistentDataPath(m_folder.string());
        SceneObject& object = SceneObject::Create("Audio");
        object.AddComponent<AudioGlobalEmitter>().m_listener = SceneObject::Create("Listener", &object);
        m_world.Frame(0.1);
        m_world.Frame(0.1);
    }
    /// The stored file: its text stands between binary bytes.
    std::string Stored() const { return ReadBytes(m_folder / "audio.dat"); }

    SoundCapture m_sound;
};

TEST_F(AudioGlobalEmitterTest, WithoutAnEmitterNothingHappens)
{
    AudioGlobalEmitter::PostEvent("UI_PopUp");
    AudioGlobalEmitter::PostEvent("UI_PopUp", &SceneObject::Create("Popup"));
    AudioGlobalEmitter::SetRTPCValue("Zoom", 3);
    AudioGlobalEmitter::SetMusic("Music_Camp");
    AudioGlobalEmitter::StartAmbiance();
    AudioGlobalEmitter::SetMusicEnabled(false);
    // The request of the line above is dropped rather than remembered: with no emitter to hold the
    // switch, the answer stays true.
    EXPECT_TRUE(AudioGlobalEmitter::MusicEnabled());
    EXPECT_THAT(m_sound.Calls(), IsEmpty());
}

TEST_F(AudioGlobalEmitterTest, LoadsTheBanksOnceTheStorageIsReady)
{
    SceneObject::Create("Audio").AddComponent<AudioGlobalEmitter>();
    m_world.Frame(0.1);
    m_world.Frame(0.1);
    // Two frames without a data path leave no trace. The emitter looks again in later frames, so
    // one frame after the path is set brings both banks, Init before Game.
    EXPECT_THAT(m_sound.Calls(), IsEmpty());
    PathManager::SetPersistentDataPath(m_folder.string());
    m_world.Frame(0.1);
    EXPECT_THAT(m_sound.Calls(), ElementsAre("bank Init", "bank Game")) << "and without a file no switch event";
}

TEST_F(AudioGlobalEmitterTest, MusicAndAmbianceArePostedOnceUntilAReboot)
{
    StartEmitter();
    m_sound.Clear();
    AudioGlobalEmitter::SetMusic("Music_Camp");
    AudioGlobalEmitter::SetMusic("Music_Camp");
    AudioGlobalEmitter::SetMusic("Music_Camp", true);
    AudioGlobalEmitter::StartAmbiance();
    AudioGlobalEmitter::StartAmbiance();
    // Three requests for the same music give two events: the second is dropped as a repeat, and
    // the third gets through because of its true argument. The ambiance has no such argument here,
    // so two calls give one event.
    EXPECT_THAT(m_sound.Events(), ElementsAre("Music_Camp", "Music_Camp", "Amb_Start"));
    m_sound.Clear();
    // After this message the emitter no longer counts the music and the ambiance as playing, so
    // the same two requests post again.
    NotificationSystem::Publish(RebootEvent());
    AudioGlobalEmitter::SetMusic("Music_Camp");
    AudioGlobalEmitter::StartAmbiance();
    EXPECT_THAT(m_sound.Events(), ElementsAre("Music_Camp", "Amb_Start"));
}

TEST_F(AudioGlobalEmitterTest, TheSwitchesAreKeptAndAlwaysPosted)
{
    StartEmitter();
    m_sound.Clear();
    // Music is on already. The event is posted all the same, but the file is written only when a
    // switch changes.
    AudioGlobalEmitter::SetMusicEnabled(true);
    EXPECT_THAT(m_sound.Events(), ElementsAre("Misc_Music_On"));
    EXPECT_FALSE(std::filesystem::exists(m_folder / "audio.dat")) << "nothing changed";

    AudioGlobalEmitter::SetSoundsEnabled(false);
    // Both switches are stored as text, also the one that wasn't touched.
    EXPECT_THAT(Stored(), testing::HasSubstr(R"({"music":"True","sounds":"False"})"));
    m_sound.Clear();
    // A second emitter takes the part of the next start. It finds the file and posts one event for
    // each stored switch, so music that is on gets its event too.
    StartEmitter();
    EXPECT_THAT(m_sound.Events(), ElementsAre("Misc_Music_On", "Misc_SFX_Off"));
    EXPECT_FALSE(AudioGlobalEmitter::SoundsEnabled());
}

TEST_F(AudioGlobalEmitterTest, ReadsSwitchesInAnyCaseAndIgnoresOtherValues)
{
    struct
    {
        // Content of audio.dat before the emitter starts; m_events are the events that must follow
        // from it.
        Value m_stored;
        std::vector<std::string> m_events;
    } const cases[] = {{Value::Of({{"music", "false"}, {"sounds", "TRUE"}}), {"Misc_Music_Off", "Misc_SFX_On"}},
                       {Value::Of({{"music", "perhaps"}, {"sounds", "false"}}), {"Misc_SFX_Off"}},
                       {Value::Of({{"other", "false"}}), {}}};
    for (const auto& each : cases)
    {
        // The file must be in place before StartEmitter, because the switches are read during the
        // start. Each key is judged alone: "perhaps" posts nothing for the music, yet the "false"
        // beside it still posts Misc_SFX_Off.
        LocalFile::Write(m_folder / "audio.dat", each.m_stored);
        m_sound.Clear();
        StartEmitter();
        EXPECT_EQ(m_sound.Events(), each.m_events) << each.m_stored.ToText();
    }
    // These bytes are no stored value. The emitter takes that like a missing file: no event, and
    // music counts as on.
    WriteBytes(m_folder / "audio.dat", "torn");
    m_sound.Clear();
    StartEmitter();
    EXPECT_THAT(m_sound.Events(), IsEmpty());
    EXPECT_TRUE(AudioGlobalEmitter::MusicEnabled());
}

TEST_F(AudioGlobalEmitterTest, EventsOfObjectsAndContent)
{
    StartEmitter();
    m_sound.Clear();
    SceneObject& object = SceneObject::Create("Chest");
    auto& emitter = object.AddComponent<AudioEmitter>();
    emitter.m_eventOnStart = "UI_ChestAvailable";
    emitter.m_eventOnDestroy = "UI_Reward";
    m_world.Frame(0.1);
    // The event for the destruction is still heard, while UI_Gem is dropped because its object is
    // already marked as destroyed when it is posted.
    Destroy(&object);
    AudioGlobalEmitter::PostEvent("UI_Gem", &object);
    m_world.Frame(0.1);
    EXPECT_THAT(m_sound.Events(), ElementsAre("UI_ChestAvailable", "UI_Reward")) << "a destroyed object makes no sound";
}

TEST_F(AudioGlobalEmitterTest, TheListenerStandsWhereThePlayerLooks)
{
    RegisterRenderTypes();
    StartEmitter();
    SceneObject& eye = SceneObject::Create("Camera");
    eye.m_tag = "MainCamera";
    eye.AddComponent<Camera>().m_nearPlane = 0.1f;
    eye.SetPosition({3, 25, -20});
    eye.SetLocalEuler({45, 0, 0});
    m_world.Frame(0.1);
    const glm::vec3 place = AudioGlobalEmitter::Instance()->m_listener->Position();
    // The view is tilted 45 degrees down, so it loses as much height as it gains in z. From (3,
    // 25, -20), 20 forward and 20 down lead to (3, 5, 0).
    EXPECT_LT(glm::distance(place, {3, 5, 0}), 0.01f) << place.x << " " << place.y << " " << place.z;
}
