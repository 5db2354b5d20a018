// From the first start to the camp, and what the player finds there.
#include "app/GameFixture.h"
#include "app/WorldText.h"

#include <gmock/gmock.h>
#include <regex>

namespace
{
using testing::Contains;
using testing::HasSubstr;

// These are the names of requests sent in one batch, as TakeRequests() gives them: separated by
// spaces, in the order of sending. kTables ends with a space and kWorld begins with one, so
// exactly one name fits between them: "session_get" or "login". A request that is added, dropped
// or moved at the start has to be changed here as well.
constexpr const char* kTables = "content_revision_exchange_rate content_revision_league content_revision_unit "
                                "content_revision_conquest_reward content_revision_team content_revision_settings ";
constexpr const char* kWorld = " heroes_get troops_get camps_get mines_get storages_get army_get user_zerkavons_get world_map_refresh "
                               "world_map_get mission_status league_status world_ranking_status user_money_get league_get replays_get "
                               "event_log_get";

using SignInTest = GameFixture;

/// The world as text, without what the mine makes meanwhile.
std::string DescribeWorldAtRest()
{
    // "holds 37" becomes "holds some"; otherwise a restart a little later would look like another
    // world.
    return std::regex_replace(DescribeWorld(), std::regex("holds \\d+"), "holds some");
}

TEST_F(SignInTest, ANewPlayerGetsAnAccountAndComesBackToIt)
{
    const auto player = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    EXPECT_THAT(TakeRequests(), Contains(kTables + std::string("session_get") + kWorld));
    const std::string world = DescribeWorldAtRest();
    for (const char* part : {"Ann: 0 trophies", "850 of 4200 Freemium1", "12 of 12 troops", "Bell Meadow: Ann", "Old Bertram"})
        EXPECT_THAT(world, HasSubstr(part));

    StartGame();
    ASSERT_TRUE(ReachCamp());
    EXPECT_THAT(TakeRequests(), Contains(kTables + std::string("session_get") + kWorld));
    EXPECT_EQ(DescribeWorldAtRest(), world);

    // Without its session the game has to log in, and the unchanged world below shows that it
    // finds the same account.
    Session::UserCurrent()->CleanAuth(true, false);
    StartGame();
    ASSERT_TRUE(ReachCamp());
    EXPECT_THAT(TakeRequests(), Contains(kTables + std::string("login") + kWorld));
    EXPECT_EQ(DescribeWorldAtRest(), world);
    // One line above the level Info in any of the three starts fails the test and is shown with
    // its text.
    for (const auto& line : m_log.Lines())
        EXPECT_EQ(line.m_level, LogLevel::Info) << line.m_text;
}
} // namespace
