/*
 * Tests NotificationCenter from both sides: from code, where a Listener registers its Hear method,
 * and from a scene, where SendNotification reaches a NotificationTrigger that calls a method by
 * name. Hear notes the name and the notification first and then runs m_then, with which a test
 * changes the registrations in the middle of a delivery. The center and s_calls are shared by the
 * whole program, so the fixture empties both before each test.
 */
#include "core/CoreSetup.h"
#include "core/event/NotificationCenter.h"
#include "core/event/NotificationTrigger.h"
#include "core/event/SendNotification.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

#include <functional>
#include <gmock/gmock.h>
#include <stdexcept>

using namespace Quorvel;
using testing::ElementsAre;

namespace
{
std::vector<std::string> s_calls;

class Listener : public Object
{
public:
    explicit Listener(std::string p_name) : m_name(std::move(p_name)) {}
    void Hear(const Notification& p_notification)
    {
        s_calls.push_back(m_name);
        m_last = p_notification;
        if (m_then)
            m_then();
    }
    // Makes a new Observer on each call. RemoveObserver therefore has to find a registration by
    // its object and method, not by the identity of the Observer.
    Observer Bound() { return Observe<&Listener::Hear>(this); }

    std::string m_name;
    Notification m_last;
    // Stays set after it ran, so it runs on every notification; what it does must bear repeating.
    std::function<void()> m_then;
};

class Lamp : public Component
{
public:
    int m_flashes = 0;
    void Flash() { ++m_flashes; }
    // Flash has to be described here, since the trigger finds it by its name.
    BOOST_DESCRIBE_CLASS(Lamp, (Component), (m_flashes, Flash), (), ())
};

class NotificationCenterTest : public testing::Test
{
protected:
    NotificationCenterTest()
    {
        s_calls.clear();
        NotificationCenter::ClearAll();
    }
    std::shared_ptr<Listener> m_a = std::make_shared<Listener>("a"), m_b = std::make_shared<Listener>("b"),
                              m_c = std::make_shared<Listener>("c");
};
} // namespace

TEST_F(NotificationCenterTest, CallsTheObserversOfTheMomentOldestFirst)
{
    for (const auto& listener : {m_a, m_b, m_c})
        NotificationCenter::AddObserver("Exit", listener->Bound());
    // Runs while the first notification is being delivered. That delivery keeps the observers it
    // began with, so b is still called and is missing only from the second one.
    m_a->m_then = [&] { NotificationCenter::RemoveObserver("Exit", m_b->Bound()); };
    NotificationCenter::Notify(m_c, "Exit");
    NotificationCenter::Notify(nullptr, "Exit");
    // Names are compared with their case, so this reaches nobody.
    NotificationCenter::Notify(nullptr, "exit");
    EXPECT_THAT(s_calls, ElementsAre("a", "b", "c", "a", "c"));
    EXPECT_EQ(m_b->m_last.Sender, m_c.get());
    // Notify was given no parameters, yet observers get an object and needn't test for null.
    ASSERT_TRUE(m_b->m_last.Parameters);
}

TEST_F(NotificationCenterTest, EachRegistrationCountsAndIsRemovedAlone)
{
    NotificationCenter::AddObserver("Exit", m_a->Bound());
    NotificationCenter::AddObserver("Exit", m_a->Bound());
    // Removing an observer that was never registered does nothing. The next line takes away one of
    // the two registrations of a, so one call remains.
    NotificationCenter::RemoveObserver("Exit", m_b->Bound());
    NotificationCenter::RemoveObserver("Exit", m_a->Bound());
    NotificationCenter::Notify(nullptr, "Exit");
    EXPECT_THAT(s_calls, ElementsAre("a"));
}

TEST_F(NotificationCenterTest, SkipsDestroyedObserversAndSurvivesClearingInside)
{
    for (const auto& listener : {m_a, m_b, m_c})
        NotificationCenter::AddObserver("Exit", listener->Bound());
    m_a->m_then = [&]
    {
        // b dies before its turn and is skipped. ClearAll ends all registrations, but the delivery
        // under way still reaches c.
        m_b.reset();
        NotificationCenter::ClearAll();
    };
    NotificationCenter::Notify(nullptr, "Exit");
    EXPECT_THAT(s_calls, ElementsAre("a", "c"));
}

TEST_F(NotificationCenterTest, ParametersAreFoundByKeyAndKind)
{
    const auto parameters = NotificationParameter::Set({"hero", m_a, "count", 3, "none", nullptr});
    EXPECT_EQ(parameters->GetValue<Listener>("hero"), m_a);
    EXPECT_EQ(parameters->GetValue<int>("count"), 3);
    // A value of another kind gives the default of the requested type, just as a missing key does.
    EXPECT_EQ(parameters->GetValue<int>("hero"), 0);
    EXPECT_EQ(parameters->GetValue<std::string>("missing"), "");
    // A key with a null value is taken too, so adding it again is refused. Set also refuses an odd
    // number of items and a key that isn't a string.
    EXPECT_THROW(parameters->Add("none", 1), std::invalid_argument);
    EXPECT_THROW(NotificationParameter::Set({"a", 1, "b"}), std::invalid_argument);
    EXPECT_THROW(NotificationParameter::Set({5, "x"}), std::invalid_argument);
}

TEST_F(NotificationCenterTest, ScenesSendAndObserveWithoutCode)
{
    RegisterCoreTypes();
    RegisterType<Lamp>();
    World world;
    SceneObject& object = SceneObject::Create("Lamp");
    Lamp& lamp = object.AddComponent<Lamp>();
    NotificationTrigger& trigger = object.AddComponent<NotificationTrigger>();
    trigger.m_notification = "Night";
    trigger.m_onTrigger.m_authored.push_back({&lamp, "Flash", {}});
    SendNotification& sender = SceneObject::Create("Button").AddComponent<SendNotification>();
    // Sent before a name is set and before the trigger has had a frame, so the lamp doesn't flash.
    sender.Send();
    sender.m_notification = "Night";
    world.Frame(0.1);
    sender.Send();
    EXPECT_EQ(lamp.m_flashes, 1);
    // Counts at once: the next Send finds no observer, although no frame has passed.
    Destroy(&trigger);
    sender.Send();
    EXPECT_EQ(lamp.m_flashes, 1);
}
