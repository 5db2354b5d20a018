/*
 * Builds arcs, lightning bolts and tubes and checks their shape by the numbers of their vertices.
 * The fixture owns one object with a MeshRenderer; Make adds a bolt with both ends set, Init then
 * fills the renderer's mesh at once, and Run lets time pass for growing and fading. The tests read
 * the points back from that mesh, so they depend on the order in which the rings are written.
 */
#include "core/CoreSetup.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/effect/EffectSetup.h"
#include "presentation/effect/FxArc.h"
#include "presentation/effect/FxLightning.h"
#include "presentation/effect/FxTube.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace
{
void ExpectNear(const glm::vec3& p_point, const glm::vec3& p_expected)
{
    EXPECT_LT(glm::distance(p_point, p_expected), 0.001f) << p_point.x << ", " << p_point.y << ", " << p_point.z;
}

TEST(FxArc, RisesInTheMiddleAndLeansToTheSide)
{
    ExpectNear(SampleParabola({0, 0, 0}, {10, 0, 0}, 2, 0, 0.5f), {5, 2, 0});
    // The heights fit 4 * height * t * (1 - t): at a quarter of the way 4 * 2 * 0.25 * 0.75 = 1.5,
    // and in the middle the full 2.
    ExpectNear(SampleParabola({0, 0, 0}, {10, 0, 0}, 2, 0, 0.25f), {2.5f, 1.5f, 0});
    // An angle of 90 degrees turns the bend from up to the side, so the 2 is found in z.
    ExpectNear(SampleParabola({0, 0, 0}, {10, 0, 0}, 2, 90, 0.5f), {5, 0, 2});
    // A climbing arc bends at right angles to its line, or downwards when it is aligned to the world.
    const glm::vec3 lift = SampleParabola({0, 0, 0}, {10, 5, 0}, 2, 0, 0.5f) - glm::vec3(5, 2.5f, 0);
    EXPECT_GT(lift.y, 0);
    EXPECT_NEAR(glm::length(lift), 2, 0.001);
    EXPECT_NEAR(glm::dot(lift, glm::vec3(10, 5, 0)), 0, 0.001);
    // The middle of the line is at 2.5, and the height of 2 goes straight down from there: 0.5.
    ExpectNear(SampleParabola({0, 0, 0}, {10, 5, 0}, 2, 0, 0.5f, true), {5, 0.5f, 0});
}

class FxMeshTest : public testing::Test
{
protected:
    FxMeshTest()
    {
        RegisterCoreTypes();
        RegisterRenderTypes();
        RegisterEffectTypes();
        m_object = SceneObject::Create("Bolt");
        m_renderer = m_object->AddComponent<MeshRenderer>();
        m_renderer->SetMaterial(Material::Create(Assets::Load<Shader>("Unlit")));
    }
    // Does not call Init, so that a test can still set the fields that Init needs.
    template <class T>
    T& Make(const glm::vec3& p_source, const glm::vec3& p_destination)
    {
        T& bolt = m_object->AddComponent<T>();
        bolt.SetSrc(p_source);
        bolt.SetDst(p_destination);
        return bolt;
    }
    const std::vector<glm::vec3>& Points() const { return m_renderer->m_mesh->Points(); }
    /// The middle of the ring that begins with this vertex.
    glm::vec3 Middle(std::size_t p_first) const { return (Points()[p_first] + Points()[p_first + 2]) * 0.5f; }
    void Run(double p_seconds)
    {
        for (double time = 0; time < p_seconds; time += 0.05)
            m_world.Frame(0.05);
    }

    World m_world;
    Ref<SceneObject> m_object;
    Ref<MeshRenderer> m_renderer;
};

TEST_F(FxMeshTest, AStraightBoltFromItsObjectHasABody)
{
    FxLightning& bolt = Make<FxLightning>({0, 0, 0}, {8, 0, 0});
    bolt.Init();
    ASSERT_EQ(Points().size(), 160u);
    EXPECT_EQ(m_renderer->m_mesh->Triangles().size(), 720u);
    // A bolt has eight vertices for each point, four of the core and then four of the glow. Vertex
    // 80 therefore begins the core of the eleventh point, and 84 its glow.
    EXPECT_NEAR(glm::distance(Points()[80], Points()[82]), 2, 0.001) << "the core is as wide as said";
    EXPECT_NEAR(glm::distance(Points()[84], Points()[86]), 4, 0.001) << "and its glow";
    // A bolt that does not move is complete as soon as Init returns.
    EXPECT_EQ(bolt.CurvecurrentProgress(), 1);
}

TEST_F(FxMeshTest, TheHeightFollowsTheDistance)
{
    struct Case
    {
        // The last two are the expected heights. A bolt multiplies its height by the distance, but
        // by no less than 1: 2 over 0.5 stays 2. A tube multiplies by no more than 1: 2 over 8
        // stays 2, and 2 over 0.5 becomes 1.
        float m_height, m_distance, m_bolt, m_tube;
    };
    for (const Case& each : {Case{0.5f, 8, 4, 0.5f}, Case{2, 8, 16, 2}, Case{2, 0.5f, 2, 1}})
    {
        const auto check = [&]<class T>(T& p_bolt, std::size_t p_ring, float p_expected)
        {
            p_bolt.m_isRelativeToDistance = true;
            p_bolt.m_bendHeight = each.m_height;
            // Would fail if Init wrote the scaled height back into m_bendHeight, because the
            // second use would scale it again.
            for (int use = 0; use < 2; ++use) // the second use gives the same
            {
                p_bolt.Init();
                EXPECT_NEAR(Middle(p_ring).y, p_expected, 0.001) << each.m_height << " over " << each.m_distance;
            }
            // The next bolt is added to the same object and writes to the same renderer, so this
            // one has to go first. The caller must not use its reference afterwards.
            DestroyNow(&p_bolt);
        };
        FxLightning& bolt = Make<FxLightning>({0, 0, 0}, {each.m_distance, 0, 0});
        // With three points the second lies exactly in the middle, where the arc has its full
        // height. Its ring begins at vertex 8 for a bolt and at 4 for a tube, which has no glow.
        bolt.m_pointCount = 3;
        check(bolt, 8, each.m_bolt);
        FxTube& tube = Make<FxTube>({0, 0, 0}, {each.m_distance, 0, 0});
        tube.m_segmentCount = 3;
        check(tube, 4, each.m_tube);
    }
}

TEST_F(FxMeshTest, ATubeIsClosedAndEndsWithoutASegment)
{
    Make<FxTube>({0, 0, 0}, {0, 0, 5}).Init();
    EXPECT_EQ(Points().size(), 80u);
    const Mesh::Indices& triangles = m_renderer->m_mesh->Triangles();
    ASSERT_EQ(triangles.size(), 480u);
    // The fourth side of the first segment leads from corner 3 back to corner 0, which closes the
    // tube.
    EXPECT_EQ(std::vector(triangles.begin() + 18, triangles.begin() + 24), (Mesh::Indices{3, 0, 4, 3, 4, 7}));
    // Each ring has room for 24 indices, but no ring follows the last one. Its indices are all 0,
    // which gives triangles without an area.
    EXPECT_EQ(std::vector(triangles.end() - 24, triangles.end()), Mesh::Indices(24, 0));
}

TEST_F(FxMeshTest, AGrowingBoltStaysAtItsEndsWhereverItsObjectIs)
{
    // Away from the origin, so that ends mistaken for local places would show up as shifted.
    m_object->SetPosition({3, 1, 2});
    FxLightning& bolt = Make<FxLightning>({3, 1, 2}, {7, 1, 2});
    bolt.m_isMoving = true;
    bolt.m_speed = 8;
    bolt.Init();
    EXPECT_EQ(bolt.CurvecurrentProgress(), 0);
    // At speed 8 the 4 metres take 0.5 seconds, so after 0.3 the progress is about 0.6. The wide
    // limits leave room for a frame more or less.
    Run(0.3);
    EXPECT_GT(bolt.CurvecurrentProgress(), 0.4f);
    EXPECT_LT(bolt.CurvecurrentProgress(), 0.8f);
    Run(0.5);
    ExpectNear(m_object->ToWorld(Middle(0)), {3, 1, 2});
    // 152 is 19 * 8, the core of the last of 20 points.
    ExpectNear(m_object->ToWorld(Middle(152)), {7, 1, 2});
}

TEST_F(FxMeshTest, AFadedBoltIsSeenAgainWhenItIsUsedAgain)
{
    FxLightning& bolt = Make<FxLightning>({0, 0, 0}, {4, 0, 0});
    bolt.m_lifeTime = 0.5f;
    bolt.m_fadingTime = 0.5f;
    bolt.m_destroyAtEnd = false;
    bolt.Init();
    // After 0.5 seconds of life the fading takes another 0.5, so at 0.8 the bolt is partly
    // transparent and at 1.3 it is gone. It must not destroy its object here, as Init is called on
    // it again.
    Run(0.8);
    const float fading = m_renderer->OwnMaterial().GetColor("_Color").a;
    EXPECT_GT(fading, 0);
    EXPECT_LT(fading, 0.9f);
    Run(0.5);
    EXPECT_EQ(m_renderer->OwnMaterial().GetColor("_Color").a, 0);
    bolt.Init();
    EXPECT_EQ(m_renderer->OwnMaterial().GetColor("_Color").a, 1);

    bolt.m_destroyAtEnd = true;
    Run(1.3);
    // The reference becomes empty when its object is destroyed.
    EXPECT_FALSE(m_object);
}
} // namespace
