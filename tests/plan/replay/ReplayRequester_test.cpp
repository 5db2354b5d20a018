/*
 * Plays recordings from a scripted server and checks when the game turns to the replay and when it
 * stays where it was. Watch on a Replay starts the download from its address; the body is then
 * decrypted, unpacked and parsed, and only a good one changes the session's state and loads the
 * scenes. PackReplay does the same steps backwards to make the bodies. Since downloads run beside
 * the game, the tests wait for HttpClient and then run a frame before they look at the scenes.
 */
#include "plan/replay/ReplayRequester.h"

#include "plan/replay/PackedReplay.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayDetailsRequester.h"
#include "plan/replay/ReplayEvents.h"
#include "session/SessionFixture.h"

#include <gmock/gmock.h>
#include <latch>

namespace
{
class ReplayRequesterTest : public SessionFixture
{
public:
    ReplayRequesterTest()
    {
        Session::SetState(UserState::EditingActive);
        Player().SetTutoState(TutorialState::Done);
    }

    // All replays made here share the id "r1", but they are separate objects, and each starts
    // without its recording.
    std::shared_ptr<Replay> Shared(const std::string& p_url, const std::string& p_map = "MapForest") const
    {
        return std::make_shared<Replay>(Value::Of({{"id", "r1"},
                                                   {"map_name_key", p_map},
                                                   {"created_at", 5},
                                                   {"passive_user_is_victorious", true},
                                                   {"active_user", "Bertram"},
                                                   {"url", p_url},
                                                   {"passive_user_loot", Value::NewDictionary()}}));
    }
    std::string Pack(const std::string& p_text) const { return PackReplay(p_text, m_folder); }
    /// Starts the replay, and waits until it is open or refused.
    void Watch(const std::shared_ptr<Replay>& p_replay)
    {
        p_replay->Watch(DefenseLogOrigin::List);
        // The client becomes idle after a failure as well as after a success, so the caller has to
        // look at the session's state to tell them apart.
        Await([] { return !HttpClient::IsBusy(); });
        m_world.Frame(0);
    }

