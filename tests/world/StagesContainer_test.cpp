/*
 * Checks how StagesContainer tells battles that the player has seen from new ones. A battle that
 * is added counts as new; SaveLocalData writes the known battles to a file, and LoadLocalData
 * takes those it finds there off the list of new ones. RemoveOldBattle puts a battle on the list
 * of old ones until ClearDiffBattles empties it. The container is static, so a test depends on the
 * order of its calls, above all on what is added before and after saving. The last test looks at
 * raids themselves and at the content that they find by name.
 */
#include "world/StagesContainer.h"

#include "battle/flow/BattleReward.h"
#include "core/storage/LocalFile.h"
#include "session/SessionFixture.h"
#include "world/CampaignStage.h"
#include "world/PVEStage.h"
#include "world/PVEStageData.h"
#include "world/PVPStage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class StagesContainerTest : public SessionFixture
{
public:
    // The plan is the same for each opponent, so two of them differ by name and location alone.
    static std::shared_ptr<PVPStage> AddOpponent(const std::string& p_name, int p_location = -1)
    {
        auto opponent = std::make_shared<PVPStage>(p_location, p_name, "plan", nullptr, Price());
        StagesContainer::AddNewBattle(opponent);
        return opponent;
    }
    static std::shared_ptr<PVEStage> AddRaid(const std::string& p_name)
    {
        auto raid = std::make_shared<PVEStage>(-1, p_name, std::make_shared<BattleReward>(), Price());
        StagesContainer::AddNewBattle(raid);
        return raid;
    }
};

TEST_F(StagesContainerTest, SeenRaidsAreNotNewAgain)
{
    const auto ada = AddOpponent("Ada");
    const auto ruins = AddRaid("stage.ruins");
    StagesContainer::SaveLocalData();
    // These three come after saving and each resemble a saved battle in part: Bo has another name,
    // the second Ada another location, and the last is a raid with an opponent's name. A saved
    // battle is recognised only when kind, name and location agree.
    const auto bo = AddOpponent("Bo");
    const auto elsewhere = AddOpponent("Ada", 4);
    const auto sameName = AddRaid("Ada");
    StagesContainer::LoadLocalData();
    EXPECT_THAT(StagesContainer::NewBattles(), ElementsAre(bo, elsewhere, sameName));
    // Both Adas and Bo are listed. Loading changes what is new, not what exists.
    EXPECT_EQ(StagesContainer::PVPStages().size(), 3u) << "they stay listed";
    EXPECT_FALSE(StagesContainer::IsNew(ada) || StagesContainer::IsNew(ruins));

    // With true the saved file is emptied as well. Its size is 0 then, and reading it as text
    // gives an empty JSON object that can be parsed.
    StagesContainer::ClearAllStages(true);
    EXPECT_TRUE(StagesContainer::NewBattles().empty() && StagesContainer::PVEStages().empty());
    EXPECT_EQ(LocalFile::Read(StagesContainer::DataPath()).Size(), 0u);
    EXPECT_EQ(LocalFile::ReadText(StagesContainer::DataPath()), "{}");
}

TEST_F(StagesContainerTest, ADamagedFileLeavesEverythingNew)
{
    const auto ada = AddOpponent("Ada");
    // From no JSON at all down to entries that lack the location or the name. None of them may
    // throw or mark Ada as seen.
    for (const char* const saved : {"no json", "[1]", R"({"pvp": 3})", R"({"pvp": [3, {"name_key": "Ada"}, {"location_index": -1}]})"})
    {
        LocalFile::WriteText(StagesContainer::DataPath(), saved);
        StagesContainer::LoadLocalData();
        EXPECT_TRUE(StagesContainer::IsNew(ada)) << saved;
    }
    // These bytes are not valid UTF-8, so this goes below the level of text and JSON.
    WriteBytes(StagesContainer::DataPath(), "\xff\xff\xff");
    StagesContainer::LoadLocalData();
    EXPECT_TRUE(StagesContainer::IsNew(ada));
    WriteBytes(StagesContainer::DataPath(), "");
    // The location is a text here and must still match the number -1.
    LocalFile::WriteText(StagesContainer::DataPath(), R"({"pvp": [{"name_key": "Ada", "location_index": "-1"}]})");
    StagesContainer::LoadLocalData();
    EXPECT_FALSE(StagesContainer::IsNew(ada));
}

TEST_F(StagesContainerTest, ARemovedBattleIsShownOnceMore)
{
    const auto ada = AddOpponent("Ada");
    const auto stage = std::make_shared<CampaignStage>();
    // A stage of the campaign is tracked as new and old like the raids.
    StagesContainer::AddNewBattle(stage);
    EXPECT_TRUE(StagesContainer::IsNew(stage));

    // Removing Ada twice lists her twice among the old battles: the second call is neither refused
    // nor merged.
    StagesContainer::RemoveOldBattle(ada);
    StagesContainer::RemoveOldBattle(ada);
    StagesContainer::RemoveOldBattle(stage);
    EXPECT_TRUE(StagesContainer::PVPStages().empty());
    EXPECT_THAT(StagesContainer::OldBattles(), ElementsAre(ada, ada, stage));
    StagesContainer::ClearDiffBattles();
    EXPECT_FALSE(StagesContainer::IsOld(ada));
}

TEST_F(StagesContainerTest, ARaidKnowsItsScriptedOpponent)
{
    const auto data = std::make_shared<PVEStageData>();
    data->m_name = "stage.ruins";
    // The null entry comes first, so the search by name has to step over it.
    m_settings.m_PVE = {nullptr, data};
    // The raid must use the sixth entry. The first has a different amount, so that a wrong choice
    // shows as 1 instead of 6.
    m_settings.m_tutorialFakeReward = {{CurrencyType::Premium, 1}, {}, {}, {}, {}, {CurrencyType::Premium, 6}};

    const PVEStage raid(-1, "stage.ruins", nullptr, Price());
    EXPECT_EQ(raid.GetBattleType(), BattleType::RaidPVE);
    ASSERT_TRUE(raid.GetReward()) << "the tutorial's";
    EXPECT_EQ(raid.GetReward()->ComputeRewardPrice(1).Value(CurrencyType::Premium), 6);
    // The data is changed after the raid was built. The raid must follow, because it asks its data
    // for the type on each call.
    data->m_PVEPassive = true;
    EXPECT_EQ(raid.GetBattleType(), BattleType::PVEPassive);

    // Without data of that name there is neither a scripted opponent nor the tutorial's reward,
    // and the type falls back to an ordinary raid.
    const PVEStage unknown(-1, "stage.moon", nullptr, Price());
    EXPECT_FALSE(unknown.Data() || unknown.GetReward());
    EXPECT_EQ(unknown.GetBattleType(), BattleType::RaidPVE);
}
