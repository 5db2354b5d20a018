/*
 * Sends lists of troops and heroes through their parsers and compares the user's roster as short
 * texts. The two lists fill one roster, so the tests check that a reply for one kind leaves the
 * stocks of the other kind as they were, and that the tutorial keeps the roster from being changed
 * at all.
 */
#include "net/parser/ParserUnits.h"

#include "army/ArmyFixture.h"

namespace
{
class ParserUnitsTest : public ArmyFixture
{
protected:
    ParserUnitsTest()
    {
        // The evolution shares its name_key with the completed one in kTroops, which is how the
        // peasant gets to level 1 when that list is read.
        const UnitEvolutionData level(Value::Of({{"level", 1}, {"build_time", 60}, {"name_key", "strength_1"}, {"category", "strength"}}));
        m_peasant->m_evolutions = {std::make_shared<UnitEvolutionData>(level)};
    }
    static void Parse(RequestParser p_parser, const std::string& p_json) { p_parser(ReadJson(p_json).m_value, EmptyHandler); }
    /// Each stock as "unit number", followed by "training" while units are in production.
    std::vector<std::string> Stocks() const
    {
        std::vector<std::string> stocks;
        for (const auto& stock : m_user->UnitRoster()->Stocks())
            stocks.push_back(stock->UnitData()->m_nameKey + " " + std::to_string(stock->Number()) +
                             (stock->UnitInProduction() ? " training" : ""));
        return stocks;
    }
    // A missing quantity counts as 1, and a null unit_name_key gives way to name_key. The dwarf's
    // 3 is ignored because he is a hero, and the last three entries add nothing.
    static constexpr const char* kTroops = R"({"troops": [
        {"unit_name_key": "unit.peasant.name", "evolutions": [{"name_key": "strength_1", "completed_at": 5}]},
        {"unit_name_key": null, "name_key": "unit.archer.name", "quantity": 3, "new_unit_at": 1700000009},
        {"name_key": "unit.dwarf.name", "quantity": 3}, {"name_key": "unit.nobody.name"}, {"quantity": 4}, null]})";
};

TEST_F(ParserUnitsTest, EachListReplacesItsHalfOfTheRoster)
{
    Parse(ParserUnits::troops_get, kTroops);
    EXPECT_THAT(Stocks(), testing::UnorderedElementsAre("unit.dwarf.name 1", "unit.sculptor.name 1", "unit.peasant.name 1",
                                                        "unit.archer.name 3 training"));
    EXPECT_EQ(UnitEvolutionsContainer::GetUnitLevel(m_peasant), 1);
    // The dwarf and the sculptor make way for the stranger. The archer is no hero, so his entry
    // here changes nothing and his stock of 3 stays.
    Parse(ParserUnits::heroes_get, R"({"heroes": [{"name_key": "unit.stranger.name"}, {"name_key": "unit.archer.name"}]})");
    EXPECT_THAT(Stocks(), testing::UnorderedElementsAre("unit.stranger.name 1", "unit.peasant.name 1", "unit.archer.name 3 training"));
}

TEST_F(ParserUnitsTest, TheTutorialFillsTheRosterItself)
{
    // The stocks stay as the fixture made them, but the evolutions in the same reply are still
    // read.
    m_user->SetTutoState(TutorialState::Step09_UpgradePeasants);
    Parse(ParserUnits::troops_get, kTroops);
    EXPECT_THAT(Stocks(), testing::UnorderedElementsAre("unit.dwarf.name 1", "unit.sculptor.name 1"));
    EXPECT_EQ(UnitEvolutionsContainer::GetUnitLevel(m_peasant), 1);
}
} // namespace
