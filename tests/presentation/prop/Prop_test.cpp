// Props that follow a map's ambience, and what draws many of them together.
#include "app/AllTypes.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/StaticBatch.h"
#include "presentation/prop/Batcher.h"
#include "presentation/prop/Loft.h"
#include "presentation/prop/SetEnvironmentType.h"
#include "presentation/prop/ShapeUpdateMesh.h"
#include "presentation/prop/SplineShape.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <gtest/gtest.h>

namespace
{
// Members are built before the constructor body runs, so World already exists when the Settings
// object is created in it. Since m_log is declared first, it is also destroyed last and outlives
// the world.
class PropTest : public testing::Test
{
protected:
    PropTest()
    {
        RegisterAllTypes();
        SceneObject::Create("Settings").AddComponent<GlobalDataManager>().m_globalData = std::make_shared<GlobalData>();
        Session::SetEnvironment(EnvironmentType::Desert);
    }
    // Every prop has the same single triangle, so counting the points of a merged mesh tells how
    // many props went into it.
    static MeshRenderer& AddProp(SceneObject& p_parent, const char* p_material)
    {
        auto& renderer = SceneObject::Create("Prop", &p_parent).AddComponent<MeshRenderer>();
        renderer.OwnMesh().SetPoints({{0, 0, 0}, {0, 0, 1}, {1, 0, 0}});
        renderer.OwnMesh().SetTriangles({0, 1, 2});
        // The copy keeps the new name off the default material, which the other props start from
        // too.
        auto material = Material::Default()->Copy();
        material->m_assetName = p_material;
        renderer.SetMaterial(material);
        return renderer;
    }

    LogCapture m_log;
    World m_world;
};

TEST_F(PropTest, AContainerWearsTheAmbienceOnce)
{
    SceneObject& forest = SceneObject::Create("Tree");
    SceneObject& desert = SceneObject::Create("Cactus");
    SceneObject& container = SceneObject::Create("Container");
    // Kept inactive until the list is filled, so that activation meets a complete component.
    container.SetActive(false);
    auto& type = container.AddComponent<SetEnvironmentType>();
    type.m_environmentelements = {{EnvironmentType::Forest, Share(forest), {}}, {EnvironmentType::Desert, Share(desert), {}}};
    container.SetActive(true);
    // The session is Desert already, so this asks for the ambience in force. One child proves that
    // no second Cactus is added.
    type.SetType(EnvironmentType::Desert);
    ASSERT_EQ(container.ChildCount(), 1u);
    EXPECT_EQ(container.ChildAt(0).Name(), "Cactus");
    // No entry of the list is for None, so the Cactus has to go and nothing takes its place.
    type.SetType(EnvironmentType::None);
    EXPECT_EQ(container.ChildCount(), 0u);
}

TEST_F(PropTest, ALoftFollowsThePathOfItsContainer)
{
    SceneObject& wall = SceneObject::Create("Wall");
    wall.AddComponent<Loft>();
    wall.AddComponent<LoftLayer>();
    wall.AddComponent<ShapeUpdateMesh>();
    SceneObject& container = SceneObject::Create("Container");
    container.SetActive(false);
    SceneObject& props = SceneObject::Create("Props", &container);
    auto& path = container.AddComponent<SplineShape>();
    // Two legs of length 5 that meet at a right angle.
    path.m_points = {{0, 0, 0}, {0, 0, 5}, {5, 0, 5}};
    auto& type = container.AddComponent<SetEnvironmentType>();
    type.m_propsType = PropsType::Dynamic;
    type.m_path = path;
    type.m_environmentelements = {{EnvironmentType::Desert, Share(wall), {}}};
    container.SetActive(true);
    m_world.Frame(0.02);
    // The copy of the wall hangs under Props, not directly under the container.
    ASSERT_EQ(props.ChildCount(), 1u);
    // 12 indices are 4 triangles, as many as one quad for each of the two legs.
    EXPECT_EQ(props.ChildAt(0).GetComponent<Loft>()->m_mesh->Triangles().size(), 12u);
    EXPECT_TRUE(m_log.Lines().empty());
}

TEST_F(PropTest, MergingComesBeforeBatching)
{
    SceneObject& root = SceneObject::Create("Root");
    root.SetPosition({10, 0, 0});
    MeshRenderer& shared = AddProp(root, "PropsShared_CullBack (Instance)");
    MeshRenderer& plain = AddProp(root, "Plain");
    MeshRenderer& lonely = AddProp(root, "Plain");
    // It has the same material name as plain, so the tag is all that sets the two apart when
    // batching comes.
    lonely.Owner().m_tag = "IgnoreBatch";
    auto& batcher = root.AddComponent<Batcher>();
    batcher.m_combine = batcher.m_forceBatching = true;
    batcher.m_delay = 1;
    // 19 frames of 0.05 make 0.95, just short of the delay of 1. What has happened by now did not
    // wait for the delay.
    for (int i = 0; i < 19; ++i)
        m_world.Frame(0.05);
    EXPECT_FALSE(shared.Owner().IsActive());
    ASSERT_TRUE(root.GetComponent<MeshRenderer>());
    // Three points are one triangle: only the shared prop was merged. With plain as well there
    // would be six.
    EXPECT_EQ(root.GetComponent<MeshRenderer>()->m_mesh->Points().size(), 3u);
    // Root stands at x = 10, so a point left in world space would read 10 here. Zero shows that
    // the merged mesh is in root's own space.
    EXPECT_EQ(root.GetComponent<MeshRenderer>()->m_mesh->Points()[0], glm::vec3(0));
    EXPECT_FALSE(root.GetComponent<StaticBatch>());
    // Three more frames bring the time to 1.1, past the delay, and batching must have happened.
    for (int i = 0; i < 3; ++i)
        m_world.Frame(0.05);
    EXPECT_TRUE(root.GetComponent<StaticBatch>());
    EXPECT_TRUE(plain.m_isBatched);
    EXPECT_FALSE(lonely.m_isBatched);
}
} // namespace
