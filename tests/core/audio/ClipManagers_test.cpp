// Music and sounds that scenes play from clips of their own, at the volume that the player likes.
#include "core/CoreFixture.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "engine/audio/AudioSetup.h"
#include "engine/audio/SoundEngine.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"

#include <gmock/gmock.h>

namespace
{
using Quorvel::AudioPreferences, Quorvel::MusicManager, Quorvel::SoundManager;
using testing::ElementsAre, testing::IsEmpty;

// Each manager sits on one object with a ClipPlayer, whose m_volume is the base volume. The tests
// set the player's volume through the static functions and read the result from the recorded
// calls.
class ClipManagersTest : public CoreFixture
{
protected:
    ClipManagersTest()
    {
        RegisterAudioTypes();
        // m_sounds is a member and so exists before this body runs. It records this call too,
        // which is why TakeCalls removes "bank Game".
        SoundEngine::LoadBank("Game");
    }
    ~ClipManagersTest() override
    {
        SoundEngine::Close();
        PlayerPrefs::SetFolder("");
    }
    template <class T>
    T& Add(float p_baseVolume)
    {
        SceneObject& object = SceneObject::Create("Speaker");
        object.AddComponent<ClipPlayer>().m_volume = p_baseVolume;
        return object.AddComponent<T>();
    }
    /// The calls to SoundEngine since the last time, without the loading of the bank.
    std::vector<std::string> TakeCalls()
    {
        // Taken as a copy, since the capture is cleared before the list is returned.
        std::vector<std::string> calls = m_sounds.Calls();
        std::erase(calls, "bank Game");
        m_sounds.Clear();
        return calls;
    }

    LogCapture m_log;
    SoundCapture m_sounds;
};

TEST_F(ClipManagersTest, ThePlayersChoiceIsKept)
{
    AudioPreferences choice("Active", "Volume");
    // Neither key was stored before: creating the preferences writes the defaults, active and full
    // volume.
    EXPECT_EQ(PlayerPrefs::GetInt("Active"), 1);
    EXPECT_EQ(PlayerPrefs::GetFloat("Volume"), 1);
    std::vector<bool> switched;
    choice.OnAudioActivationEvent.Add(this, [&](bool p_isActive) { switched.push_back(p_isActive); });
    for (const float volume : {0.f, 0.5f, 0.8f})
        choice.SetAudioVolume(volume);
    // Volume 0 switches the audio off and 0.5 switches it on again. The step to 0.8 changes no
    // state and sends no event, so three calls give two entries.
    EXPECT_THAT(switched, ElementsAre(false, true));
    choice.OnAudioActivationEvent.Remove(this);
    choice.SetIsAudioActive(false);
    EXPECT_EQ(switched.size(), 2u);

    // A second object with the same keys finds what the first one stored.
    const AudioPreferences next("Active", "Volume");
    EXPECT_FALSE(next.IsAudioActive());
    EXPECT_FLOAT_EQ(next.AudioVolume(), 0.8f);
}

TEST_F(ClipManagersTest, MusicPlaysUntilAnotherIsRequested)
{
    auto& manager = Add<MusicManager>(0.5f);
    manager.m_musicDatabase = std::make_shared<Quorvel::MusicDatabase>();
    manager.m_musicDatabase->m_musicDirectoryPath = "Game";
    // Keys and files belong together by position: "home" plays camp, and "lost" points to nothing.
    manager.m_musicDatabase->m_keys = {"home", "lost"};
    manager.m_musicDatabase->m_files = {"camp", "nothing"};
    MusicManager::SetIsAudioActive(true);
    MusicManager::SetAudioVolume(0.5f);
    MusicManager::PlayMusic("home"); // ignored: the manager hasn't started yet
    m_world.Frame(0.1);
    const Ref<MusicManager> second = Add<MusicManager>(1);
    m_world.Frame(0.1);
    // One manager at a time: the later one is destroyed by the end of its first frame, and the
    // first goes on serving the static functions.
    EXPECT_FALSE(second);
    TakeCalls();

    MusicManager::PlayMusic("home");
    // The base volume 0.5 times the player's 0.5 gives 0.25.
    EXPECT_THAT(TakeCalls(), ElementsAre("clip stop", "clip stop", "clip Game/camp 0.25 looped"));
    MusicManager::StopMusic();
    MusicManager::PlayMusic("home");
    // The stop comes from StopMusic. Asking again for the key that was requested last starts no
    // clip, even though the music is silent now.
    EXPECT_THAT(TakeCalls(), ElementsAre("clip stop"));
    MusicManager::PlayMusic("");
    EXPECT_THAT(TakeCalls(), ElementsAre("clip stop", "clip Game/camp 0.25 looped"));
    MusicManager::SetIsAudioActive(false);
    MusicManager::PlayMusic("");
    EXPECT_THAT(TakeCalls(), ElementsAre("clip stop"));

    // The key is looked up even while the music is switched off, so both errors are logged: "lost"
    // has an entry without a file, "unknown" has no entry.
    MusicManager::PlayMusic("lost");
    MusicManager::PlayMusic("unknown");
    EXPECT_EQ(m_log.Count("[MusicDatabase GetAudioFilePathForKey] File not found for key lost path Game/nothing"), 1);
    EXPECT_EQ(m_log.Count("[MusicDatabase GetAudioFilePathForKey] No file set for key unknown"), 1);
}

TEST_F(ClipManagersTest, SoundsFollowThePlayersVolume)
{
    auto& manager = Add<SoundManager>(0.5f);
    SoundManager::SetIsAudioActive(true);
    SoundManager::SetAudioVolume(0.5f);
    m_world.Frame(0.1);
    TakeCalls();
    manager.PlayClip("", 1);
    EXPECT_THAT(TakeCalls(), IsEmpty());
    manager.PlayClipLoop("Game/camp", 0.5f);
    // The volume of the call, 0.5, is multiplied by the player's 0.5. The base volume isn't a
    // further factor, which would give 0.125.
    EXPECT_THAT(TakeCalls(), ElementsAre("clip volume 0.25", "clip stop", "clip Game/camp 0.25 looped"));
    // Without arguments the last clip is played again at its volume, but not looped.
    manager.PlayClip();
    EXPECT_THAT(TakeCalls(), ElementsAre("clip stop", "clip Game/camp 0.25"));
    SoundManager::SetAudioVolume(0);
    // Volume 0 silences a playing clip at once. Only the first call is compared, because others
    // may follow it.
    EXPECT_EQ(TakeCalls().front(), "clip stop");
    manager.PlayClipOneShot("Game/camp", 1);
    EXPECT_THAT(TakeCalls(), IsEmpty());
}
} // namespace
