/*
 * Checks how the game's settings are found, filled field by field and parsed from the server's
 * lists. The fixture registers the types and hands an empty GlobalData to a manager in the scene;
 * the tests then feed JSON text to its parsers and look at the resulting lists. Entries refer to
 * each other by name key, so maps, opponents and units have to be in the data before the lists
 * that name them are parsed.
 */
#include "app/AllTypes.h"
#include "session/GlobalDataManager.h"

#include "army/UnitData.h"
#include "core/CoreFixture.h"
#include "engine/object/Json.h"
#include "engine/platform/Log.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

class GlobalDataTest : public CoreFixture
{
public:
    GlobalDataTest()
    {
        RegisterAllTypes();
        // The data is assigned after the component has been added, so the manager cannot rely on
        // having it at the moment it wakes.
        SceneObject::Create("Settings").AddComponent<GlobalDataManager>().m_globalData = m_data;
    }
    // The current user belongs to the session and not to this fixture, so the features that a test
    // marks as bought are cleared for the next one.
    ~GlobalDataTest() override { Session::UserCurrent()->m_features.clear(); }

    const std::shared_ptr<GlobalData> m_data = std::make_shared<GlobalData>();
};

TEST_F(GlobalDataTest, TheManagerThatWokeLastGivesTheSettings)
{
    EXPECT_EQ(&GlobalDataManager::Data(), m_data.get());
    const auto other = std::make_shared<GlobalData>();
    // Adding the second manager is enough to take over; the first one still exists and still holds
    // m_data.
    SceneObject::Create("Others").AddComponent<GlobalDataManager>().m_globalData = other;
    EXPECT_EQ(&GlobalDataManager::Data(), other.get());
}

TEST_F(GlobalDataTest, IsWrittenInContentAsOneClass)
{
    const auto content = ReadJson(R"({"m_version": "2.1", "m_chargeDuration": 0.5, "m_tutorialFakeReward": [{"Premium": 5}],
        "m_minesData": [{"m_nameKey": "mine", "m_currency": "Freemium2", "m_evolutions": [{"m_upgrade": {"m_level": 1}, "m_storageLocal": 50}]}]})");
    const Type& type = Type::Get(typeid(GlobalData));
    for (const auto& [name, value] : content.m_value.Members())
    {
        ASSERT_TRUE(type.FindField(name)) << name;
        // Set reports trouble as text, and an empty text means the value was taken. The name is
        // streamed so that a failure tells which member of the content was refused.
        EXPECT_EQ(type.FindField(name)->Set(*m_data, value), "") << name;
    }
    EXPECT_EQ(m_data->m_version, "2.1");
    EXPECT_EQ(m_data->m_chargeDuration, 0.5f);
    EXPECT_EQ(m_data->m_tutorialFakeReward.at(0).Value(CurrencyType::Premium), 5);
    EXPECT_EQ(m_data->m_minesData.at(0)->m_evolutions.at(0)->m_storageLocal, 50);
    // Read as a field, an unknown currency is an error, whereas a Price built straight from a
    // Value drops Gold silently.
    EXPECT_NE(type.FindField("m_tutorialFakeReward")->Set(*m_data, Value(Value::List{Value::Of({{"Gold", 5}})})), "");
}

TEST_F(GlobalDataTest, BoughtFeaturesAreNoLongerOffered)
{
    // The bare 3 is no feature and is skipped, which leaves two of the three entries. The price
    // may come as text: "7" is read as 7.
    m_data->ParseConfFeaturesData(R"([{"name_key": "a", "price": {"Premium": "7"}}, 3, {"name_key": "b"}])");
    ASSERT_EQ(m_data->GetPurchasableFeatures().size(), 2u);
    EXPECT_EQ(m_data->m_itemShop[0]->m_price.Value(CurrencyType::Premium), 7);

    const auto user = Session::UserCurrent();
    user->m_features = {"a"};
    ASSERT_EQ(m_data->GetPurchasableFeatures().size(), 1u);
    EXPECT_EQ(m_data->GetPurchasableFeatures()[0]->m_nameKey, "b");
    user->m_features = {"a", "b"};
    EXPECT_TRUE(m_data->GetPurchasableFeatures().empty());

    // Text that is no list still replaces the earlier offer, leaving it empty instead of keeping
    // "a" and "b".
    m_data->ParseConfFeaturesData("no list");
    EXPECT_TRUE(m_data->m_itemShop.empty());
}

