// The game asks for the state of the world from time to time: once in each period, whatever happened before.
#include "app/GameFixture.h"
#include "session/content/SettingsContent.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

namespace
{
// The test runs the game for a number of periods and compares the batches that the server received
// meanwhile. PollsWithin clears the server's record, lets the game live and turns each batch into
// one line of text, so an expectation covers the number of polls as well as the order of their
// requests.
class WorldmapPullTest : public GameFixture
{
protected:
    std::vector<std::string> PollsWithin(double p_seconds)
    {
        m_server->Control().ForgetBatches();
        Live(p_seconds);
        std::vector<std::string> polls;
        // A batch with a single request is left out; only two or more requests together count as a
        // poll.
        for (const Server::Received& batch : m_server->Control().Batches())
            if (batch.m_requests.size() > 1)
                polls.push_back(fmt::format("{}", fmt::join(batch.m_requests, " ")));
        return polls;
    }
};

TEST_F(WorldmapPullTest, OncePerPeriodAlsoAfterAReboot)
{
    constexpr const char* kAll =
        "league_status world_ranking_status user_money_get league_get replays_status world_map_refresh mission_status team_status";
    constexpr const char* kInBattle = "replays_status world_map_refresh mission_status team_status";
    const auto player = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    const double period = SettingsContent::RatePollingRequests();
    Live(1.5 * period); // into the middle of a period
    EXPECT_THAT(PollsWithin(2 * period), testing::ElementsAre(kAll, kAll));

    // The reboot falls into the middle of a period. A timer that outlived it beside a new one
    // would show as additional lines below.
    Session::Reboot(false, false, false);
    Frame();
    ASSERT_TRUE(ReachCamp());
    Live(1.5 * period);
    EXPECT_THAT(PollsWithin(2 * period), testing::ElementsAre(kAll, kAll));

    Session::SetState(UserState::PlayingActive);
    EXPECT_THAT(PollsWithin(period), testing::ElementsAre(kInBattle)) << "the league waits for the end of the battle";
}
} // namespace
