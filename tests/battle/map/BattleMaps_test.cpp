// The battle maps of the game's content: landed attackers can reach every capture point and every defender, and the ambience is shown.
#include "app/AllTypes.h"
#include "army/Army.h"
#include "army/Squad.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/navigation/NavMesh.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "presentation/look/ColorTeamSystem.h"
#include "presentation/prop/SetEnvironmentType.h"
#include "session/GlobalDataManager.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace
{
// The parameter is the name of a scene, which the constructor loads with the game's own content.
// Each test then looks up marked places by their path in that scene.
class BattleMapsTest : public testing::TestWithParam<std::string>
{
protected:
    BattleMapsTest()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        SceneObject& settings = SceneObject::Create("Settings");
        settings.AddComponent<GlobalDataManager>().m_globalData = Assets::Load<GlobalData>("GlobalData");
        // Without this, loading the map would take the settings away with the old scene.
        m_world.KeepAcrossScenes(settings);
        m_world.LoadScene(GetParam());
        m_world.Frame(0.02);
    }
    /// The children of the object at this path; none when it is missing.
    std::vector<std::shared_ptr<SceneObject>> Marks(const char* p_path)
    {
        SceneObject* const place = m_world.Find(p_path);
        return place ? place->Children() : std::vector<std::shared_ptr<SceneObject>>();
    }
    // The place must lie within half a metre of the walkable mesh, and the path from m_landing
    // must lead all the way: one that ends early isn't Complete. m_landing has to be set before
    // the first call. A failure is noted and the test goes on, so one run lists all places that
    // are cut off.
    void ExpectReached(const glm::vec3& p_place, const std::string& p_name)
    {
        const auto ground = NavMesh::SamplePosition(p_place, 0.5f);
        NavMeshPath path;
        EXPECT_TRUE(ground && NavMesh::CalculatePath(m_landing, *ground, NavMesh::AreaMask("Walkable"), path) &&
                    path.m_status == PathStatus::Complete)
            << p_name << " at " << p_place.x << ", " << p_place.z;
    }

    // Declared before the world, so it exists before the world is built and until after it is
    // destroyed.
    LogCapture m_log;
    World m_world;
    glm::vec3 m_landing{0};
};

TEST_P(BattleMapsTest, EverythingCanBeReachedFromTheBeach)
{
    const auto slots = Marks("Map/AttackerSlots");
    ASSERT_EQ(slots.size(), 6u);
    // One landing point is the start of all paths. As the other landing points must be reached
    // from it as well, what can be reached from one can be reached from each.
    m_landing = slots[0]->Find("LandingPoint")->Position();
    for (const auto& slot : slots)
    {
        ExpectReached(slot->Find("LandingPoint")->Position(), slot->Path());
        // The slot itself must be off the mesh, in contrast to its landing point.
        EXPECT_FALSE(NavMesh::SamplePosition(slot->Position(), 0.5f)) << slot->Path() << " lies on land";
    }
    const auto points = Marks("Ground/CapturePoints");
    EXPECT_GE(points.size(), 3u);
    for (const auto& point : points)
        ExpectReached(point->Position(), point->Path());
    for (const auto& slot : Marks("Map/DefenderSlots"))
        ExpectReached(slot->Position(), slot->Path());

    // Goes through the stages of the whole game and keeps those whose army defends this map.
    // Stages without an army or a map are passed over.
    for (const std::string& name : Assets::Names(typeid(PVEStageData)))
    {
        const auto stage = Assets::Load<PVEStageData>(name);
        stage->Load(TeamPlayer::Passive);
        if (!stage->m_army || !stage->m_army->m_map || stage->m_army->m_map->m_nameKey != GetParam())
            continue;
        for (const auto& squad : stage->m_army->m_squads)
            ExpectReached(squad->Position(), name);
    }
    // Whatever was logged while the map was loaded and searched counts as a failure.
    for (const auto& line : m_log.Lines())
        ADD_FAILURE() << line.m_text;
}

TEST_P(BattleMapsTest, PropsLeaveTheSignsOfFreePlacesVisible)
{
    const auto props = Marks("Props");
    EXPECT_FALSE(props.empty());
    for (const auto& prop : props)
        for (const auto& slot : Marks("Map/DefenderSlots"))
            EXPECT_GT(glm::distance(prop->Position(), slot->Position()), 2) << prop->Path() << " on " << slot->Path();
}

TEST_P(BattleMapsTest, ShowsItsAmbienceAndTheColoursOfTheSides)
{
    EXPECT_TRUE(m_world.FindComponent<ColorTeamSystem>()) << "effects would have no colour";
    const auto shore = m_world.FindComponent<SetEnvironmentType>();
    ASSERT_TRUE(shore);
    for (const EnvironmentType ambience : {EnvironmentType::Forest, EnvironmentType::Desert})
    {
        shore->SetType(ambience);
        // Still one child after the second type: the new ambience replaces the old one and isn't
        // added to it.
        EXPECT_EQ(shore->Owner().ChildCount(), 1u);
    }
}

// GoogleTest calls this while it registers the tests, before a fixture exists, so it must work
// without a world. The prefix keeps MapFord, for example, and drops CampScene.
std::vector<std::string> BattleMaps()
{
    std::vector<std::string> scenes = Assets::SceneNames();
    std::erase_if(scenes, [](const std::string& p_name) { return !p_name.starts_with("Map"); });
    return scenes;
}

// The scene's name becomes part of the test's name, where GoogleTest accepts only letters, digits
// and underscores.
INSTANTIATE_TEST_SUITE_P(All, BattleMapsTest, testing::ValuesIn(BattleMaps()), [](const auto& p_info) { return p_info.param; });
} // namespace
