/*
 * Sends a cart along paths on a flat ground and checks when it reports progress and arrival, and
 * when it vanishes. Send plays a sequence whose step creates the follower, and whose events write
 * into the list that Told returns and empties. Run then moves the world on in small frames, so
 * distances follow from 5 metres per second.
 */
#include "core/event/NotificationCenter.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavigationSetup.h"
#include "sequence/SequenceFixture.h"
#include "sequence/motion/NavMeshPathFollower.h"

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

class NavMeshPathFollowerTest : public SequenceFixture
{
protected:
    NavMeshPathFollowerTest()
    {
        // Navigation has to be installed before the ground that it is to use is made.
        InstallNavigation(m_world);
        auto& ground = SceneObject::Create("ground").AddComponent<NavMeshSource>();
        ground.m_shape = NavMeshShape::Ground;
        ground.m_size = {40, 0, 40};
    }

    /// Sends a follower at 5 metres per second, with an event every 5 metres.
    NavMeshPathFollower& Send(const Value& p_path, const char* p_notified = "")
    {
        // "nobody" exists but is null, which lets a test name a missing owner for the
        // notifications.
        const auto context = Context({{"path", p_path}, {"cargo", "stones"}, {"nobody", {}}});
        Play(Make(fmt::format(
                 R"({{ "OnStart": [["CreateNavMeshPathFollower", "path", 5, true, "cart", 5, "Farther", "Arrived", "{}", null, "cargo"]],
                                    "Farther": [["Tell", "farther"]], "Arrived": [["Tell", "arrived"]] }})",
                 p_notified)),
             SceneObject::Create("sender"), context);
        // The step stores the follower under "cart" while the sequence starts. The reference is
        // good only until the cart is destroyed.
        return *(*context)["cart"].As<NavMeshPathFollower>();
    }
    void Run(double p_seconds)
    {
        for (double time = 0; time < p_seconds; time += 0.02)
            m_world.Frame(0.02);
    }
};

TEST_F(NavMeshPathFollowerTest, ItTellsHowFarItIsAndEndsAfterTheLastPoint)
{
    NavMeshPathFollower& cart = Send(Value::List{glm::vec3(-6, 0, 0), glm::vec3(6, 0, 0)});
    const Ref<SceneObject> object = cart.Owner(), load = SceneObject::Create("load", &cart.Owner());
    EXPECT_EQ(object->Position(), glm::vec3(-6, 0, 0));
    // 1.2 s * 5 m/s = 6 m, which is halfway from -6 to 6. The mark at 5 m has been passed once.
    Run(1.2);
    EXPECT_NEAR(object->Position().x, 0, 0.2f);
    EXPECT_NEAR(object->Forward().x, 1, 0.01f);
    EXPECT_THAT(Told(), ElementsAre("farther"));
    // The 12 m are done after 2.4 s. The second mark at 10 m comes before the arrival, so both are
    // told here.
    Run(1.6);
    EXPECT_EQ(object->Position(), glm::vec3(6, 0, 0));
    EXPECT_THAT(Told(), ElementsAre("farther", "arrived"));
    // What the cart carries goes at the arrival, the cart itself only some time later.
    EXPECT_FALSE(load);
    EXPECT_TRUE(object);
    Run(2.1);
    EXPECT_FALSE(object);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(NavMeshPathFollowerTest, APointThatCanNotBeReachedDoesNotHoldIt)
{
    Send(glm::vec3(3, 0, 3));
    EXPECT_THAT(Told(), IsEmpty());
    Run(0.1);
    EXPECT_THAT(Told(), ElementsAre("arrived")) << "a single point";
    // The second point lies far outside the ground of 40 by 40 and is skipped. The last is 2 m
    // away, too near for a "farther".
    Send(Value::List{glm::vec3(0, 0, 0), glm::vec3(900, 0, 0), glm::vec3(2, 0, 0)});
    Run(1);
    EXPECT_THAT(Told(), ElementsAre("arrived")) << "one that no way leads to";
}

TEST_F(NavMeshPathFollowerTest, TheArrivalIsAnnouncedOnceHoweverItEnds)
{
    NavMeshPathFollower& cart = Send(Value::List{glm::vec3(-6, 0, 0), glm::vec3(6, 0, 0)});
    // Leaving the battle counts as an arrival at once, and destroying the cart afterwards must not
    // repeat it.
    NotificationSystem::Publish(BattleExitEvent());
    EXPECT_THAT(Told(), ElementsAre("arrived"));
    DestroyNow(&cart.Owner());
    EXPECT_THAT(Told(), IsEmpty());
    // Destroyed on its way, the cart still announces the arrival, so whoever waits for it is not
    // left hanging.
    DestroyNow(&Send(Value::List{glm::vec3(-6, 0, 0), glm::vec3(6, 0, 0)}).Owner());
    EXPECT_THAT(Told(), ElementsAre("arrived"));
}

TEST_F(NavMeshPathFollowerTest, WithoutAnOwnerToNotifyItPublishesItsProgress)
{
    struct Watcher : Object
    {
        int m_count = 0;
        void Hear(const Quorvel::Notification&) { ++m_count; }
    };
    const auto watcher = std::make_shared<Watcher>();
    Quorvel::NotificationCenter::AddObserver("Farther", Quorvel::Observe<&Watcher::Hear>(watcher.get()));
    Send(Value::List{glm::vec3(-6, 0, 0), glm::vec3(6, 0, 0)}, "nobody");
    Run(3);
    // 12 m contain the marks at 5 and 10 m. The sequence itself hears nothing, not even the
    // arrival.
    EXPECT_EQ(watcher->m_count, 2);
    EXPECT_THAT(Told(), IsEmpty());
    // The center is shared by the whole program, so the watcher is taken off before it ceases to
    // exist.
    Quorvel::NotificationCenter::ClearObservers("Farther");
}
} // namespace
