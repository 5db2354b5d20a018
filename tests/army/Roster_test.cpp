/*
 * Checks how a player's stock of heroes and troops is counted, limited, changed and trained.
 * Squads placed in the active army or in a plan lower the number the roster reports as free, and
 * HasUnit turns such limits into a reason for refusal. The later tests change the stock itself and
 * read it back through GetStock, down to its events and its JSON.
 */
#include "army/Roster.h"

#include "army/ArmyFixture.h"

namespace
{
class RosterTest : public ArmyFixture
{
protected:
    Roster& m_roster = *m_user->UnitRoster();
};

TEST_F(RosterTest, PlansAreLimitedByTheCampAndTheArmyByTheStock)
{
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 3);
    AddSquad(AddPlan("a"), 0, m_dwarf, m_peasant, 4);
    EXPECT_EQ(m_roster.NumberOfUnit(m_peasant, false), 5);
    EXPECT_EQ(m_roster.NumberOfUnit(m_peasant, true), 2);
    // With the map, the plan counts against the camp: 12 places less the 4 troops of plan a leave
    // 8. The line above counts the army against the stock: 5 less 3 leave 2.
    EXPECT_EQ(m_roster.NumberOfUnit(m_peasant, true, m_map), 8);
    EXPECT_EQ(m_roster.NumberOfUnit(m_dwarf, true, m_map), 0);
    EXPECT_EQ(m_roster.AvailableHeroes(nullptr), 1);
    EXPECT_EQ(m_roster.NumberOfUnit(m_stranger, true), 0);
}

TEST_F(RosterTest, TellsWhyAUnitCannotBeTaken)
{
    EXPECT_EQ(Roster::HasUnit(m_peasant), RosterError::None);
    EXPECT_EQ(Roster::HasUnit(m_stranger), RosterError::NoUnit);
    for (int i = 0; i < 3; ++i)
        AddSquad(m_user->ActiveArmy(), i, m_dwarf, m_peasant, 0);
    EXPECT_EQ(Roster::HasUnit(m_peasant), RosterError::AllUnitsUsed) << "three times five reserve the camp's twelve";
    m_user->m_camps.clear();
    // The squads still stand here, so the missing camp is reported ahead of the used-up places.
    EXPECT_EQ(Roster::HasUnit(m_peasant), RosterError::NoCamp);
}

TEST_F(RosterTest, StocksAreReplacedRefilledAndCleared)
{
    Stock(m_peasant, 2);
    EXPECT_EQ(m_roster.Stocks().size(), 4u);
    m_roster.RefillStock(m_peasant, -9);
    // RefillStock stops at zero, so 2 - 9 gives 0. Decrease has no such floor and takes the same
    // stock to -3.
    EXPECT_EQ(Roster::GetStock(m_peasant)->Number(), 0);
    UnitStock::Decrease(m_peasant, 3);
    EXPECT_EQ(Roster::GetStock(m_peasant)->Number(), -3);
    m_roster.RefillStock(m_stranger, 1);
    m_roster.ClearHeroes();
    EXPECT_EQ(m_roster.Stocks().size(), 2u);
    m_roster.ClearTroops();
    EXPECT_TRUE(m_roster.Stocks().empty());
}

TEST_F(RosterTest, TrainingIsAnnounced)
{
    const auto begun = Heard<CampTrainingBeginEvent>::Make();
    const auto ended = Heard<CampTrainingEndEvent>::Make();
    m_roster.SetStock(m_peasant, 1, kNow + 5);
    EXPECT_EQ(begun->m_count, 1);
    const auto stock = Roster::GetStock(m_peasant);
    EXPECT_DOUBLE_EQ(stock->TrainingTimeLeft(), 5);
    stock->TrainingEnd();
    EXPECT_EQ(ended->m_last->m_unit, m_peasant);
    // The stock was set to 1, and TrainingEnd adds the trained unit, so 2 are written.
    EXPECT_EQ(WriteJson(stock->JSON()), R"({"quantity":2,"unit_name_key":"unit.peasant.name"})");
    EXPECT_FALSE(stock->UnitInProduction());
    EXPECT_EQ(stock->TrainingTimeLeft(), 0);
}
} // namespace
