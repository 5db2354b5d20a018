// Every scene, template and asset of the game loads without a complaint.
#include "app/AllTypes.h"
#include "app/Game.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/Type.h"
#include "engine/platform/Log.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"

#include <gtest/gtest.h>
#include <map>

namespace
{
class ContentTest : public testing::Test
{
protected:
    ContentTest()
    {
        RegisterAllTypes();
        InstallContent(m_world);
    }
    void ExpectNoComplaint(const std::string& p_name)
    {
        for (const auto& line : m_log.Lines())
            ADD_FAILURE() << p_name << ": " << line.m_text;
        m_log.Clear();
    }

    LogCapture m_log;
    World m_world;
};

TEST_F(ContentTest, EveryTemplateLoads)
{
    ASSERT_FALSE(Assets::TemplateNames().empty());
    for (const std::string& name : Assets::TemplateNames())
    {
        Assets::LoadTemplate(name);
        ExpectNoComplaint("templates/" + name);
    }
}

TEST_F(ContentTest, EverySceneLoads)
{
    ASSERT_FALSE(Assets::SceneNames().empty());
    for (const std::string& name : Assets::SceneNames())
    {
        EXPECT_TRUE(Assets::LoadScene(name)) << name;
        ExpectNoComplaint("scenes/" + name);
    }
}

TEST_F(ContentTest, EveryAssetLoads)
{
    for (const Type* type : Type::All())
        for (const std::string& name : Assets::Names(type->m_index))
        {
            EXPECT_TRUE(Assets::Load(type->m_index, name)) << type->m_name << " " << name;
            ExpectNoComplaint(type->m_name + " " + name);
        }
}

TEST_F(ContentTest, EverySequenceHasAnIdOfItsOwn)
{
    std::map<std::string, std::string> names;
    for (const auto& sequence : Assets::LoadAll<SequenceData>("Sequences"))
    {
        const auto [other, isNew] = names.emplace(sequence->m_id, sequence->m_assetName);
        EXPECT_TRUE(isNew && !sequence->m_id.empty()) << sequence->m_assetName << " and " << other->second << ": " << sequence->m_id;
    }
}

TEST_F(ContentTest, NamesThatPlayersChoseAreShownAsTheyWroteThem)
{
    for (const auto& [name, path] : std::multimap<std::string, std::string>{{"worldmap/BattleMarker", "Name"},
                                                                            {"worldmap/OutpostMarker", "Name/Owner"},
                                                                            {"worldmap/PlayerDetails", "Title"},
                                                                            {"worldmap/UIPopupConfirmBattle", "Title"},
                                                                            {"UIPopupBattleResult", "Window/Info"}})
    {
        const SceneObject* const label = Assets::LoadTemplate(name)->Find(path);
        ASSERT_TRUE(label) << name;
        EXPECT_FALSE(label->GetComponent<Text>()->m_richText) << name << ": markup in a name would count";
    }
}
} // namespace
