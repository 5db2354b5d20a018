/*
 * Checks helpers for scene objects: search by name, layers for a whole tree, and two routines that
 * act later, at the end of a frame or of an animation. A routine needs a component to run on, so
 * the tests start them on a NavMeshAgent and then advance the map's world.
 */
#include "core/scene/SceneUtils.h"

#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationMap.h"

#include <gtest/gtest.h>

using namespace Quorvel;

namespace
{
TEST(SceneUtils, TreesAndTheEndOfTheFrame)
{
    NavigationMap map(5);
    SceneObject& root = SceneObject::Create("root");
    SceneObject& hidden = SceneObject::Create("hidden", &root);
    SceneObject& leaf = SceneObject::Create("leaf", &hidden);
    auto& host = SceneObject::Create("host").AddComponent<NavMeshAgent>();
    // The search and the change of layer must reach leaf although its parent is inactive.
    hidden.SetActive(false);
    EXPECT_EQ(Utils::FindTransform(&root, "root"), &root);
    EXPECT_EQ(Utils::FindTransform(&root, "leaf"), &leaf);
    EXPECT_EQ(Utils::FindTransform(&root, "Leaf"), nullptr);
    Utils::SetLayerRecursively(&root, 5);
    EXPECT_EQ(leaf.m_layer, 5);

    // Starting the routine changes nothing yet; root is switched off during the next frame.
    host.StartRoutine(Utils::SetActiveAtEndOfFrame(root, false));
    EXPECT_TRUE(root.IsActive());
    map.m_world.Frame(0.02);
    EXPECT_FALSE(root.IsActive());
}

TEST(SceneUtils, AnAnimatedObjectGoesWithItsAnimation)
{
    NavigationMap map(5);
    RegisterAnimationTypes();
    InstallAnimation(map.m_world);
    auto& host = SceneObject::Create("host").AddComponent<NavMeshAgent>();
    const auto animate = [&](bool p_loop)
    {
        auto clip = std::make_shared<AnimationClip>();
        clip->m_length = 0.5f;
        clip->m_loop = p_loop;
        auto controller = std::make_shared<AnimatorController>();
        controller->m_layers.emplace_back().m_states.emplace_back().m_name = "Burst";
        controller->m_layers[0].m_states[0].m_clip = clip;
        EXPECT_EQ(controller->Prepare(), "");
        auto& animator = SceneObject::Create("burst").AddComponent<Animator>();
        animator.SetController(controller);
        host.StartRoutine(Utils::DestroyAfterAnimationEnd(animator));
        // The reference turns false once the animator is destroyed, so it can be tested
        // afterwards.
        return Ref<Animator>(animator);
    };
    const auto once = animate(false), always = animate(true);
    // The clip lasts 0.5 s. After 0.4 s both objects exist; after 0.6 s the one that plays once is
    // gone, while the looping one never reaches an end.
    map.Run(0.4f);
    EXPECT_TRUE(once);
    map.Run(0.2f);
    EXPECT_FALSE(once);
    EXPECT_TRUE(always);
}
} // namespace
