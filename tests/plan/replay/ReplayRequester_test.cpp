#include "plan/replay/ReplayRequester.h"

#include "plan/replay/PackedReplay.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayDetailsRequester.h"
#include "plan/replay/ReplayEvents.h"
#include "session/SessionFixture.h"

#include <gmock/gmock.h>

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
    /// Watches it until it is open or the screen is clear again.
    void Watch(const std::shared_ptr<Replay>& p_replay)
    {
        p_replay->Watch(DefenseLogOrigin::List);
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
    other->Watch(DefenseLogOrigin::List);
    Await([] { return !HttpClient::IsBusy(); });
    EXPECT_FALSE(other->DataLoaded()) << "one at a time";
    EXPECT_EQ(Session::State(), UserState::WatchingReplay);
    EXPECT_EQ(Session::ReplayCurrent(), replay);
    m_world.Frame(0);
    EXPECT_THAT(m_scenes, testing::ElementsAre("MapForest", "ReplayScene"));

    Watch(replay);
    EXPECT_EQ(watched->Take(), 3);
    ASSERT_EQ(m_server.Calls().size(), 1u);
    EXPECT_FALSE(m_server.Calls()[0].has_header("X_API_TOKEN") || m_server.Calls()[0].has_header("Cookie"));
}

TEST_F(ReplayRequesterTest, WhateverComesInsteadLeavesThePlayerWhereHeIs)
{
    const std::string good = Pack(m_battle);
    std::string changed = good;
    changed[20] ^= 1;
    const std::string bodies[] = {
        "",
        "no replay",
        good.substr(0, good.size() - 16),
        good.substr(0, good.size() - 1),
        changed,
        CryptoSystem::EncryptionBytes(m_battle), // not packed
        Pack(""),
        Pack(m_battle.substr(0, 40)),
        Pack("[1, 2]"),
        Pack(std::string(5000, '[')),
        Pack(std::string(64 << 20, '0')), // a bomb
    };
    for (const std::string& body : bodies)
    {
        m_server.SetAnswer(body);
        const auto replay = Shared(m_server.Address());
        Watch(replay);
        EXPECT_FALSE(replay->DataLoaded()) << body.substr(0, 20);
        EXPECT_EQ(Session::State(), UserState::EditingActive);
    }
    m_server.SetAnswer(good, 404);
    Watch(Shared(m_server.Address()));
    m_server.SetAnswer([](const httplib::Request&, httplib::Response& p_reply) { p_reply.set_redirect("file:///etc/hostname"); });
    Watch(Shared(m_server.Address()));
    m_server.SetAnswer(&ScriptedServer::Endless);
    Watch(Shared(m_server.Address()));
    m_server.SetAnswer(good);
    for (const std::string& url : {std::string(), std::string("file:///etc/hostname"), std::string("nonsense")})
        Watch(Shared(url));
    Watch(Shared(m_server.Address(), "MapMoon"));
    EXPECT_EQ(Session::State(), UserState::EditingActive);
    Watch(Shared(m_server.Address()));
    EXPECT_EQ(Session::State(), UserState::WatchingReplay) << "the next one can be watched";
}
} // namespace
