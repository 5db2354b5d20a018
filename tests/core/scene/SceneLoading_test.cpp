/*
 * Checks scene changes by way of the navigation stack, an additive load and a delayed load. The
 * scene source answers each name with one object, and frames of 0.1 s move the loads forward. The
 * stack and the data path are static and outlive the world, so the fixture sets a root first and
 * clears both up in its destructor.
 */
#include "core/scene/AdditiveLevelLoader.h"
#include "core/scene/NavigationManager.h"
#include "core/storage/PathManager.h"
#include "engine/object/Describe.h"
#include "presentation/popup/LoadScene.h"

#include <gtest/gtest.h>

namespace
{
using Quorvel::NavigationManager;

class SceneLoadingTest : public testing::Test
{
protected:
    SceneLoadingTest()
    {
        RegisterType<Component>();
        RegisterType<LoadScene>();
        RegisterType<Quorvel::AdditiveLevelLoader>("AdditiveLevelLoader");
        m_world.SetSceneSource(
            [](const std::string& p_scene)
            {
                auto object = std::make_shared<SceneObject>();
                object->SetName("root of " + p_scene);
                return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(1, object);
            });
        NavigationManager::SetAsRootScene("A");
    }
    ~SceneLoadingTest() override
    {
        NavigationManager::RemoveCurrentScene();
        PathManager::SetPersistentDataPath("");
    }
    void Frames(int p_count)
    {
        while (p_count-- > 0)
            m_world.Frame(0.1);
    }
    static Quorvel::SceneState State(int p_number)
    {
        auto state = std::make_shared<Dictionary>();
        state->Set("n", p_number);
        return state;
    }

    World m_world;
};

TEST_F(SceneLoadingTest, TheStackGoesBackToASceneWithTheSameParameters)
{
    NavigationManager::LoadNextScene("B", State(1));
    NavigationManager::LoadNextScene("C", nullptr);
    // B with n = 1 already lies below C. The stack goes back to it, dropping C, so the count falls
    // from 3 to 2 and no load operation is returned. Each State(1) is a new dictionary, so states
    // are compared by content.
    EXPECT_EQ(NavigationManager::LoadNextSceneAsync("B", State(1)), nullptr);
    EXPECT_EQ(NavigationManager::GetCurrentScenesCount(), 2);
    EXPECT_EQ(NavigationManager::CurrentScene(), "B");
    Frames(1);
    EXPECT_EQ(m_world.ActiveScene(), "B");

    // n = 2 differs from the stored 1, so B goes on the stack again as a third entry. The last
    // argument becomes the state of the scene being left, read back as 7.
    EXPECT_NE(NavigationManager::LoadNextSceneAsync("B", State(2), State(7)), nullptr);
    EXPECT_EQ(NavigationManager::GetCurrentScenesCount(), 3);
    EXPECT_EQ((*NavigationManager::GetPreviousSceneState())["n"], Value(7));
    NavigationManager::LoadPreviousScene("A", false);
    EXPECT_EQ(NavigationManager::GetCurrentScenesCount(), 1);
    NavigationManager::LoadPreviousScene();
    Frames(1);
    EXPECT_EQ(m_world.ActiveScene(), "MenuScene");
    // Puts a root back before the destructor removes the current scene.
    NavigationManager::SetAsRootScene("A");
}

TEST_F(SceneLoadingTest, AnAddedLevelCanReplaceThePresentOneButNotWhatIsKept)
{
    SceneObject::Create("old");
    m_world.KeepAcrossScenes(SceneObject::Create("kept"));
    // With the last argument true the level takes the place of "old", so two roots remain: the
    // kept object and the level.
    const auto load = NavigationManager::LoadNextSceneAdditiveAsync("Level", nullptr, nullptr, true);
    Frames(5);
    EXPECT_TRUE(load->IsDone());
    ASSERT_EQ(m_world.Roots().size(), 2u);
    EXPECT_TRUE(m_world.Find("kept"));
    EXPECT_TRUE(m_world.Find("Level"));
    NavigationManager::RemoveCurrentScene();
}

TEST_F(SceneLoadingTest, LoadSceneWaitsForTheStorageAndThenItsDelay)
{
    auto& load = SceneObject::Create("load").AddComponent<LoadScene>();
    load.m_sceneName = "Next";
    load.m_delay = 0.5f;
    // One second is longer than the delay, but nothing counts while the data path is empty. Once
    // it is set, 0.4 s is too short for the delay of 0.5 s, and 0.7 s is enough.
    Frames(10);
    PathManager::SetPersistentDataPath("/tmp/");
    Frames(4);
    EXPECT_EQ(m_world.ActiveScene(), "");
    Frames(3);
    EXPECT_EQ(m_world.ActiveScene(), "Next");
}
} // namespace
