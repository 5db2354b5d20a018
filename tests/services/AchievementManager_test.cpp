/*
 * Checks that TierProgress gives 1 for each tier reached, then the share of the next one, and
 * leaves out the tiers after that.
 */
#include "services/AchievementManager.h"

#include <array>
#include <gtest/gtest.h>

namespace
{
TEST(AchievementManagerTest, ATierCountsOnceTheOneBeforeIsReached)
{
    constexpr std::array kTiers{4, 8, 16};
    using Progress = std::vector<float>;
    EXPECT_EQ(AchievementManager::TierProgress(0, kTiers), Progress{0});
    EXPECT_EQ(AchievementManager::TierProgress(3, kTiers), Progress{0.75f});
    // 4 fills the first tier and is 4/8 of the second: the share counts from zero, not from the
    // tier before.
    EXPECT_EQ(AchievementManager::TierProgress(4, kTiers), (Progress{1, 0.5f}));
    // 20 lies above the last threshold, and its share stays at 1 instead of 20/16.
    EXPECT_EQ(AchievementManager::TierProgress(20, kTiers), (Progress{1, 1, 1}));
}
} // namespace
