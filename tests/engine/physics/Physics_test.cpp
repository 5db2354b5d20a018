/*
 * Checks raycasts against sphere, box and mesh colliders. Each test places colliders in its own
 * world and casts rays, mostly one straight down from a height of 10. No frame is run, so every
 * query has to read the objects as they stand at that moment, including their place, size, layer
 * and active state.
 */
#include "engine/physics/Physics.h"

#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsSetup.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/mesh/Mesh.h"

#include <gtest/gtest.h>

namespace
{
class PhysicsTest : public testing::Test
{
protected:
    PhysicsTest() { RegisterPhysicsTypes(); }

    template <class T>
    T& Make(const char* p_name, const glm::vec3& p_position)
    {
        SceneObject& object = SceneObject::Create(p_name);
        object.SetPosition(p_position);
        return object.AddComponent<T>();
    }
    static std::string NameOf(const std::optional<RaycastHit>& p_hit) { return p_hit ? p_hit->m_collider->Name() : "nothing"; }

    // Queries name no world; this one has to exist before Make creates anything in it.
    World _world;
    const Ray _down{{0, 10, 0}, {0, -1, 0}};
};

TEST_F(PhysicsTest, TheNearestHitWinsAndAllAreSorted)
{
    Make<SphereCollider>("low", {0, 0, 0});
    Make<SphereCollider>("high", {0, 5, 0});
    Make<BoxCollider>("middle", {0, 3, 0});
    Make<SphereCollider>("beside", {2, 4, 0});

    // The ball at height 5 has a radius of 0.5, so the ray meets it at 5.5 after 10 - 5.5 = 4.5.
    // The one at x = 2 is out of reach.
    const auto hit = Physics::Raycast(_down, 100);
    ASSERT_EQ(NameOf(hit), "high");
    EXPECT_FLOAT_EQ(hit->m_distance, 4.5f);
    EXPECT_FLOAT_EQ(hit->m_point.y, 5.5f);

    const auto hits = Physics::RaycastAll(_down, 100);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[1].m_collider->Name(), "middle");
    EXPECT_FLOAT_EQ(hits[1].m_distance, 6.5f);
    EXPECT_EQ(hits[2].m_collider->Name(), "low");
}

TEST_F(PhysicsTest, ARayEndsAtItsLengthAndIgnoresWhatItStartsIn)
{
    Make<BoxCollider>("box", {0, 0, 0});
    // The top of the box is at 0.5, so 9.5 away: a ray of 9.4 falls short and one of 9.6 arrives.
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 9.4f)), "nothing");
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 9.6f)), "box");
    EXPECT_EQ(NameOf(Physics::Raycast({{0, 0, 0}, {0, -1, 0}}, 10)), "nothing");
    EXPECT_EQ(NameOf(Physics::Raycast({{0, 10, 0}, {0, 1, 0}}, 100)), "nothing");
}

TEST_F(PhysicsTest, LayersSelect)
{
    Make<SphereCollider>("ground", {0, 0, 0}).Owner().m_layer = 9;
    Make<SphereCollider>("unit", {0, 5, 0}).Owner().m_layer = 31;
    // The last argument is a mask with one bit for each layer. Layer 31 uses the top bit, which is
    // why the 1 is unsigned.
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100, 1u << 9)), "ground");
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100, 1u << 31)), "unit");
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100, 1u << 4)), "nothing");
}

TEST_F(PhysicsTest, EverythingCountsAsItIsAtThisMoment)
{
    auto& ball = Make<SphereCollider>("ball", {0, 0, 0});
    SceneObject& parent = SceneObject::Create("parent");
    ball.Owner().SetParent(&parent);
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "ball");

    parent.SetPosition({3, 0, 0});
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "nothing");
    EXPECT_EQ(NameOf(Physics::Raycast({{3, 10, 0}, {0, -1, 0}}, 100)), "ball");

    // The ball is now at x = 3, so a radius of 3.5 reaches back over x = 0.
    ball.m_radius = 3.5f;
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "ball");

    parent.SetActive(false);
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "nothing");
    parent.SetActive(true);
    ball.SetEnabled(false);
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "nothing");
    ball.SetEnabled(true);
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "ball");
    // Destruction counts at once for queries, although the object itself leaves only later.
    Destroy(&parent);
    EXPECT_EQ(NameOf(Physics::Raycast(_down, 100)), "nothing");
}

TEST_F(PhysicsTest, ShapesFollowTurnAndScale)
{
    auto& box = Make<BoxCollider>("box", {0, 0, 0});
    box.m_center = {1, 0, 0};
    // The scale applies to the centre too: it moves to 1 * 4 = 4, with a half width of 0.5 * 4 = 2
    // around it. The top is at 1, hence the distance of 9.
    box.Owner().SetLocalScale({4, 2, 1});
    box.Owner().SetLocalEuler({0, 90, 0});
    // Local +x now points to -z; the box reaches from 2 to 6 along it.
    const auto hit = Physics::Raycast({{0, 10, -5.9f}, {0, -1, 0}}, 100);
    ASSERT_EQ(NameOf(hit), "box");
    EXPECT_NEAR(hit->m_distance, 9, 1e-4);
    EXPECT_EQ(NameOf(Physics::Raycast({{0, 10, -6.1f}, {0, -1, 0}}, 100)), "nothing");

    auto& ball = Make<SphereCollider>("ball", {20, 0, 0});
    ball.Owner().SetLocalScale({1, 3, 1});
    // The height scale of 3 makes the radius 1.5, and 10 - 1.5 = 8.5.
    EXPECT_NEAR(Physics::Raycast({{20, 10, 0}, {0, -1, 0}}, 100)->m_distance, 8.5f, 1e-4);
}
TEST_F(PhysicsTest, MeshesAreHitFromTheirFront)
{
    auto& ground = Make<MeshCollider>("ground", {10, 1, 0});
    EXPECT_EQ(NameOf(Physics::Raycast({{11, 5, 1}, {0, -1, 0}}, 100)), "nothing") << "no mesh yet";
    ground.m_mesh = std::make_shared<Mesh>();
    ground.m_mesh->SetPoints({{0, 0, 0}, {0, 0, 4}, {4, 2, 0}});
    // The order of the corners decides the front, which here faces up; the ray from below
    // therefore passes through.
    ground.m_mesh->SetTriangles({0, 1, 2});

    // In the mesh this is x = 2 on a slope that rises 2 over 4, so height 1, plus 1 for the
    // object: 2.
    const auto hit = Physics::Raycast({{12, 5, 1}, {0, -1, 0}}, 100);
    ASSERT_EQ(NameOf(hit), "ground");
    EXPECT_NEAR(hit->m_point.y, 2, 1e-4) << "half-way up the slope";
    EXPECT_EQ(NameOf(Physics::Raycast({{12, -5, 1}, {0, 1, 0}}, 100)), "nothing");
    EXPECT_EQ(NameOf(Physics::Raycast({{13, 5, 2}, {0, -1, 0}}, 100)), "nothing") << "beside the triangle";
}
} // namespace
