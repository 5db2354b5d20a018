/*
 * Tests two kinds of pools that hand out copies of a template and take them back for reuse.
 * PoolSystem finds its pool by the template's name, while ObjectPoolManager keeps typed pools
 * under a name of the caller's choice. Both hold their pools outside the fixture, so these outlive
 * a scene and must be emptied after each test. The last test uses ObjectPoolAgent, which returns
 * its own object to a pool, at once or after a delay.
 */
#include "core/CoreSetup.h"
#include "core/pool/ObjectPoolAgent.h"
#include "core/pool/ObjectPoolManager.h"
#include "core/pool/PoolSystem.h"
#include "engine/platform/Log.h"

#include <gtest/gtest.h>

namespace
{
class ObjectPoolsTest : public testing::Test
{
protected:
    ObjectPoolsTest()
    {
        RegisterCoreTypes();
        // The next scene is empty, so what is there after a change has been kept from the old one.
        m_world.SetSceneSource([](const std::string&) { return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(); });
        m_template = MakeTemplate();
        m_world.KeepAcrossScenes(*m_template);
    }
    ~ObjectPoolsTest() override
    {
        // This runs before the members go, so the pools let go of their objects while the world
        // still exists.
        PoolSystem::Pools().clear();
        ObjectPoolManager::Clear();
    }
    static std::shared_ptr<SceneObject> MakeTemplate()
    {
        const auto made = Share(SceneObject::Create("Spark"));
        made->AddComponent<ObjectPoolAgent>();
        made->SetActive(false);
        return made;
    }
    void ChangeScene()
    {
        // The frame lets the change of scene finish before the test goes on.
        m_world.LoadScene("Next");
        m_world.Frame(0.1);
    }
    ObjectPoolConfig Config(int p_count, bool p_grows) { return {Share(*m_template->GetComponent<ObjectPoolAgent>()), p_count, p_grows}; }

    // Declared before the template, so it is destroyed after it.
    World m_world;
    std::shared_ptr<SceneObject> m_template;
};
} // namespace

TEST_F(ObjectPoolsTest, TheSameObjectComesBack)
{
    SceneObject& spark = PoolSystem::Spawn(*m_template);
    EXPECT_TRUE(spark.IsActive());
    EXPECT_EQ(spark.Name(), "Spark_clone");
    PoolSystem::Despawn(&spark);
    EXPECT_FALSE(spark.IsActive());
    EXPECT_EQ(spark.Name(), "Spark_stock");
    EXPECT_EQ(&PoolSystem::Spawn(*m_template), &spark);
    // Counts one object in use, not two: taking it back lowered the number.
    EXPECT_EQ(PoolSystem::GetPoolByItem(&spark)->Spawned(), 1);
}

TEST_F(ObjectPoolsTest, AnObjectDespawnedTwiceIsDestroyed)
{
    // A Ref turns false once its object is destroyed, which makes the end of the object visible
    // here.
    const Ref<SceneObject> spark = PoolSystem::Spawn(*m_template);
    PoolSystem::Despawn(spark.Get());
    PoolSystem::Despawn(spark.Get());
    EXPECT_FALSE(spark);
    // The destroyed object must not have stayed in stock, or this would hand it out.
    EXPECT_TRUE(PoolSystem::Spawn(*m_template).IsActive());
    const Ref<SceneObject> stranger = SceneObject::Create("Stranger");
    PoolSystem::Despawn(stranger.Get());
    EXPECT_FALSE(stranger);
}

TEST_F(ObjectPoolsTest, ForgetsAnObjectThatIsBeingDestroyed)
{
    SceneObject& spark = PoolSystem::Spawn(*m_template);
    SceneObject& other = PoolSystem::Spawn(*m_template);
    Destroy(&spark);
    // The object is already on its way out, so the pool has only to lower its count, from 2 to 1.
    PoolSystem::Remove(&spark);
    EXPECT_EQ(PoolSystem::Pools().at("Spark").Spawned(), 1);
    // The first call takes a living object out of the pool and leaves it alive; the second finds
    // no pool for it and destroys it.
    PoolSystem::Remove(&other);
    EXPECT_FALSE(other.IsDestroyed());
    PoolSystem::Remove(&other);
    EXPECT_TRUE(other.IsDestroyed()) << "no pool knows it any more";
}

