// The ground of a map, defined by a few corners: where units can walk, what lies under a soldier, where trees stand.
#include "app/AllTypes.h"
#include "engine/navigation/NavMesh.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "presentation/ground/GroundPatch.h"
#include "presentation/ground/PaintedGround.h"
#include "presentation/ground/PatchCollider.h"
#include "presentation/ground/PropScatter.h"
#include "presentation/ground/WalkableGround.h"

#include <gtest/gtest.h>

namespace
{
class GroundTest : public testing::Test
{
protected:
    GroundTest() { RegisterAllTypes(); }

    /// A ground that is still inactive, with a river from left to right and a road over it.
    SceneObject& MakeValley()
    {
        SceneObject& ground = SceneObject::Create("Ground");
        // Stays off until the caller has added all patches, as activation is what turns them into
        // walkable ground and trees.
        ground.SetActive(false);
        ground.AddComponent<PaintedGround>();
        ground.AddComponent<WalkableGround>().m_size = {40, 40};
        // River and road run from -30 to 30, beyond the 40 metres of ground that end at 20, so no
        // path leads around the end of the river.
        AddPatch(ground, {{-30, 0}, {30, 0}}, 4).m_isClosed = true;
        AddPatch(ground, {{0, -30}, {0, 30}}, 3);
        return ground;
    }
    // Returns the patch so that the caller can change it further, as the river does to become
    // closed.
    GroundPatch& AddPatch(SceneObject& p_ground, std::vector<glm::vec2> p_points, float p_width)
    {
        auto& patch = SceneObject::Create("Patch", &p_ground).AddComponent<GroundPatch>();
        patch.m_points = std::move(p_points);
        patch.m_width = p_width;
        patch.m_bands = {{}};
        return patch;
    }

    World m_world;
};

TEST_F(GroundTest, ARoadOverARiverIsABridge)
{
    MakeValley().SetActive(true);
    // Nothing walkable lies within 1 metre of the middle of the river, while the crossing at the
    // origin is found within half a metre.
    EXPECT_FALSE(NavMesh::SamplePosition({10, 0, 0}, 1));
    EXPECT_TRUE(NavMesh::SamplePosition({0, 0, 0}, 0.5f));
    NavMeshPath path;
    ASSERT_TRUE(NavMesh::CalculatePath({10, 0, -8}, {10, 0, 8}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Complete);
    // A straight way would have only its start and its end as corners. More of them show that the
    // path makes the detour from x = 10 to the bridge at x = 0.
    EXPECT_GT(path.m_corners.size(), 2u);
}

TEST_F(GroundTest, ARayFromAboveFindsThePatch)
{
    SceneObject& mud = SceneObject::Create("Mud");
    mud.SetPosition({10, 0, 0});
    auto& patch = mud.AddComponent<GroundPatch>();
    // The corners are relative to the object at x = 10, so the patch covers x from 7 to 13. A ray
    // at 15 misses it, and one that starts at y = -1 is already below it.
    patch.m_points = {{-3, -3}, {3, -3}, {3, 3}, {-3, 3}};
    patch.m_uneven = 0;
    mud.AddComponent<PatchCollider>();
    const auto under = [](const glm::vec3& p_place) { return Physics::Raycast({p_place, {0, -1, 0}}, 10).has_value(); };
    EXPECT_TRUE(under({10, 2, 0}));
    EXPECT_FALSE(under({15, 2, 0}));
    EXPECT_FALSE(under({10, -1, 0}));
}

TEST_F(GroundTest, TreesKeepOffTheRoad)
{
    SceneObject& ground = MakeValley();
    // Lies across the road at x = 0, so trees placed without regard to it could stand on it.
    GroundPatch& wood = AddPatch(ground, {{-15, 5}, {15, 5}, {15, 18}, {-15, 18}}, 0);
    auto& trees = wood.Owner().AddComponent<PropScatter>();
    // An empty model is enough, since only the places of the trees are checked.
    trees.m_models = {std::make_shared<Model>()};
    // Has the same corners and width as the road of the valley, which MakeValley does not return.
    // This one can be asked whether it contains a place.
    const GroundPatch& road = AddPatch(ground, {{0, -30}, {0, 30}}, 3);
    ground.SetActive(true);

    // The loop below would also pass without a single tree, so there must be some first. They are
    // there right after activation, without a frame.
    EXPECT_GT(wood.Owner().ChildCount(), 10u);
    for (const auto& tree : wood.Owner().Children())
    {
        const glm::vec2 place(tree->Position().x, tree->Position().z);
        EXPECT_TRUE(wood.Contains(place));
        EXPECT_FALSE(road.Contains(place)) << place.x << ", " << place.y;
    }
}
} // namespace
