/*
 * Checks how a battle's reward is chosen by the share of capture points held, from 0 to 1. Six
 * tiers run from epic defeat to perfect victory. They are filled from JSON or from a list of
 * prices, and an extra reward can be added on top.
 */
#include "battle/flow/BattleReward.h"

#include "engine/object/Json.h"

#include <gtest/gtest.h>

namespace
{
BattleReward TrophiesByTier()
{
    return BattleReward(ReadJson(R"({"epic_defeat": {"trophies": 1}, "total_defeat": {"trophies": 2}, "defeat": {"trophies": "3"},
        "victory": {"trophies": 4}, "good_victory": {"trophies": 5}, "perfect_victory": {"trophies": 6, "Premium": 2}})")
                            .m_value);
}

TEST(BattleRewardTest, TheShareOfCapturePointsChooses)
{
    struct Case
    {
        int m_secured;
        int m_total;
        int m_trophies;
    };
    const BattleReward reward = TrophiesByTier();
    // The tiers change between these shares: 1 of 4 is still a total defeat but 3 of 10 a defeat,
    // and 7 of 10 pays the same as 2 of 4.
    for (const Case& each : {Case{0, 4, 1}, Case{1, 4, 2}, Case{3, 10, 3}, Case{2, 4, 4}, Case{7, 10, 4}, Case{3, 4, 5}, Case{4, 4, 6}})
        EXPECT_EQ(reward.ComputeRewardTrophiesPoint(static_cast<float>(each.m_secured) / static_cast<float>(each.m_total)), each.m_trophies)
            << each.m_secured << " of " << each.m_total;
    EXPECT_EQ(reward.ComputeRewardPrice(1).Value(CurrencyType::Premium), 2);
}

TEST(BattleRewardTest, AnExtraRewardCountsInEveryTier)
{
    const BattleReward some(ReadJson(R"({"defeat": {"Freemium1": 7, "league_points": 2}, "victory": "none"})").m_value);
    EXPECT_FALSE(some.GetReward(1));
    EXPECT_FALSE(some.GetReward(0.6f));
    EXPECT_EQ(some.ComputeRewardLeaguePoint(1), 0);

    // At 0.4 the defeat pays 7 + 3 = 10, while the perfect victory, which had no reward of its
    // own, pays the extra 3.
    const BattleReward sum = some.Add(Reward(ReadJson(R"({"Freemium1": 3, "mission_points": 4})").m_value));
    EXPECT_EQ(sum.ComputeRewardPrice(0.4f).Value(CurrencyType::Freemium1), 10);
    EXPECT_EQ(sum.ComputeRewardLeaguePoint(0.4f), 2);
    EXPECT_EQ(sum.ComputeRewardMissionPoint(0.4f), 4);
    EXPECT_EQ(sum.ComputeRewardPrice(1).Value(CurrencyType::Freemium1), 3);
}

TEST(BattleRewardTest, PricesMakeTheTiers)
{
    // The list goes from the worst tier to the best, so the sixth price belongs to a share of 1.
    const BattleReward reward(std::vector<Price>{{}, {}, {}, {}, {}, Price(CurrencyType::Freemium2, 9)});
    EXPECT_EQ(reward.ComputeRewardPrice(1).Value(CurrencyType::Freemium2), 9);
    EXPECT_FALSE(reward.ComputeRewardPrice(0).HasValue());
}
} // namespace
