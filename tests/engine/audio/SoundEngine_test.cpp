/*
 * Plays the game's real sound banks through the engine and checks which sounds are listed as
 * playing, what is logged, and how the rendered samples measure. Tests that need sound call Open,
 * then LoadBanks, then post events; the list of playing sounds moves on through Update. The engine
 * is static and so shared by the tests, which is why the fixture closes it after each one. Two
 * clocks matter: the step given to Update and the real time that the sound needs to play. The last
 * test leaves the engine aside and renders the samples directly.
 */
#include "engine/audio/AudioSetup.h"
#include "engine/audio/ClipPlayer.h"
#include "engine/audio/SoundBank.h"
#include "engine/audio/SoundEngine.h"
#include "engine/audio/Synthesizer.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"

#include <SDL2/SDL.h>
#include <cmath>
#include <gmock/gmock.h>
#include <numbers>
#include <thread>

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class SoundEngineTest : public testing::Test
{
protected:
    void SetUp() override { RegisterAudioTypes(); }
    // Runs while m_world and m_log still exist. Without it, the banks of one test would still be
    // loaded in the next, and the test of unknown events relies on starting without them.
    void TearDown() override { SoundEngine::Close(); }

    void LoadBanks()
    {
        SoundEngine::LoadBank("Init");
        SoundEngine::LoadBank("Game");
    }
    /// Updates the sounds every 10 ms until the condition holds, for at most ten seconds.
    template <class F>
    bool RunUntil(F p_condition, float p_step = 0.01f)
    {
        // The sleep gives the sound real time to play, while p_step alone decides how far the
        // engine's own time moves. With a step of 0 only the real time passes.
        for (int i = 0; i < 1000 && !p_condition(); ++i)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            SoundEngine::Update(p_step);
        }
        // Asks once more, so that a condition met by the very last update still counts.
        return p_condition();
    }
    /// Plays the event's sound to its end. From then on its samples are there.
    bool Rehearse(const char* p_event)
    {
        SoundEngine::PostEvent(p_event);
        // With steps above 0, the sound would be dropped on a busy machine, because its samples come too late.
        return RunUntil([] { return SoundEngine::Playing().empty(); }, 0);
    }

    // Declared before the world and so destroyed after it: the log is still captured while the
    // world goes down.
    LogCapture m_log;
    World m_world;
};

