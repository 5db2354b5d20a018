// When attacks and watched replays are filmed, and when the recorder stops.
#include "plan/video/ReplayKitSystem.h"

#include "app/AllTypes.h"
#include "engine/platform/Log.h"
#include "plan/video/ReplayShare.h"
#include "session/SessionFixture.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

// The scripted recorder films nothing and writes each call into the journal of ServiceCalls. Tests
// change the session's state, publish battle events and compare the journal with the calls they
// expect.
class ReplayKitTest : public SessionFixture
{
protected:
    ReplayKitTest()
    {
        RegisterAllTypes();
        ReplayKitSystem::SetRecordEnabled(true);
        // The recorder must be in place before the kit starts. A test that changes to a device
        // without one therefore starts another kit as well.
        ScreenRecorder::Use(m_recorder);
        StartKit();
        auto& share = SceneObject::Create("Share").AddComponent<ReplayShare>();
        share.m_buttonShare = &SceneObject::Create("Button");
        m_share = &share;
        Frame();
        // Throws away what the start has written, so that each test begins with an empty journal.
        TakeCalls();
    }
    // The recorder is set for the whole program and would otherwise stay in use after this test.
    ~ReplayKitTest() override { ScreenRecorder::Use(nullptr); }

    void StartKit()
    {
        m_kit = &SceneObject::Create("Game").AddComponent<ReplayKitSystem>();
        // Answers of services are delivered after the world's frame, so the kit can act on one
        // from the first frame only in the second.
        Frame();
        Frame();
    }
    void Frame(double p_seconds = 0.1)
    {
        m_world.Frame(p_seconds);
        ServiceCalls::Deliver();
    }
    // Taking the calls also empties the journal, so each check sees only what happened since the
    // last one.
    static std::vector<std::string> TakeCalls() { return std::exchange(ServiceCalls::Journal(), {}); }
    bool ButtonShows()
    {
        Frame();
        return m_share->m_buttonShare->IsActive();
    }
    template <typename Event>
    void Tell(UserState p_state)
    {
        // The state comes first because listeners are called inside Publish and choose by the
        // state whether to film. The frame afterwards delivers the recorder's answer.
        Session::SetState(p_state);
        NotificationSystem::Publish(Event());
        Frame();
    }

    const std::shared_ptr<ScriptedScreenRecorder> m_recorder = std::make_shared<ScriptedScreenRecorder>();
    Ref<ReplayKitSystem> m_kit;
    Ref<ReplayShare> m_share;
};

constexpr const char* kStart = "recorder start with microphone";

// Follows one attack from start to sharing. The film begins with the observation phase, and the
// start of the battle must not begin a second one.
TEST_F(ReplayKitTest, AnAttackIsFilmedUntilItsResultHasBeenSeen)
{
    Tell<BattleObservationPhaseEvent>(UserState::PlayingActive);
    Tell<BattleStartEvent>(UserState::PlayingActive);
    EXPECT_THAT(TakeCalls(), ElementsAre(kStart));
    EXPECT_FALSE(ButtonShows());

    Tell<BattleResultDisplayEvent>(UserState::PlayingActive);
    // Film goes on for a while after the result: 0.1 s in Tell and 5 times 0.2 s make 1.1 s
    // without a stop. Three more frames make 1.7 s, and by then it has stopped, once.
    for (int i = 0; i < 5; ++i)
        Frame(0.2);
    EXPECT_THAT(TakeCalls(), IsEmpty());
    for (int i = 0; i < 3; ++i)
        Frame(0.2);
    EXPECT_THAT(TakeCalls(), ElementsAre("recorder stop"));
    Tell<BattleExitEvent>(UserState::PlayingActive);
    // The film has already ended, so leaving the battle must not stop the recorder again.
    EXPECT_THAT(TakeCalls(), IsEmpty());

    EXPECT_TRUE(ButtonShows());
    m_share->Share();
    EXPECT_THAT(TakeCalls(), ElementsAre("recorder share"));
    // Switching recording off withdraws a finished film as well: the button goes, and a direct
    // call of Share does nothing.
    ReplayKitSystem::SetRecordEnabled(false);
    EXPECT_FALSE(ButtonShows());
    m_share->Share();
    EXPECT_THAT(TakeCalls(), IsEmpty());
}