TEST_F(ObjectPoolsTest, PoolsOutliveTheirScene)
{
    // Leaves one object in use as the scene changes; the typed pool brings two in stock.
    PoolSystem::Despawn(&PoolSystem::Spawn(*m_template));
    PoolSystem::Spawn(*m_template);
    const auto pool = ObjectPoolManager::CreatePool<ObjectPoolAgent>("sparks", Config(2, true));
    ChangeScene();
    EXPECT_TRUE(PoolSystem::Spawn(*m_template).IsActive());
    PoolSystem::DespawnAllItems();
    EXPECT_EQ(PoolSystem::Pools().at("Spark").Spawned(), 0);
    ASSERT_TRUE(pool->Spawn());
}

TEST_F(ObjectPoolsTest, APoolWhoseTemplateWentWithItsSceneTakesTheNewOne)
{
    // Replaces the template that the fixture keeps. This one isn't kept, so it goes with the
    // scene.
    m_template = MakeTemplate();
    PoolSystem::Spawn(*m_template);
    const auto pool = ObjectPoolManager::CreatePool<ObjectPoolAgent>("lost", Config(1, true));
    ChangeScene();
    EXPECT_EQ(pool->Spawn(), nullptr) << "there is nothing to copy";

    m_template = MakeTemplate();
    // The new template has the same name, so it reaches the pool whose old one is gone.
    EXPECT_TRUE(PoolSystem::Spawn(*m_template).GetComponent<ObjectPoolAgent>());
    // The same pool is returned, but with the new settings: one object and no growth, so the
    // second Spawn below gives null.
    EXPECT_EQ(ObjectPoolManager::CreatePool<ObjectPoolAgent>("lost", Config(1, false)), pool);
    EXPECT_TRUE(pool->Spawn());
    EXPECT_FALSE(pool->Spawn());
}

TEST_F(ObjectPoolsTest, ATypedPoolMakesAheadAndGrowsWhenItMay)
{
    const auto pool = ObjectPoolManager::CreatePool<ObjectPoolAgent>("crystals", Config(1, false));
    // A name that is taken returns its pool and leaves the settings alone. Had the five objects
    // and the growth been adopted, the second Spawn below would succeed.
    EXPECT_EQ(ObjectPoolManager::CreatePool<ObjectPoolAgent>("crystals", Config(5, true)), pool);
    // The name is taken by a pool of another type, so there is none to return.
    EXPECT_EQ(ObjectPoolManager::CreatePool<PoolSystem>("crystals", {}), nullptr);
    EXPECT_TRUE(ObjectPoolManager::Spawn<ObjectPoolAgent>("crystals")->Owner().IsActive());
    EXPECT_EQ(pool->Spawn(), nullptr);
    const auto growing = std::make_shared<ObjectPool<ObjectPoolAgent>>(Config(0, true));
    // Nothing is made ahead with a count of 0; the object is made on request.
    EXPECT_TRUE(growing->Spawn());
}

TEST_F(ObjectPoolsTest, AnAgentReturnsOncePerUse)
{
    const auto pool = std::make_shared<ObjectPool<ObjectPoolAgent>>(Config(1, false));
    ObjectPoolAgent& agent = *pool->Spawn();
    agent.Init(pool, 0.15f);
    m_world.Frame(0.1);
    agent.SetAvailable();
    // A second return must not put the agent in stock twice, or the two calls of Spawn below would
    // both give it out.
    agent.SetAvailable();
    ASSERT_EQ(pool->Spawn(), &agent);
    EXPECT_EQ(pool->Spawn(), nullptr);
    agent.Init(pool, 0.15f);
    // 0.2 seconds after the first Init its delay of 0.15 is over, but the second has had 0.1. The
    // next frame brings that to 0.2 and ends it.
    m_world.Frame(0.1);
    EXPECT_TRUE(agent.Owner().IsActive()) << "the first use's delay must not end the second";
    m_world.Frame(0.1);
    EXPECT_FALSE(agent.Owner().IsActive());

    LogCapture log;
    // Without a pool the agent has nowhere to return to, and says so once in the log.
    pool->Spawn()->Init(nullptr);
    agent.SetAvailable();
    EXPECT_EQ(log.Count("Agent pool is null"), 1);
}
