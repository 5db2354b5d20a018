/*
 * Tests that the bar of a currency keeps step with the coins flying towards it. The bank holds the
 * new balance from the start; while coins fly, FreemiumCollect holds back the announcement and the
 * bar shows the balance without them. The tests publish the event that starts a flight, let time
 * pass with Play, and compare the bar, the bank and the number of BankUpdateEvents.
 */
#include "app/AllTypes.h"
#include "base/BaseFixture.h"
#include "base/collect/FreemiumCollect.h"
#include "core/widget/MoveToTarget.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/content/Assets.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "session/SessionFixture.h"
#include "session/UserDisplay.h"
#include "social/SeasonReward.h"

namespace
{
class FreemiumCollectTest : public BaseFixture
{
protected:
    FreemiumCollectTest()
    {
        RegisterAllTypes();
        InstallAnimation(m_world);
        m_collect = SceneObject::Create("Collect").AddComponent<FreemiumCollect>();
        m_collect->m_coinTemplate = Assets::LoadTemplate("camp/collect/Freemium1");
        m_collect->m_freemium = SceneObject::Create("Icon").AddComponent<RectTransform>();
        m_bar = SceneObject::Create("Bar").AddComponent<UserDisplay>();
        m_bar->m_freemium = SceneObject::Create("Gold").AddComponent<Text>();
        m_world.Frame(0);
    }

    // The amount first goes into the bank unannounced, then the event starts the coins, and a
    // frame of no length lets them appear without moving on.
    void Harvest(int p_amount)
    {
        m_user->Bank().Add(CurrencyType::Freemium1, p_amount, false);
        NotificationSystem::Publish(MineHarvestEvent{{}, p_amount, m_user->m_mines[0], ""});
        m_world.Frame(0);
    }
    const std::string& Bar() const { return m_bar->m_freemium->m_text; }
    std::size_t Coins() const { return m_collect->Owner().GetComponentsInChildren<MoveToTarget>().size(); }
    void Play(double p_seconds)
    {
        // Ten sums of 0.1 stay just below 1 in a double, so Play(1) runs eleven frames, while 0.4
        // and 0.5 give four and five.
        for (double time = 0; time < p_seconds; time += 0.1)
            m_world.Frame(0.1);
    }

    Ref<FreemiumCollect> m_collect;
    Ref<UserDisplay> m_bar;
    // Take gives the number since the previous Take, so each check covers just the steps in
    // between.
    std::shared_ptr<Counter<BankUpdateEvent>> m_told = Counter<BankUpdateEvent>::Make();
};

TEST_F(FreemiumCollectTest, TheBalanceIsAnnouncedWhenTheCoinsLand)
{
    Harvest(250);
    EXPECT_EQ(Coins(), 10u);
    // Even a change that asks to be announced waits for the coins; the landing then makes one
    // announcement for both amounts.
    m_user->Bank().Add(CurrencyType::Freemium1, 50, true);
    EXPECT_EQ(m_told->Take(), 0) << "the bar must not jump ahead of the coins";
    Play(1);
    EXPECT_EQ(m_told->Take(), 1) << "when they land";
    EXPECT_EQ(Coins(), 0u);
    m_user->Bank().Add(CurrencyType::Freemium1, 50, true);
    EXPECT_EQ(m_told->Take(), 1);
}

TEST_F(FreemiumCollectTest, TheBarLeavesOutTheCoinsThatAreStillFlying)
{
    m_user->Bank().Set(CurrencyType::Freemium1, 500, true);
    Harvest(250);
    Play(0.4);
    // The bank now holds 850 with 350 in flight, which leaves 500 on the bar; the price of 60
    // makes it 440. After 0.9 seconds the first 250 have landed, while the 100 are only 0.5
    // seconds old. The test therefore needs a flight longer than 0.5 and no longer than 0.9
    // seconds.
    Harvest(100);
    NotificationSystem::Publish(UserUpdateEvent());
    EXPECT_EQ(Bar(), "500") << "a reply of the server draws the bar anew";
    m_user->Bank().Sub(CurrencyType::Freemium1, 60);
    EXPECT_EQ(Bar(), "440") << "a price paid shows at once";
    Play(0.5);
    EXPECT_EQ(Bar(), "690") << "the first harvest has landed";
    Play(0.5);
    EXPECT_EQ(Bar(), "790");
}

TEST_F(FreemiumCollectTest, TheRewardOfASeasonLeavesTheBarUntilItsCoinsLand)
{
    // The 500 already contain the reward of 300, so the bar drops to 200 and climbs back on
    // landing.
    m_user->Bank().Set(CurrencyType::Freemium1, 500, true);
    SeasonReward::SendFrom<LeagueResultCollectEvent>({}, Price(CurrencyType::Freemium1, 300));
    EXPECT_EQ(Bar(), "200");
    Play(1);
    EXPECT_EQ(Bar(), "500");
}

TEST_F(FreemiumCollectTest, TheBarShowsTheHarvestEvenIfNoCoinsCanFly)
{
    m_collect->m_coinTemplate = nullptr;
    Harvest(250);
    Play(1);
    EXPECT_EQ(Bar(), "250");
}

TEST_F(FreemiumCollectTest, BoughtCrystalsAreCountedWhenTheyLand)
{
    const int before = m_user->Bank().Get(CurrencyType::Premium);
    Quorvel::InAppBuyEvent bought;
    bought.m_itemAmount = 500;
    NotificationSystem::Publish(bought);
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Premium), before) << "this is the bar of gold";
    m_collect->m_currency = CurrencyType::Premium;
    NotificationSystem::Publish(bought);
    // The server sets the full balance while the crystals still fly. Their landing must not add
    // the 500 again, so the end result is before + 500.
    m_user->Bank().Set(CurrencyType::Premium, before + 500, true); // the server's answer comes right afterwards
    EXPECT_EQ(m_told->Take(), 0);
    Play(1);
    EXPECT_EQ(m_told->Take(), 1);
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Premium), before + 500);
}

TEST_F(FreemiumCollectTest, TheBalanceIsAnnouncedWhenTheFlightOfTheCoinsIsCutShort)
{
    Harvest(700);
    m_collect->Owner().SetActive(false);
    EXPECT_EQ(m_told->Take(), 1);
    EXPECT_EQ(Bar(), "700");
    // This state is static, so a currency left in it would go on holding back announcements after
    // the flight has ended.
    EXPECT_TRUE(FreemiumCollect::CurrencyAnimated().empty());
}
} // namespace