    const std::string m_battle = R"({"version": 1, "userActiveArmy": {"squads": []}, "userPassiveArmy": {"squads": []}})";
};

TEST_F(ReplayRequesterTest, DownloadsAReplayOnceAndOpensIt)
{
    m_server.SetAnswer(Pack(m_battle));
    const auto watched = Counter<WatchReplayEvent>::Make();
    const auto replay = Shared(m_server.Address()), other = Shared(m_server.Address());
    replay->Watch(DefenseLogOrigin::List);
    // Asked for while the first download is still running, so it is turned away and not queued.
    other->Watch(DefenseLogOrigin::List);
    Await([] { return !HttpClient::IsBusy(); });
    EXPECT_FALSE(other->DataLoaded()) << "one at a time";
    EXPECT_EQ(Session::State(), UserState::WatchingReplay);
    EXPECT_EQ(Session::ReplayCurrent(), replay);
    m_world.Frame(0);
    EXPECT_THAT(m_scenes, testing::ElementsAre("MapForest", "ReplayScene"));

    Watch(replay);
    // One event for each of the three calls of Watch, even the refused one. The single request
    // below shows that the last call used the recording already loaded.
    EXPECT_EQ(watched->Take(), 3);
    ASSERT_EQ(m_server.Calls().size(), 1u);
    // The address comes with the replay's data and may lead to any host, so the player's token and
    // cookies must not go along.
    EXPECT_FALSE(m_server.Calls()[0].has_header("X_API_TOKEN") || m_server.Calls()[0].has_header("Cookie"));
}

/// The player left the game during the download, and the session starts over in the frame in which the recording arrives.
TEST_F(ReplayRequesterTest, DropsARecordingThatArrivesDuringASignIn)
{
    m_server.SetAnswer(Pack(m_battle));
    Shared(m_server.Address())->Watch(DefenseLogOrigin::List);
    HttpClient::Await();
    // The body is here, but no frame has handled it yet. If it were still used in the next one,
    // MapForest would appear among the scenes.
    Session::Reboot(false, false, false);
    m_world.Frame(0);
    EXPECT_FALSE(HttpClient::IsBusy());
    EXPECT_THAT(m_scenes, testing::ElementsAre("LoginScene"));
}

TEST_F(ReplayRequesterTest, GivesUpOnASilentServerAfterTheLongestWait)
{
    // Holds the server's answer back until count_down. The handler shares ownership, so the latch
    // lives as long as either side needs it.
    const auto isOver = std::make_shared<std::latch>(1);
    m_server.SetAnswer([isOver](const auto&, auto&) { isOver->wait(); });
    Shared(m_server.Address())->Watch(DefenseLogOrigin::List);
    // One pass is one second in four frames. The check at the start of the last pass comes after
    // exactly kLongestWait seconds and still finds the client busy; one second later it has to
    // have given up.
    for (int second = 0; second <= ReplayDetailsRequester::kLongestWait; ++second)
    {
        EXPECT_TRUE(HttpClient::IsBusy());
        m_world.Frame(0.25);
        for (int i = 0; i < 3; ++i)
            m_world.Frame(0.25);
    }
    EXPECT_FALSE(HttpClient::IsBusy());
    EXPECT_TRUE(m_world.Find("UIHelpInfo")) << "the player reads that it has failed";
    // Lets the waiting handler return, so that the server can answer the next request.
    isOver->count_down();
    m_server.SetAnswer(Pack(m_battle));
    Watch(Shared(m_server.Address()));
    EXPECT_EQ(Session::State(), UserState::WatchingReplay) << "the next one can be watched";
}

/// A recording of 200 soldiers who all fight as long as the longest battle lasts.
TEST_F(ReplayRequesterTest, TheLargestRecordingOfTheGameIsRead)
{
    // 105 * 5 / 2 is 262 in whole numbers: two and a half samples a second, each with 200
    // positions, which makes 52,400.
    constexpr int kUnits = 200, kSeconds = 105, kSamples = kSeconds * 5 / 2;
    Value frames = Value::NewList(), commands = Value::NewList();
    for (int i = 0; i < kSamples; ++i)
    {
        Value sample = Value::NewList();
        for (int unit = 0; unit < kUnits; ++unit)
            sample.Add(Value::Of({{"id", unit}, {"pos", "(-12.5, 0.0, -12.5)"}}));
        frames.Add(sample);
    }
    const auto add = [&](int p_second, const char* p_name, const Value& p_data) {
        commands.Add(Value::Of({{"f", p_second * 25}, {"c", p_name}, {"d", p_data}}));
    };
    // Four commands per soldier and second: 105 * 200 * 4 makes 84,000. Their frame numbers count
    // 25 to the second.
    for (int second = 0; second < kSeconds; ++second)
        for (int unit = 0; unit < kUnits; ++unit)
        {
            add(second, "CommandUnitTargeting", Value::Of({{"id", unit}, {"m", 1}, {"t", 7}}));
            add(second, "CommandUnitAction", Value::Of({{"id", unit}, {"s", "action.sword"}, {"t", 7}}));
            add(second, "CommandUnitLife", Value::Of({{"id", unit}, {"t", 0}, {"p", "(-12.5, 0.0, -12.5)"}, {"m", -20}, {"sourceId", 7}}));
            add(second, "CommandUnitAnimation", Value::Of({{"id", unit}, {"a", 1}}));
        }
    Value battle = ReadJson(m_battle).m_value;
    battle.Set("frames", frames);
    battle.Set("commands", commands);
    Replay replay;
    // Reads the packed bytes directly, without server or session, so only the limits of reading
    // itself can refuse them.
    ReplayDetailsRequester::ReadFile(replay, Pack(WriteJson(battle)));
    EXPECT_EQ(replay.m_commands.size(), commands.Size());
}

TEST_F(ReplayRequesterTest, ADamagedRecordingIsNotOpened)
{
    const std::string good = Pack(m_battle);
    std::string changed = good;
    // A single flipped bit inside the encrypted bytes; the length stays right, so only the content
    // can give it away.
    changed[20] ^= 1;
    // Cuts off the closing brace to add a list of 5,000,001 empty lists. The text is well-formed
    // and only about 15 MB long, but needs far more memory once parsed.
    std::string manyLists = m_battle.substr(0, m_battle.size() - 1) + R"(, "x": [[])";
    for (int i = 0; i < 5'000'000; ++i)
        manyLists += ",[]";
    manyLists += "]}";
    // The damage moves inward from body to body: first no valid encryption, then no compression,
    // then text that isn't a whole JSON object, and at last text that is too deep or too large.
    // 5000 open brackets would exhaust the stack of a parser that recurses without a limit.
    const std::string bodies[] = {
        "",
        "no replay",
        good.substr(0, good.size() - 16),
        good.substr(0, good.size() - 1),
        changed,
        CryptoSystem::EncryptionBytes(m_battle), // not compressed
        Pack(""),
        Pack(m_battle.substr(0, 40)),
        Pack("[1, 2]"),
        Pack(std::string(5000, '[')),
        Pack(std::string(64 << 20, '0')), // unpacks to 64 MB
        Pack(manyLists),
    };
    for (const std::string& body : bodies)
    {
        m_server.SetAnswer(body);
        // A new replay for each body, since one that had loaded its data wouldn't download again.
        const auto replay = Shared(m_server.Address());
        Watch(replay);
        EXPECT_FALSE(replay->DataLoaded()) << body.substr(0, 20);
        EXPECT_EQ(Session::State(), UserState::EditingActive);
    }
    // The body is good, so the status alone has to lead to the refusal.
    m_server.SetAnswer(good, 404);
    Watch(Shared(m_server.Address()));
    // The redirect leaves HTTP for a local file, which must not be opened as a recording. The same
    // address is tried directly below.
    m_server.SetAnswer([](const httplib::Request&, httplib::Response& p_reply) { p_reply.set_redirect("file:///etc/hostname"); });
    Watch(Shared(m_server.Address()));
    m_server.SetAnswer(&ScriptedServer::Endless);
    Watch(Shared(m_server.Address()));
    m_server.SetAnswer(good);
    for (const std::string& url : {std::string(), std::string("file:///etc/hostname"), std::string("nonsense")})
        Watch(Shared(url));
    // Differs from the last attempt below only in the map's key, so the key is what stops it.
    Watch(Shared(m_server.Address(), "MapMoon"));
    // Covers the seven attempts from the 404 on.
    EXPECT_EQ(Session::State(), UserState::EditingActive);
    Watch(Shared(m_server.Address()));
    EXPECT_EQ(Session::State(), UserState::WatchingReplay) << "the next one can be watched";
}
} // namespace
