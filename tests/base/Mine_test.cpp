/*
 * Tests what a mine holds, what a harvest moves to the bank and what a change of level keeps. The
 * quantity follows from the time since the last harvest, the hourly rate and the cap, so the tests
 * move the clock and read the quantity or LastHarvest. A remainder after a harvest and a change of
 * rate both show up as a shifted LastHarvest.
 */
#include "base/Mine.h"

#include "base/BaseFixture.h"

namespace
{
class MineTest : public BaseFixture
{
protected:
    // Moves the clock without running a step, unlike StepAt, so a test calls UpdateProduction
    // itself when it needs the new quantity.
    void SetTime(int p_seconds) { m_world.GetClock().SetDeviceDate(kNow + p_seconds); }
    const std::shared_ptr<Mine> m_mine = m_user->m_mines[0]; ///< 100 an hour, 500 at most, last harvest at kNow
};

TEST_F(MineTest, HoldsWhatItProducedSinceTheLastHarvest)
{
    m_data->m_minCoefProdToHarvest = 0.25f;
    struct Case
    {
        int m_seconds;
        int m_quantity;
        bool m_becameReady;
        bool m_available;
    };
    // A quarter of the 100 an hour is 25, reached at 900 seconds. UpdateProduction reports that
    // once, whereas AvailableHarvest is still false at 25 and true at 27.
    for (const Case& each : {Case{800, 22, false, false}, Case{900, 25, true, false}, Case{1000, 27, false, true},
                             Case{100'000, 500, false, true}, Case{200'000, 500, false, true}})
    {
        SetTime(each.m_seconds);
        EXPECT_EQ(m_mine->UpdateProduction(), each.m_becameReady) << each.m_seconds;
        EXPECT_EQ(m_mine->ResourceQuantity(), each.m_quantity) << each.m_seconds;
        EXPECT_EQ(m_mine->AvailableHarvest(), each.m_available) << each.m_seconds;
    }
    m_user->SetTutoState(TutorialState::Step09_UpgradePeasants);
    EXPECT_FALSE(m_mine->AvailableHarvest());

    // A last harvest at 0 lies so far back that the mine is full, while the -1 further down stands
    // for a mine that has produced nothing yet.
    Mine sinceEver(CurrencyType::Freemium1, 0, 3, -1, 0, "");
    EXPECT_TRUE(sinceEver.UpdateProduction());
    EXPECT_EQ(sinceEver.ResourceQuantity(), 500);
    Mine bought(CurrencyType::Freemium1, 0, 1, -1, -1, "");
    EXPECT_FALSE(bought.UpdateProduction());
    EXPECT_EQ(bought.ResourceQuantity(), 0);
    Mine unknown(CurrencyType::Freemium3, 0, 1, -1, 0, "");
    EXPECT_FALSE(unknown.UpdateProduction() || unknown.CanHarvest());
}

TEST_F(MineTest, AHarvestLeavesWhatTheBankCanNotTake)
{
    m_server.SetAnswer(R"([{"success":{}}])");
    SetTime(9000);
    m_mine->UpdateProduction();
    ASSERT_EQ(m_mine->ResourceQuantity(), 250);
    m_user->Bank().Set(CurrencyType::Freemium1, 2000, false);
    EXPECT_FALSE(m_mine->CanHarvest()) << "two storages of 1000";
    m_user->Bank().Set(CurrencyType::Freemium1, 1900, false);
    EXPECT_TRUE(m_mine->CanHarvest());

    EXPECT_EQ(m_mine->Harvest(), 100);
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Freemium1), 2000);
    EXPECT_EQ(m_mine->ResourceQuantity(), 150);
    // The 150 left over take 5400 seconds at 100 an hour, so the last harvest is set that long
    // before now.
    EXPECT_EQ(m_mine->LastHarvest(), kNow + 9000 - 5400);

    Mine(CurrencyType::Freemium1, -1, 1, -1, kNow, "outpost.bay").Harvest();
    ASSERT_TRUE(Await([&] { return Sent().size() == 2; }));
    // The requests are joined before the search, so the order in which they arrive does not
    // matter.
    std::string sent = Sent()[0] + Sent()[1];
    EXPECT_THAT(sent, testing::HasSubstr(R"("index":0,"resource_type":"Freemium1")"));
    EXPECT_THAT(sent, testing::HasSubstr(R"("outpost_name_key":"outpost.bay")"));
}

TEST_F(MineTest, AHarvestTakesWhatWasProducedUpToThisSecond)
{
    m_server.SetAnswer(R"([{"success":{}}])");
    SetTime(9000);
    m_mine->UpdateProduction();
    SetTime(9000 + 720); // without another update
    EXPECT_EQ(m_mine->Harvest(), 270);
    EXPECT_EQ(m_mine->LastHarvest(), kNow + 9720);
}

TEST_F(MineTest, AChangeOfLevelKeepsTheQuantity)
{
    SetTime(3600);
    m_mine->BuildNextLevel();
    m_mine->AccelerateBuild(0);
    EXPECT_EQ(m_mine->LastHarvest(), kNow + 1800) << "100 at 200 an hour";
    m_mine->CancelBuild();
    EXPECT_EQ(m_mine->LastHarvest(), kNow) << "and back again";
    m_mine->BuildNextLevel();
    m_mine->CancelBuild();
    EXPECT_EQ(m_mine->LastHarvest(), kNow) << "no level was changed";

    m_data->m_minesData[0]->m_evolutions[1]->m_productionRate = 130;
    // 36 seconds give exactly one unit. At 130 an hour, 27 whole seconds would give 0.975 and lose
    // it, so the converted time has to be rounded up to 28.
    const auto uneven = std::make_shared<Mine>(CurrencyType::Freemium1, 0, 1, -1, kNow + 3600 - 36, "");
    uneven->BuildNextLevel();
    uneven->AccelerateBuild(0);
    uneven->UpdateProduction();
    EXPECT_EQ(uneven->ResourceQuantity(), 1) << "one at 100 an hour, 27.7 seconds of the new rate";

    const auto bought = std::make_shared<Mine>(CurrencyType::Freemium1, 0, 1, -1, -1, "");
    bought->BuildNextLevel();
    bought->AccelerateBuild(0);
    // The -1 is a mark and not a time, so a change of level must not shift it.
    EXPECT_EQ(bought->LastHarvest(), -1);
}
} // namespace