TEST_F(SoundEngineTest, TheBanksKnowEveryEventThatTheGamePosts)
{
    // No Open is needed here, since unknown events are reported as soon as the banks are loaded,
    // with or without a device.
    LoadBanks();
    for (const char* event : {"Misc_SFX_On",
                              "Misc_SFX_Off",
                              "Misc_Music_On",
                              "Misc_Music_Off",
                              "Amb_Start",
                              "Music_Camp",
                              "Music_Battle",
                              "Music_Battle_Replay",
                              "Screen_Camp",
                              "Screen_Plan",
                              "Screen_Battle",
                              "Screen_Map",
                              "UI_Disconnect",
                              "UI_PopUp",
                              "UI_Negative",
                              "UI_Clic_BuildingPlace",
                              "UI_Generic_Light",
                              "UI_DialogBubble",
                              "UI_Gem",
                              "UI_Jade",
                              "UI_Gold",
                              "UI_Helmet",
                              "UI_Reward",
                              "UI_Selection",
                              "UI_Validation",
                              "UI_TurtleSquad",
                              "UI_ChestAvailable",
                              "UI_Plan_Timer",
                              "UI_AttackPlace",
                              "Action_TurtleComing",
                              "Action_TurtleLanding",
                              "Action_Count",
                              "Action_HeroUp",
                              "Action_CloudMap",
                              "Action_BuildUp",
                              "Action_NewTurtle",
                              "Action_Victory",
                              "Action_Victory_Music",
                              "Action_Defeat",
                              "Action_Defeat_Music",
                              "Action_BannerTaken",
                              "Action_BannerPut",
                              "Troop_KnightValidation",
                              "Troop_PaladinShield_Break",
                              "Hero_WitchSpecial",
                              "Hero_PretressSpecial_Feedback",
                              "Hero_PretressSpecial_Feedback_Stop",
                              "Hero_SculptorSpecial_Feedback",
                              "Hero_SculptorSpecial_Feedback_Stop",
                              "Hero_MageSpecial_Feedback",
                              "Hero_MageSpecial_Feedback_Stop",
                              "Hero_FireNoviceSpecial_Feedback",
                              "Hero_FireNoviceSpecial_Feedback_Stop",
                              "Hero_AyazaSpecial1_Feedback",
                              "Hero_AyazaSpecial1_FeedbackStop",
                              "Hero_Nomad_Feedback",
                              "Hero_Nomad_Feedback_Stop",
                              "Hero_Paladin_Special_Feedback_Start",
                              "Hero_Paladin_Special_Feedback_Stop",
                              "Hero_Paladin_Special_FeedbackAngel_Start",
                              "Hero_Paladin_Special_FeedbackAngel_Stop",
                              "Hero_Pretress_IceMine_Taken",
                              "Hero_Pretress_IceMine_Put",
                              "Hero_Paladin_ShieldTaken",
                              "Hero_Paladin_ShieldPut",
                              "Hero_Nomad_RavenWings",
                              "Hero_Nomad_RavenTaken",
                              "Hero_MageOrb_Taken",
                              "Hero_MageOrb_Put",
                              "Hero_FireNovice_FireBall_Taken",
                              "Hero_FireNovice_FireBall_Put",
                              "Hero_AyazaDeer_Taken",
                              "Hero_AyazaDeer_Put",
                              "Hero_AlchimistGrenade_Taken",
                              "Hero_AlchimistGrenade_Put"})
        SoundEngine::PostEvent(event);
    for (const char* parameter : {"Screen_loading", "Zoom", "BattleTime"})
        SoundEngine::SetParameter(parameter, 1);
    // The texts are copied so that a failing test prints the lines themselves, and with them the
    // names of the unknown events.
    std::vector<std::string> lines;
    for (const auto& line : m_log.Lines())
        lines.push_back(line.m_text);
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(SoundEngineTest, AnUnknownEventIsOneLogLine)
{
    SoundEngine::PostEvent("UI_Nothing");
    EXPECT_EQ(m_log.Lines().size(), 0u) << "without banks nobody can tell";
    LoadBanks();
    SoundEngine::PostEvent("UI_Nothing");
    SoundEngine::PostEvent("UI_Nothing");
    // Two posts of the same unknown name give one line, so an event that is posted again and again
    // cannot flood the log.
    EXPECT_EQ(m_log.Lines().size(), 1u);
    EXPECT_EQ(m_log.Count("UI_Nothing"), 1);
    // 0 is the answer for a bank that cannot be loaded. It stands last because the line counts
    // above must not include what this call may log.
    EXPECT_EQ(SoundEngine::LoadBank("Nowhere"), 0u);
}

TEST_F(SoundEngineTest, WithoutADeviceOneLineIsLoggedAndTheGameIsSilent)
{
    // SDL picks its audio driver when the subsystem starts, so it has to be shut down first or the
    // changed variable would have no effect.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    const char* const driver = SDL_getenv("SDL_AUDIODRIVER");
    // Copied at once, because the pointer from SDL_getenv may no longer be valid after the
    // variable is set.
    const std::string before = driver ? driver : "";
    SDL_setenv("SDL_AUDIODRIVER", "no-such-driver", 1);
    SoundEngine::Open();
    LoadBanks();
    SoundEngine::PostEvent("Music_Camp");
    SoundEngine::Update(0.1f);
    EXPECT_THAT(SoundEngine::Playing(), IsEmpty());
    // The one line covers everything since the test began: the failed Open is reported, and
    // loading, posting and updating after it add nothing.
    EXPECT_EQ(m_log.Lines().size(), 1u);
    // The checks above are EXPECT and not ASSERT, so that a failure does not skip this line and
    // leave the later tests without a driver.
    SDL_setenv("SDL_AUDIODRIVER", before.c_str(), 1);
}

TEST_F(SoundEngineTest, MusicChangesAndSwitchesSilenceOnlyTheirOwnSounds)
{
    SoundEngine::Open();
    LoadBanks();
    SoundEngine::PostEvent("Music_Battle_Replay");
    SoundEngine::PostEvent("Music_Camp");
    // Compares the whole list, so the battle music must be gone and the camp music must be there.
    // The change may take some updates, hence the waiting.
    EXPECT_TRUE(RunUntil([] { return SoundEngine::Playing() == std::vector<std::string>{"camp"}; }));

    SoundEngine::PostEvent("Misc_SFX_Off");
    SoundEngine::PostEvent("UI_Generic_Light");
    // The muted tap never enters the list, and the music that was already playing is left alone.
    EXPECT_THAT(SoundEngine::Playing(), ElementsAre("camp"));
    SoundEngine::PostEvent("Misc_SFX_On");
    SoundEngine::PostEvent("UI_Generic_Light");
    SoundEngine::PostEvent("UI_Generic_Light");
    EXPECT_THAT(SoundEngine::Playing(), ElementsAre("camp", "tap")) << "twice at the same moment is once";
    EXPECT_TRUE(RunUntil([] { return SoundEngine::Playing().size() == 1; })) << "it rings out";

    SoundEngine::StopAll();
    // No update comes in between: StopAll has to empty the list at once.
    EXPECT_THAT(SoundEngine::Playing(), IsEmpty());
}

TEST_F(SoundEngineTest, QuickTapsAreAllHeard)
{
    SoundEngine::Open();
    LoadBanks();
    // Posts one tap and tells whether it added a sound to the list. The list is read before
    // Update, because an update may remove sounds that have ended and so hide the new one.
    const auto tap = [](float p_pause)
    {
        const std::size_t before = SoundEngine::Playing().size();
        SoundEngine::PostEvent("UI_Validation");
        const bool sounds = SoundEngine::Playing().size() > before;
        SoundEngine::Update(p_pause);
        return sounds;
    };
    // The taps below use steps above 0, so the samples must be there beforehand.
    ASSERT_TRUE(Rehearse("UI_Validation"));
    for (int taps = 0; taps < 8; ++taps)
        EXPECT_TRUE(tap(0.3f)) << "those before still ring out, but nobody hears them";
    // One second without a tap, so that the eight before it do not count against the quick ones.
    SoundEngine::Update(1);
    int heard = 0;
    // Ten taps at 0, 0.04 and so on up to 0.36 s. Taps 0.3 s apart were all let through above; of
    // these, three are.
    for (int taps = 0; taps < 10; ++taps)
        heard += tap(0.04f);
    EXPECT_EQ(heard, 3) << "more at once would only be louder";
}

TEST_F(SoundEngineTest, ALargeBattleLeavesRoomForTheSongOfItsEnd)
{
    SoundEngine::Open();
    LoadBanks();
    ASSERT_TRUE(Rehearse("UI_Validation"));
    // Forty seconds pass for the engine but hardly any for the device, since nothing sleeps here.
    // That is how the channels fill up.
    for (int blows = 0; blows < 40; ++blows)
    {
        SoundEngine::PostEvent("UI_Validation");
        SoundEngine::Update(1); // it has faded, but its channel is still busy
    }
    SoundEngine::PostEvent("Action_Victory_Music");
    // Contains and not ElementsAre, because blows may still be in the list beside the song.
    EXPECT_THAT(SoundEngine::Playing(), Contains("triumph"));
}

TEST_F(SoundEngineTest, ALoopEndsWithItsStopEventOrItsObject)
{
    SoundEngine::Open();
    LoadBanks();
    SceneObject& hero = SceneObject::Create("Hero");
    SoundEngine::PostEvent("Hero_Nomad_Feedback", &hero);
    SoundEngine::PostEvent("Hero_MageSpecial_Feedback");
    SoundEngine::PostEvent("Hero_MageSpecial_Feedback_Stop");
    // The stop event must end the mage's loop and leave the nomad's, which belongs to the hero, in
    // place.
    EXPECT_TRUE(RunUntil([] { return SoundEngine::Playing() == std::vector<std::string>{"raven"}; }));
    // No stop event is posted for this loop, so the end of its object has to be enough.
    DestroyNow(&hero);
    EXPECT_TRUE(RunUntil([] { return SoundEngine::Playing().empty(); }));
}

TEST_F(SoundEngineTest, ClipPlayersIgnoreTheMuteEvents)
{
    SoundEngine::Open();
    LoadBanks();
    SoundEngine::PostEvent("Misc_Music_Off");
    auto& player = SceneObject::Create("Player").AddComponent<ClipPlayer>();
    player.m_clip = "Game/camp";
    player.m_loop = true;
    player.Play();
    player.PlayOneShot("Game/tap", 0.5f);
    // The music is muted by event, yet the looped clip plays. Clips are listed by their path, with
    // a suffix when looped, so they can be told from the sounds of events.
    EXPECT_THAT(SoundEngine::Playing(), ElementsAre("Game/camp looped", "Game/tap"));
    EXPECT_TRUE(RunUntil([] { return SoundEngine::Playing().size() == 1; })) << "it rings out";
    // Destroying the owner takes the player with it, so the reference must not be used from here
    // on.
    DestroyNow(&player.Owner());
    EXPECT_TRUE(RunUntil([] { return SoundEngine::Playing().empty(); }));
}

/// The loudest moment on a phone's speaker, which hardly plays anything below 400 Hz. In dB; 0 is full scale.
static double LoudnessOnAPhone(const std::vector<std::int16_t>& p_samples)
{
    // Stands for tan(pi * 400 / rate), which for so small an angle is nearly the angle itself: at
    // 44100 Hz it would be 0.0285, with an error below 0.1 %.
    constexpr double kSlope = 400 * std::numbers::pi / kSampleRate;
    // The values are 2 * cos(67.5°) and 2 * cos(22.5°). With them the two filters in a row form a
    // Butterworth high-pass of fourth order, flat above 400 Hz and falling by 24 dB an octave
    // below.
    constexpr double kDamping[] = {0.765, 1.848}; // of two high-pass filters, each of 12 dB an octave
    // The number of sample pairs in 50 ms, over which the power is averaged.
    constexpr double kMoment = kSampleRate / 20;
    // The loudest power starts at 1e-9 and not at 0, so that silence gives -90 dB instead of the
    // logarithm of zero.
    double low[2] = {}, band[2] = {}, power = 0, loudest = 1e-9;
    // Left and right take turns in the samples, so each step reads one pair and the size must be
    // even.
    for (std::size_t i = 0; i < p_samples.size(); i += 2)
    {
        // The mean of both sides, scaled to -1 to 1: 16384 on each side gives 32768 / 65536 = 0.5.
        double sample = (p_samples[i] + p_samples[i + 1]) / 65536.0;
        for (const int stage : {0, 1})
        {
            const double damping = kDamping[stage] + kSlope;
            sample = (sample - low[stage] - damping * band[stage]) / (1 + kSlope * damping);
            // Needs the band value from before this sample, so it must come ahead of the next
            // line. The high-pass output stays in sample and is the input of the second stage.
            low[stage] += 2 * kSlope * (band[stage] + kSlope * sample);
            band[stage] += 2 * kSlope * sample;
        }
        // A running mean that forgets slowly: after 50 ms of a steady tone it has reached about 63
        // % of the tone's power, so a single spike hardly counts.
        power += (sample * sample - power) / kMoment;
        loudest = std::max(loudest, power);
    }
    // Ten and not twenty times the logarithm, because this is already a power: 0.01 gives -20 dB.
    return 10 * std::log10(loudest);
}

/// Every sound of the game must be loud enough, on a phone too, never cut off at the top, and without a click at its ends.
TEST_F(SoundEngineTest, EverySoundIsCleanAndHeard)
{
    // The instruments of all files are gathered first, since a sound may name one from another
    // file. If two files use the same name, the first one inserted stays.
    std::map<std::string, Instrument> instruments;
    const auto files = Assets::LoadAll<SoundFile>();
    for (const auto& file : files)
        instruments.insert(file->m_instruments.begin(), file->m_instruments.end());
    for (const auto& file : files)
        for (auto [name, sound] : file->m_sounds)
        {
            SCOPED_TRACE(name);
            // The sound is a copy, so filling in its instruments leaves the loaded file as it was.
            // An unknown instrument makes at() throw, which fails the test.
            for (SoundPart& part : sound.m_parts)
                part.m_played = instruments.at(part.m_instrument);
            const auto samples = RenderSound(sound);
            // Also protects the lines below, which divide by the size and read the last pair.
            ASSERT_GT(samples.size(), 2000u);
            int loudest = 0, steepest = 0;
            double power = 0;
            for (std::size_t i = 0; i < samples.size(); ++i)
            {
                loudest = std::max(loudest, std::abs(samples[i]));
                power += static_cast<double>(samples[i]) * samples[i];
            }
            // The root of the mean square as a part of full scale. The limit of 0.005 is about -46
            // dB.
            const double level = std::sqrt(power / static_cast<double>(samples.size())) / 32768;
            // The highest sample must hit the peak that the sound asks for: with 0.5 that is
            // 16383.5, give or take 2.
            EXPECT_NEAR(loudest, sound.m_peak * 32767, 2);
            EXPECT_GT(level, 0.005);
            EXPECT_GT(LoudnessOnAPhone(samples), -32);
            // A loop jumps from its last pair to its first, so the step between them must be
            // small. Other sounds come from silence and return to it, so both ends must be near 0.
            // The index size - 2 is the left side of the last pair.
            if (sound.m_loop)
                steepest = std::abs(samples[0] - samples[samples.size() - 2]);
            else
                steepest = std::max(std::abs(samples[0]), std::abs(samples[samples.size() - 2]));
            EXPECT_LT(steepest, 1500) << "a click";
        }
}
