/*
 * Checks the static data of units: names cut from keys, computed stats, levels, evolution records
 * and modifiers read from JSON, and the bundles that hold the stats of either side. Stats are read
 * from a bundle by name and multiplied by coefficients found in the same bundle.
 * UnitsBundleManager keeps the bundles by unit key, and the session's state decides which one a
 * caller gets.
 */
#include "army/UnitData.h"

#include "army/ArmyFixture.h"

namespace
{
using Mode = MutagenData::MutagenMode;
using UnitDataTest = ArmyFixture;

TEST_F(UnitDataTest, NamesAreTakenFromTheKey)
{
    EXPECT_EQ(m_archer->ShortName(), "archer");
    EXPECT_EQ(m_archer->LeadershipName(), "leadership.archer");
    UnitData odd;
    odd.m_nameKey = "golem";
    // A key without dots has no middle part to cut out, so it is used whole.
    EXPECT_EQ(odd.ShortName(), "golem");
}

TEST_F(UnitDataTest, StatsAreTruncatedAfterEachFactorInSinglePrecision)
{
    const auto bundle = std::make_shared<VariableBundle>();
    bundle->m_intVariables = {{"hp", 99}, {"bare", -7}};
    EXPECT_EQ(UnitData::ComputedVariableInt(bundle, "hp"), 99);
    bundle->SetDefaultValue("coef.power", 1.1f);
    bundle->SetDefaultValue("coef.hp", 1.5f);
    // 99 * 1.1 = 108.9 is cut to 108, and 108 * 1.5 gives 162. Cutting just once at the end would
    // give 163.
    EXPECT_EQ(UnitData::ComputedVariableInt(bundle, "hp"), 162) << "108.9 and 162";
    EXPECT_EQ(UnitData::ComputedVariableInt(bundle, "bare"), -7);
    EXPECT_EQ(UnitData::ComputedVariableInt(bundle, "coef.power"), 0);
    EXPECT_EQ(UnitData::ComputedVariableInt(nullptr, "hp"), 0);
    // The minimal damage starts from 20, also without a bundle, and the power coefficient makes it
    // 22.
    EXPECT_EQ(UnitData::ComputedMinimalDamage(bundle), 22);
    EXPECT_EQ(UnitData::ComputedMinimalDamage(nullptr), 20);
}

TEST_F(UnitDataTest, TheLevelForACampStopsAtTheFirstRecordBeyondIt)
{
    UnitData unit;
    EXPECT_EQ(unit.MaxLevel(), 1);
    // The order is deliberate: level 3 asks for a lower camp than level 2.
    for (const int camp : {1, 3, 2})
    {
        auto record = std::make_shared<UnitEvolutionData>();
        record->m_upgrade.m_level = static_cast<int>(unit.m_evolutions.size()) + 1;
        record->m_minCampLevel = camp;
        unit.m_evolutions.push_back(record);
    }
    // Level 2 needs camp 3 and ends the search, so level 3 is not reached although camp 2 would do
    // for it. A camp below the first record gives 0, whereas MaxLevel of a unit without records is
    // 1.
    EXPECT_EQ(unit.MaxLevelForCampLevel(2), 1);
    EXPECT_EQ(unit.MaxLevelForCampLevel(3), 3);
    EXPECT_EQ(unit.MaxLevelForCampLevel(0), 0);
    EXPECT_EQ(unit.MaxLevel(), 3);
}

TEST_F(UnitDataTest, EvolutionRecordsAreReadFromContent)
{
    // Flags and numbers may come as strings, and null or absent fields read as false or 0.
    const UnitEvolutionData record(
        ReadJson(R"({"level":2,"build_cost":{"Freemium1":5},"build_time":null,"name_key":"leadership_archer_2","is_starter":"True",)"
                 R"("category":"leadership_archer","min_camp_level":"3","min_hero_level":null,"game_modifiers_name_key":["a","b"]})")
            .m_value);
    EXPECT_EQ(record.m_sortType, SortType::Leadership);
    EXPECT_TRUE(record.m_isStarter && !record.m_auto);
    EXPECT_EQ(record.m_minCampLevel, 3);
    EXPECT_EQ(record.m_minUnitLevel, 0);
    EXPECT_EQ(record.m_upgrade.m_price.Value(CurrencyType::Freemium1), 5);
    EXPECT_THAT(record.m_mutagens, testing::ElementsAre("a", "b"));
    // This category begins like those of leadership but is sorted under Power, so the prefix alone
    // does not decide.
    EXPECT_EQ(UnitEvolutionData(Value::Of({{"category", "leadership_ability"}, {"level", 1}})).m_sortType, SortType::Power);
}

TEST_F(UnitDataTest, ModifiersAreImportedAndExported)
{
    MutagenDataBase& table = *m_data->m_mutagenDataBase;
    table.ParseData(R"([{"name_key":"a","effect":{"rank":1,"param":"hp","action":"add","value":2.5}},)"
                    R"({"name_key":"b","effect":{"rank":"2","param":"fly","action":"add","value":"TRUE"}},)"
                    R"({"name_key":"c","effect":{"rank":0,"param":"hp","action":"set"}},{"name_key":"d"}])");
    // Entry c has no value and d has no effect; neither is kept.
    ASSERT_EQ(table.m_mutagens.size(), 2u);
    EXPECT_EQ(table.m_mutagens[1].m_mode, Mode::Enable);
    // The text "TRUE" turns the entry into a switch, so its number stays 0. The export writes it
    // as "set" with true, whatever action was read.
    EXPECT_EQ(table.m_mutagens[1].m_value, 0);
    EXPECT_EQ(MutagenDataBase::Mutagen("a")->m_value, 2.5f);
    EXPECT_EQ(WriteJson(table.SerializeToDictionnary()),
              R"({"a":{"name_key":"a","effect":{"rank":1,"param":"hp","action":"add","value":2.5}},)"
              R"("b":{"name_key":"b","effect":{"rank":2,"param":"fly","action":"set","value":true}}})");
}

TEST_F(UnitDataTest, EachSideHasItsStats)
{
    const std::string& dwarf = m_dwarf->m_nameKey;
    const auto own = UnitsBundleManager::GetUnitBundle(dwarf, false);
    const auto opponent = UnitsBundleManager::GetUnitBundle(dwarf, true);
    EXPECT_EQ(own->Read<int>("leadership.peasant"), 5);
    EXPECT_NE(own, opponent);
    EXPECT_EQ(UnitsBundleManager::GetUnitBundle(dwarf, false), own);
    Session::SetPractice(true);
    // In practice both sides share the player's bundle. In a replay it is the player's side that
    // gets a separate one, which is why GetOwnBundle must be used to reach his real stats.
    EXPECT_EQ(UnitsBundleManager::GetUnitBundle(dwarf, true), own);
    Session::SetPractice(false);
    Session::SetState(UserState::WatchingReplay);
    EXPECT_EQ(UnitsBundleManager::GetUnitBundle(dwarf, true), opponent);
    EXPECT_NE(UnitsBundleManager::GetUnitBundle(dwarf, false), own);
    EXPECT_EQ(UnitsBundleManager::GetOwnBundle(dwarf), own);
    UnitsBundleManager::ClearBundles(false, true, true);
    // The flags stand for user, opponent and replay in this order, so the dwarf's own bundle
    // survives.
    EXPECT_EQ(UnitsBundleManager::BundleUser().size(), 1u);
    EXPECT_TRUE(UnitsBundleManager::BundleOpponent().empty() && UnitsBundleManager::BundleUserReplay().empty());
    // An unknown key gives an empty bundle, not null.
    EXPECT_FALSE(UnitsBundleManager::GetUnitBundle("unit.nobody.name", true)->Has("hp"));
}
} // namespace
