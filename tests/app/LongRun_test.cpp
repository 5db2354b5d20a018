// An hour in the camp, in which the session starts over again and again: nothing is left behind.
#include "app/GameFixture.h"
#include "core/PopupSystem.h"

#include <map>

namespace
{
class LongRunTest : public GameFixture
{
protected:
    /// How many of each class live in the world.
    std::map<std::string, std::size_t> Census() const
    {
        std::map<std::string, std::size_t> census;
        for (const auto& component : m_world->FindComponents<Component>(true))
            ++census[component->GetType().m_name];
        return census;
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
    m_world->SetSceneSource(&Assets::LoadScene);
    const auto player = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    std::map<std::string, std::size_t> first;
    for (int i = 0; i < kReboots; ++i)
    {
        Session::Reboot(false, false, false);
        m_world->Frame(0);
        ASSERT_TRUE(ReachCamp());
        StayFor(3600.0 / kReboots);
        Frame(); // with the last replies
        if (i == 0)
            first = Census();
        ASSERT_EQ(Census(), first) << "after reboot " << i + 1;
    }
    for (const char* const persistent : {"AutoLogout", "AuthenticationSystem", "RequestManager", "CameraFade", "WebAnalyticsHost"})
        EXPECT_EQ(first[persistent], 1u) << persistent;
}
} // namespace