// The state decides where the film begins: a watched replay skips the observation phase and starts
// with the battle, while a defence starts in neither.
TEST_F(ReplayKitTest, AReplayIsFilmedFromItsBattleAndADefenceNever)
{
    Tell<BattleObservationPhaseEvent>(UserState::WatchingReplay);
    EXPECT_THAT(TakeCalls(), IsEmpty());
    Tell<BattleStartEvent>(UserState::WatchingReplay);
    EXPECT_THAT(TakeCalls(), ElementsAre(kStart));
    Tell<BattleExitEvent>(UserState::WatchingReplay);
    TakeCalls();

    Tell<BattleObservationPhaseEvent>(UserState::PlayingPassive);
    Tell<BattleStartEvent>(UserState::PlayingPassive);
    EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(ReplayKitTest, LeavingTheBattleStopsTheRecorder)
{
    Tell<BattleObservationPhaseEvent>(UserState::PlayingActive);
    TakeCalls();
    // Published without Tell, so no frame runs before the check. A stop that waited for the next
    // frame would come after the state has changed.
    NotificationSystem::Publish(BattleExitEvent());
    EXPECT_THAT(TakeCalls(), ElementsAre("recorder stop")) << "inside the call: the client's state changes right after";

    // The player leaves before the recorder has started.
    Session::SetState(UserState::PlayingActive);
    NotificationSystem::Publish(BattleObservationPhaseEvent());
    // No frame has run since the start, so its answer is still on the way and the exit can't stop
    // anything yet. The wish is remembered: the stop follows once the answer is delivered, even
    // though the state is no longer a battle's.
    NotificationSystem::Publish(BattleExitEvent());
    Session::SetState(UserState::EditingActive);
    EXPECT_THAT(TakeCalls(), ElementsAre(kStart));
    Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("recorder stop"));
}

TEST_F(ReplayKitTest, ASessionThatStartsOverEndsTheFilm)
{
    Tell<BattleObservationPhaseEvent>(UserState::PlayingActive);
    TakeCalls();
    Session::SetState(UserState::Undefined);
    // Neither a battle's exit nor a frame comes before the check, so the reboot itself has to stop
    // the film.
    NotificationSystem::Publish(RebootEvent());
    EXPECT_THAT(TakeCalls(), ElementsAre("recorder stop"));
}

// Three ways to end without a film: the start fails, the stop fails, or there is no recorder. In
// each of them the share button stays hidden.
TEST_F(ReplayKitTest, AFaultLeavesNothingToShare)
{
    m_recorder->m_startFault = "no";
    Tell<BattleObservationPhaseEvent>(UserState::PlayingActive);
    Tell<BattleExitEvent>(UserState::PlayingActive);
    // After a failed start there is nothing to stop, so the journal holds the start alone.
    EXPECT_THAT(TakeCalls(), ElementsAre(kStart));
    EXPECT_FALSE(ButtonShows());

    m_recorder->m_startFault.reset();
    m_recorder->m_stopFault = "full";
    Tell<BattleObservationPhaseEvent>(UserState::PlayingActive);
    Tell<BattleExitEvent>(UserState::PlayingActive);
    Frame();
    EXPECT_FALSE(ButtonShows());

    ScreenRecorder::Use(nullptr); // this device has no recorder
    StartKit();
    Tell<BattleObservationPhaseEvent>(UserState::PlayingActive);
    Tell<BattleExitEvent>(UserState::PlayingActive);
    Frame();
    EXPECT_FALSE(ButtonShows());
}

TEST_F(ReplayKitTest, TheSwitchIsKept)
{
    // Loading right after setting shows that the switch is written at once and not at the end of
    // the session.
    ReplayKitSystem::LoadLocal();
    EXPECT_TRUE(ReplayKitSystem::RecordEnabled());
    ReplayKitSystem::SetRecordEnabled(false);
    ReplayKitSystem::LoadLocal();
    EXPECT_FALSE(ReplayKitSystem::RecordEnabled());

    ReplayKitSystem::SetRecordEnabled(true);
    // The temporary stream is closed at the end of this statement, so the text is in the file
    // before it is loaded. Recording was on in memory, and a file that can't be read turns it off.
    std::ofstream(m_folder / "rec.dat") << "broken";
    ReplayKitSystem::LoadLocal();
    EXPECT_FALSE(ReplayKitSystem::RecordEnabled());
    std::filesystem::remove(m_folder / "rec.dat");
    ReplayKitSystem::LoadLocal();
    EXPECT_FALSE(ReplayKitSystem::RecordEnabled());
}
} // namespace
