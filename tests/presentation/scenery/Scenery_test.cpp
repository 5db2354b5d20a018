// Small scripts of the scenery.
#include "app/AllTypes.h"
#include "engine/object/World.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/scenery/Movers.h"
#include "presentation/scenery/Shadows.h"
#include "presentation/scenery/SpriteLifeTime.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace
{
class SceneryTest : public testing::Test
{
protected:
    SceneryTest() { RegisterAllTypes(); }

    World m_world;
};

TEST_F(SceneryTest, AShadowStretchesWithTheChest)
{
    SceneObject& unit = SceneObject::Create("Unit");
    SceneObject& chest = SceneObject::Create("Chest", &unit);
    SceneObject& shadow = SceneObject::Create("Shadow");
    shadow.SetLocalScale(glm::vec3(2));
    shadow.AddComponent<CharacterShadow>().m_unitObject = unit;
    // The wanted height is the shadow's own scale of 2 times the chest's distance from 1.65: 0 at
    // 1.65, and 2 * 1 = 2 both one below and one above. The first case leaves the scale at 0, so
    // the second can reach 2 only if the stretch starts from a remembered scale, not from the
    // current one.
    for (const auto& [height, wanted] : {std::pair(1.65f, 0.0f), {0.65f, 2.0f}, {2.65f, 2.0f}})
    {
        chest.SetPosition({3, height, 4});
        m_world.Frame(0.02);
        EXPECT_NEAR(shadow.LocalScale().y, wanted, 1e-4f) << height;
        // The shadow takes x and z from the chest but stays on the ground, whatever the chest's
        // height.
        EXPECT_EQ(shadow.Position(), glm::vec3(3, 0, 4));
    }
}

TEST_F(SceneryTest, AShadowLiesOverThoseOfLowerThings)
{
    SceneObject& parent = SceneObject::Create("Parent");
    parent.SetPosition({0, 2, 0});
    SceneObject& shadow = SceneObject::Create("Shadow", &parent);
    shadow.AddComponent<MeshRenderer>();
    // Added after the renderer, whose sorting order it sets. No frame runs before the checks, so
    // the work must be done on adding.
    shadow.AddComponent<PositionShadow>();
    // The parent's height of 2 plus a lift of 0.05.
    EXPECT_NEAR(shadow.Position().y, 2.05f, 1e-4f);
    EXPECT_EQ(shadow.GetComponent<MeshRenderer>()->m_sortingOrder, 3);
}

TEST_F(SceneryTest, ABirdStaysNearWhatItCircles)
{
    SceneObject& target = SceneObject::Create("Target");
    SceneObject& bird = SceneObject::Create("Bird");
    bird.SetPosition({8, 0, 0});
    auto& follow = bird.AddComponent<FollowTarget>();
    follow.m_target = target;
    follow.m_moveSpeed = 2;
    follow.m_rotationSpeed = 60;
    follow.m_rotationRadius = 1;
    // 300 frames of 0.02 are 6 seconds. At speed 2 that is a way of 12, enough to cover the 8 to
    // the target. The limit of 2 leaves some room around the radius of 1.
    for (int i = 0; i < 300; ++i)
        m_world.Frame(0.02);
    EXPECT_LT(glm::length(bird.Position()), 2);
}

TEST_F(SceneryTest, APictureIsSwitchedOffAtTheEndOfItsLife)
{
    SceneObject& picture = SceneObject::Create("Picture");
    picture.SetActive(false);
    auto& life = picture.AddComponent<SpriteLifeTime>();
    life.m_transform = picture;
    life.m_scale = AnimationCurve(Ease::Linear);
    life.m_lifetime = 0.5f;
    life.lifeEnd = LifeEnd::disable;
    picture.SetActive(true);
    for (int i = 0; i < 4; ++i)
        m_world.Frame(0.1);
    EXPECT_TRUE(picture.IsActive());
    // After 0.4 of a life of 0.5, a linear curve is at about 0.8.
    EXPECT_GT(picture.LocalScale().x, 0.5f);
    // This brings the time to 0.7, beyond the lifetime, so the picture must be off.
    for (int i = 0; i < 3; ++i)
        m_world.Frame(0.1);
    EXPECT_FALSE(picture.IsActive());
}
} // namespace
