#include "base/Camp.h"

#include "base/BaseFixture.h"

namespace
{
class CampTest : public BaseFixture
{
protected:
    int Peasants() { return Roster::GetStock(m_peasant)->Number(); }
    const std::shared_ptr<Camp> m_camp = m_user->m_camps[0]; ///< 12 places, 10 seconds a peasant; 5 are there
};

TEST_F(CampTest, TrainsOneAfterTheOtherUntilItIsFull)
{
    const auto begins = Heard<CampTrainingBeginEvent>::Make();
    StepAt(0);
    EXPECT_EQ(begins->m_count, 1) << "the archers' camp is full";
    StepAt(9);
    EXPECT_EQ(Peasants(), 5);
    // After a long absence only one peasant is ready, and the training of the next starts now.
    StepAt(500);
    StepAt(501);
    EXPECT_EQ(Peasants(), 6);
    for (int second = 502; second < 600; ++second)
        StepAt(second);
    EXPECT_EQ(Peasants(), 12);
    EXPECT_FALSE(m_camp->Stock()->UnitInProduction());
}

TEST_F(CampTest, ARefillEndsExactlyAtThePopulation)
{
    StepAt(0);
    ASSERT_TRUE(m_camp->Stock()->UnitInProduction());
    m_camp->RefillCamp();
    EXPECT_EQ(Peasants(), 12);
    EXPECT_FALSE(m_camp->Stock()->UnitInProduction());
    Stock(m_peasant, 20);
    m_camp->RefillCamp();
    EXPECT_EQ(Peasants(), 12);
}

TEST_F(CampTest, ContentMayComeInAnyOrder)
{
    CampDataBase camps;
    camps.ParseData(R"([
        {"name_key": "b", "unit_name_key": "unit.archer.name", "level": 2, "build_time": 30, "production_rate": 5, "max_population": "9"},
        {"level": 1},
        {"name_key": "a", "unit_name_key": "unit.nobody.name", "level": 1, "production_rate": 5, "max_population": 1},
        {"name_key": "b", "level": 1, "build_cost": {"Freemium1": 8}, "production_rate": 6, "max_population": 4}])");
    ASSERT_EQ(camps.m_unitCamps.size(), 2u);
    const CampData& archers = *camps.m_unitCamps[0];
    EXPECT_EQ(archers.m_unit, m_archer);
    EXPECT_EQ(camps.m_unitCamps[1]->m_unit, nullptr);
    ASSERT_EQ(archers.m_evolutions.size(), 2u);
    EXPECT_EQ(archers.m_evolutions[0]->m_upgrade.m_price.Value(CurrencyType::Freemium1), 8);
    EXPECT_EQ(archers.m_evolutions[1]->m_maxPopulation, 9);
    EXPECT_THROW(camps.ParseData(R"([{"name_key": "b", "level": 1}])"), ReadError);
}
} // namespace
