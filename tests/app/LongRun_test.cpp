// An hour in the camp with a hundred reboots of the session: no components are left behind, and hardly any memory.
#include "app/GameFixture.h"

#include <map>

/// Null in builds without the sanitizers.
extern "C" std::size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));

namespace
{
class LongRunTest : public GameFixture
{
protected:
    LongRunTest()
    {
        m_world->SetSceneSource(&Assets::LoadScene);
        InstallEverything();
    }
    /// The number of components of each class in the world.
    std::map<std::string, std::size_t> Census() const
    {
        std::map<std::string, std::size_t> census;
        for (const auto& component : m_world->FindComponents<Component>(true))
            ++census[component->GetType().m_name];
        return census;
    }
    /// Clears the test's own records, and returns the bytes that this process has allocated; 0 without the sanitizers.
    std::ptrdiff_t Memory()
    {
        ClearLog();
        m_server->Control().ForgetBatches();
        return __sanitizer_get_current_allocated_bytes ? static_cast<std::ptrdiff_t>(__sanitizer_get_current_allocated_bytes()) : 0;
    }
    void StayFor(double p_seconds)
    {
        for (double passed = 0; passed < p_seconds; passed += Clock::kLongestFrame)
            m_world->Frame(Clock::kLongestFrame);
    }
};

TEST_F(LongRunTest, AnHourWithAHundredRebootsLeavesNothingBehind)
{
    constexpr int kReboots = 100;
    constexpr int kSettled = kReboots / 2;          ///< reboots until everything is loaded and all lists have reached their size
    constexpr std::ptrdiff_t kLargestGrowth = 1000; ///< bytes for each reboot; measured: 100
    const auto player = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    StayFor(600); // until there is something to harvest: from then on the camp stays as it is
    Frame();      // tells the server the time
    std::map<std::string, std::size_t> first;
    std::ptrdiff_t memory = 0;
    for (int i = 0; i < kReboots; ++i)
    {
        Session::Reboot(false, false, false);
        m_world->Frame(0);
        ASSERT_TRUE(ReachCamp());
        StayFor(3600.0 / kReboots);
        Frame(); // takes in the last replies
        if (i == 0)
            first = Census();
        if (i == kSettled)
            memory = Memory();
        ASSERT_EQ(Census(), first) << "after reboot " << i + 1;
    }
    EXPECT_LT(Memory() - memory, (kReboots - kSettled) * kLargestGrowth);
    for (const char* const persistent : {"AutoLogout", "AuthenticationSystem", "RequestManager", "CameraFade", "WebAnalyticsHost"})
        EXPECT_EQ(first[persistent], 1u) << persistent;
}
} // namespace
