/*
 * Runs the parsers of camps, mines and storages on small JSON lists in which good entries are
 * mixed with broken ones, then looks at the user's buildings. Parse empties m_notes and lets one
 * parser add its answer, so a test reads the result of the latest call there. A reply without a
 * usable list leaves the earlier buildings alone.
 */
#include "net/parser/ParserBuildings.h"

#include "base/BaseFixture.h"

namespace
{
class ParserBuildingsTest : public BaseFixture
{
protected:
    void Parse(RequestParser p_parser, const std::string& p_json)
    {
        m_notes.clear();
        p_parser(ReadJson(p_json).m_value, [this](const Value&, bool p_success) { m_notes.push_back(p_success ? "good" : "bad"); });
        // Exactly one answer is allowed. A fatal failure here leaves only this helper, and the
        // test that called it goes on.
        ASSERT_EQ(m_notes.size(), 1u);
    }
};

TEST_F(ParserBuildingsTest, ReadsTheCamps)
{
    m_user->m_unlockedUnits.clear();
    // Three of five entries stay. The one without next_level_at and the bare 7 are dropped, while
    // the unknown camp is kept but unlocks no unit. A level written as text is accepted.
    Parse(ParserBuildings::camps_get, R"({"camps": [
        {"name_key": "camp.peasant", "level": 2, "next_level_at": null}, {"name_key": "camp.unknown", "level": 1, "next_level_at": 0},
        {"name_key": "camp.archer", "level": "1", "next_level_at": 1700000050}, {"name_key": "camp.archer", "level": 1}, 7]})");
    ASSERT_EQ(m_user->m_camps.size(), 3u);
    EXPECT_EQ(LevelOf(*m_user->m_camps[0]), 2);
    EXPECT_FALSE(m_user->m_camps[0]->InConstruction());
    EXPECT_EQ(TimerBuildingSystem::m_buildingUpgrading, m_user->m_camps[2]);
    EXPECT_THAT(m_user->m_unlockedUnits, testing::ElementsAre(m_peasant, m_archer));

    Parse(ParserBuildings::camps_get, "{}");
    EXPECT_EQ(m_notes[0], "bad");
    EXPECT_EQ(m_user->m_camps.size(), 3u);
}

TEST_F(ParserBuildingsTest, OwnedMinesCountAsUnlocked)
{
    m_user->BuildingsUnlocked().clear();
    // The first two entries stay: a last_harvest_at of null is read as -1, but an entry that lacks
    // it is dropped, as is the type in lower case. Each mine adds its own name to the unlocked
    // buildings, so the same name stands there twice.
    Parse(ParserBuildings::mines_get, R"({"mines": [
        {"resource_type": "Freemium1", "index": 0, "level": 1, "next_level_at": null, "last_harvest_at": null},
        {"resource_type": "Freemium1", "index": 1, "level": 2, "next_level_at": null, "last_harvest_at": 1700000000},
        {"resource_type": "freemium1", "index": 2, "level": 2, "next_level_at": null, "last_harvest_at": 5},
        {"resource_type": "Freemium1", "index": 2, "level": 2, "next_level_at": null}]})");
    ASSERT_EQ(m_user->m_mines.size(), 2u);
    EXPECT_EQ(m_user->m_mines[0]->LastHarvest(), -1);
    EXPECT_EQ(m_user->m_mines[1]->LastHarvest(), kNow);
    EXPECT_THAT(m_user->BuildingsUnlocked(), testing::ElementsAre("mine.Freemium1", "mine.Freemium1"));
}

TEST_F(ParserBuildingsTest, TheBankFollowsTheStorages)
{
    m_user->Bank().Set(CurrencyType::Freemium1, 1500, false);
    Parse(ParserBuildings::storages_get, R"({"storages": "none"})");
    EXPECT_EQ(m_user->m_storages.size(), 2u);
    // The entry without type and level is dropped. With one storage left, the bank's 1500 is cut
    // to 1000.
    Parse(ParserBuildings::storages_get, R"({"storages": [{"resource_type": "Freemium1", "index": 0, "level": 1}, {"index": 1}]})");
    EXPECT_EQ(m_user->m_storages.size(), 1u);
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Freemium1), 1000);
}
} // namespace