TEST_F(GlobalDataTest, OutpostsAreSortedAndGetTheirMinesAndMaps)
{
    LogCapture log;
    const auto map = std::make_shared<Map>();
    map->m_nameKey = "two";
    m_data->m_maps = {map};
    // The entries come as 3, 1, 2 and must end up as 1, 2, 3, with the text "1" sorted as a
    // number. The map is matched by its name key, so "two" gets it and "one" stays without.
    m_data->ParseOutpostsData(R"([{"location_index": 3, "name_key": "three", "max_num_squads": 1, "num_control_points": 2},
        {"location_index": "1", "name_key": "one", "max_num_squads": 1, "num_control_points": 2},
        {"location_index": 2, "name_key": "two", "max_num_squads": 1, "num_control_points": 2}])");
    ASSERT_EQ(m_data->m_outposts.size(), 3u);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(m_data->m_outposts[static_cast<std::size_t>(i)]->m_location, i + 1);
    EXPECT_EQ(m_data->m_outposts[1]->m_map, map);
    EXPECT_EQ(m_data->m_outposts[0]->m_map, nullptr);

    const char* mines = R"([{"outpost_name_key": "two", "resource_type": "Freemium2", "league_name_key": "wood", "level": 4},
                            {"outpost_name_key": "none", "resource_type": "Freemium2", "league_name_key": "wood", "level": 4}])";
    m_data->ParseOutpostMineData(mines);
    // Parsing again adds to the mines already there: one match for "two" in each pass makes 2. The
    // entry for "none" matches no outpost and is left out both times.
    m_data->ParseOutpostMineData(mines);
    ASSERT_EQ(m_data->m_outposts[1]->m_mineData.size(), 2u);
    EXPECT_EQ(m_data->m_outposts[1]->m_mineData[0].m_mineLevel, 4);
}

TEST_F(GlobalDataTest, LevelsAreGatheredByCurrency)
{
    const auto level = [](int p_level)
    {
        // Carries the fields of mines and of storages together, so that one text can be given to
        // both parsers.
        return Value::Of(
            {{"resource_type", "Freemium3"}, {"level", p_level}, {"production_rate", 10}, {"max_hold", 100}, {"storage_capacity", 700}});
    };
    const std::string text = WriteJson(Value(Value::List{level(3), level(1), level(2)}));
    m_data->ParseMineData(text);
    ASSERT_EQ(m_data->m_minesData.size(), 1u);
    ASSERT_EQ(m_data->m_minesData[0]->m_evolutions.size(), 3u);
    // Mines keep the order of the text, so level 3 stays first; storages parsed from the same text
    // are sorted, and level 1 comes first there.
    EXPECT_EQ(m_data->m_minesData[0]->m_evolutions[0]->m_upgrade.m_level, 3);
    m_data->ParseStorageData(text);
    EXPECT_EQ(m_data->m_storagesData.at(0)->m_evolutions.at(0)->m_upgrade.m_level, 1);

    // Unlike the list of features, which skips what it cannot use, these parsers give up with a
    // ReadError on a bad entry.
    EXPECT_THROW(m_data->ParseMineData(R"([{"resource_type": "Gold"}])"), ReadError);
    EXPECT_THROW(m_data->ParseShop(R"([{"name_key": "gems", "ordering": "first"}])"), ReadError);
}

TEST_F(GlobalDataTest, CampaignStagesUnlockWhatTheirOpponentGuards)
{
    LogCapture log;
    const auto stage = std::make_shared<PVEStageData>(), other = std::make_shared<PVEStageData>();
    stage->m_name = "stage.two";
    other->m_name = "stage.one";
    // Set beforehand to show that parsing resets it: the entry for "stage.one" names no unlock, so
    // the flag must be false afterwards.
    other->m_unlockTurtle = true;
    const auto hero = std::make_shared<UnitData>();
    hero->m_nameKey = "unit.dwarf.name";
    m_data->m_PVE = {stage, other};
    m_data->m_units = {hero};
    // Of four entries two remain, since one names an unknown opponent and one names none; they are
    // then sorted by ordering, which puts "stage.one" first. A prerequisite has two parts, so
    // "2/5" gives hero level 5, while the three parts of "1/2/3" are not accepted and leave the
    // number at 0. A null location marks the stage as additional.
    m_data->ParseCampaignData(R"([
        {"stage_name_key": "stage.two", "ordering": 1, "stage_location_index": null, "hero_prerequisite": "2/5",
         "stage_unlock_type": "hero_shop_first_purchase", "stage_unlock": "unit.dwarf.name"},
        {"stage_name_key": "stage.unknown", "ordering": 5},
        {"ordering": 6},
        {"stage_name_key": "stage.one", "ordering": 0, "stage_location_index": 4, "troop_prerequisite": "1/2/3"}])");
    ASSERT_EQ(m_data->m_campaign.size(), 2u);
    EXPECT_EQ(m_data->m_campaign[0]->m_locationIndex, 4);
    EXPECT_EQ(m_data->m_campaign[0]->m_requirementTroopNumber, 0);
    EXPECT_FALSE(other->m_unlockTurtle);
    EXPECT_TRUE(m_data->m_campaign[1]->m_isAdditionalCampaign);
    EXPECT_EQ(m_data->m_campaign[1]->m_requirementHeroLevel, 5);
    EXPECT_TRUE(stage->m_unlockHeroShop);
    // Compares pointers: the opponent refers to the very unit in m_units, found by its name key,
    // and not to a copy.
    EXPECT_EQ(stage->m_unlockHero, hero);
    EXPECT_EQ(log.Count("stage.unknown not found"), 1);
}
