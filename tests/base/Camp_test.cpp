/*
 * Tests how a camp trains its unit over time, during an upgrade and on a refill, and how camp
 * content is parsed. The clock may jump far between two steps, so a single step has to make up for
 * the units finished in the meantime.
 */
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
    // Peasants were due at 10, 20 and 30 seconds, so 5 become 8 in one step and the next one has 5
    // seconds left.
    StepAt(35); // after a stay in the background
    EXPECT_EQ(Peasants(), 8);
    EXPECT_NEAR(m_camp->Stock()->TrainingTimeLeft(), 5, 0.1);
    StepAt(40);
    EXPECT_EQ(Peasants(), 9);
    StepAt(500);
    EXPECT_EQ(Peasants(), 12);
    EXPECT_FALSE(m_camp->Stock()->UnitInProduction());
}

TEST_F(CampTest, TrainsAtItsOldLevelUntilAnUpgradeEndsInTheBackground)
{
    CampEvolution& next = *m_camp->EvolutionNext();
    next.m_productionRate = 4;
    next.m_maxPopulation = 14;
    StepAt(0);
    m_camp->BuildNextLevel(); // takes 60 seconds
    // Six peasants end by 60 seconds, the seventh keeps its old 10 seconds and ends at 70, the
    // eighth takes 4 and ends at 74. That makes 5 + 8 = 13, and the one due at 78 has 3 seconds
    // left.
    StepAt(75);
    EXPECT_EQ(Peasants(), 13) << "six by then, one that had begun, and one at the new level";
    EXPECT_NEAR(m_camp->Stock()->TrainingTimeLeft(), 3, 0.1);
}

TEST_F(CampTest, ACampThatWasFullTrainsFromTheEndOfItsUpgrade)
{
    Stock(m_peasant, 12);
    m_camp->EvolutionNext()->m_maxPopulation = 20;
    m_camp->BuildNextLevel();
    // Training begins at 60, so two peasants arrive, at 70 and 80.
    StepAt(85);
    EXPECT_EQ(Peasants(), 14);
}

TEST_F(CampTest, ARefillEndsExactlyAtThePopulation)
{
    StepAt(0);
    ASSERT_TRUE(m_camp->Stock()->UnitInProduction());
    m_camp->RefillCamp();
    EXPECT_EQ(Peasants(), 12);
    EXPECT_FALSE(m_camp->Stock()->UnitInProduction());
    // This is more than the camp holds, and the refill lowers it to 12.
    Stock(m_peasant, 20);
    m_camp->RefillCamp();
    EXPECT_EQ(Peasants(), 12);
}

TEST_F(CampTest, ContentMayComeInAnyOrder)
{
    CampDataBase camps;
    // Level 2 of b comes before its level 1 and alone names the unit, its population is text, one
    // entry without a name is dropped, and a names a unit that does not exist.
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
