/*
 * Lets a trail effect drop a pooled crystal at an interval and checks where it lies and when it
 * goes back. The generator takes its prefab from the pool agent of one object and its timing,
 * offset and scale from a CristalParameters child, while the test moves time on by frames of 0.04
 * seconds.
 */
#include "presentation/effect/CristalGenerator.h"

#include "core/CoreSetup.h"
#include "core/pool/ObjectPoolManager.h"
#include "engine/object/World.h"
#include "presentation/effect/CristalParameters.h"
#include "presentation/effect/EffectSetup.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

TEST(CristalGenerator, LeavesCrystalsWhereItWasAndTakesThemBack)
{
    RegisterCoreTypes();
    RegisterEffectTypes();
    ObjectPoolManager::Clear();
    World world;
    SceneObject& crystal = SceneObject::Create("Crystal");
    SceneObject& effect = SceneObject::Create("Trail");
    CristalGenerator& generator = effect.AddComponent<CristalGenerator>();
    generator.m_prefab = Share(crystal.AddComponent<ObjectPoolAgent>());
    CristalParameters& point = SceneObject::Create("Point", &effect).AddComponent<CristalParameters>();
    point.m_delay = 0.1f;
    point.m_delayBeforeRemove = 0.3f;
    point.m_positionOffsetMin = point.m_positionOffsetMax = {0, 1, 0};
    point.m_scaleOffsetMin = point.m_scaleOffsetMax = 2;

    effect.SetPosition({5, 0, 0});
    const auto lying = [&]
    {
        // Looked up anew at each call, without the inactive children, so that only crystals in use
        // are counted.
        std::vector<std::shared_ptr<SceneObject>> all = world.Find("~CristalEffectPool")->Children();
        std::erase_if(all, [](const auto& p_each) { return !p_each->IsActive(); });
        return all;
    };
    for (int i = 0; i < 3; ++i) // after 0.12 seconds the interval is over, and the next frame drops a crystal
        world.Frame(0.04);
    EXPECT_TRUE(lying().empty());
    world.Frame(0.04);
    // The effect moves on after the drop, so a crystal still at (5, 1, 0) shows that it does not
    // follow.
    effect.SetPosition({9, 0, 0});
    ASSERT_EQ(lying().size(), 1u);
    EXPECT_LT(glm::distance(lying()[0]->Position(), glm::vec3(5, 1, 0)), 0.001f);
    EXPECT_EQ(lying()[0]->LocalScale(), glm::vec3(2));

    point.SetEnabled(false);
    DestroyNow(&effect);
    // Ten frames are 0.4 seconds, longer than the 0.3 before removal. The effect is already gone
    // by then, so the crystal's return must not depend on it.
    for (int i = 0; i < 10; ++i)
        world.Frame(0.04);
    EXPECT_TRUE(lying().empty());
}
