/*
 * Publishes small messages and compares s_heard, to which each handler appends what it received,
 * so the list shows both who was served and in what order. A Reader can also run m_then inside its
 * handler, which lets a test destroy, subscribe, publish or throw in the middle of a delivery. The
 * system doesn't own its subscribers: each test holds them by shared pointers, and releasing one
 * ends its deliveries.
 */
#include "core/event/NotificationSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

#include <functional>
#include <gmock/gmock.h>
#include <stdexcept>

using testing::ElementsAre;

namespace
{
struct NewsEvent
{
    int m_number = 0;
};
// Adds nothing but a type of its own, to show that a message isn't delivered to those who
// subscribed to its base class.
struct LateNewsEvent : NewsEvent
{
};

std::vector<std::string> s_heard;

class Reader : public Object,
               public Hears<Reader, NewsEvent>
{
public:
    explicit Reader(std::string p_name) : m_name(std::move(p_name)) {}
    void HandleEvent(const NewsEvent& p_event)
    {
        s_heard.push_back(m_name + std::to_string(p_event.m_number));
        if (m_then)
            std::exchange(m_then, nullptr)();
    }

    std::string m_name;
    std::function<void()> m_then;
};

/// Subscribes to the message of its base class, and to a class derived from that message.
class Editor : public Reader,
               public Hears<Editor, NewsEvent, LateNewsEvent>
{
public:
    using Reader::Reader;
    void HandleEvent(const NewsEvent&) { s_heard.push_back("edited"); }
    void HandleEvent(const LateNewsEvent&) { s_heard.push_back("late"); }
};

class Bar : public Component,
            public Hears<Bar, NewsEvent>
{
public:
    // Subscribes only at the start, so a test must run a frame before it publishes.
    void Start() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const NewsEvent&) { s_heard.push_back(Name()); }
    BOOST_DESCRIBE_CLASS(Bar, (Component), (), (), ())
};

class NotificationSystemTest : public testing::Test
{
protected:
    NotificationSystemTest() { s_heard.clear(); }

    template <class T = Reader>
    std::shared_ptr<T> Subscribed(const std::string& p_name)
    {
        // The caller has to keep the result, or the reader is destroyed at once and hears nothing.
        auto reader = std::make_shared<T>(p_name);
        NotificationSystem::Subscribe(reader.get());
        return reader;
    }
};
} // namespace

TEST_F(NotificationSystemTest, NewestSubscriptionIsServedFirstAndEachCounts)
{
    const auto a = Subscribed("a"), b = Subscribed("b");
    NotificationSystem::Subscribe(a.get());
    NotificationSystem::Publish(NewsEvent{1});
    // a subscribed before and after b. Served from the newest back, that gives a, b and a again.
    EXPECT_THAT(s_heard, ElementsAre("a1", "b1", "a1"));
}

TEST_F(NotificationSystemTest, BaseAndSubclassBothHearTheirExactClass)
{
    const std::shared_ptr<Reader> editor = Subscribed<Editor>("e");
    NotificationSystem::Publish(NewsEvent{1});
    NotificationSystem::Publish(LateNewsEvent());
    // One Subscribe call covers the handlers of the Reader and of the Editor. NewsEvent reaches
    // both, and LateNewsEvent only the one that names this class, or "e0" would be in the list.
    EXPECT_THAT(s_heard, ElementsAre("e1", "edited", "late"));
}

TEST_F(NotificationSystemTest, DestroyedSubscribersAreSkippedAtOnce)
{
    auto a = Subscribed("a"), b = Subscribed("b");
    const auto c = Subscribed("c"), d = Subscribed("d");
    // d is the newest and served first; it destroys two readers that are still waiting for this
    // same message.
    d->m_then = [&]
    {
        b.reset();
        a.reset();
    };
    NotificationSystem::Publish(NewsEvent{1});
    NotificationSystem::Publish(NewsEvent{2});
    EXPECT_THAT(s_heard, ElementsAre("d1", "c1", "d2", "c2"));
}

TEST_F(NotificationSystemTest, AHandlerMayPublishSubscribeAndDestroyItself)
{
    const auto a = Subscribed("a");
    auto b = Subscribed("b"), c = Subscribed("c");
    std::vector<std::shared_ptr<Reader>> late;
    c->m_then = [&]
    {
        b.reset();
        for (int i = 0; i < 100; ++i)
            late.push_back(std::make_shared<Reader>("late"));
        NotificationSystem::Publish(NewsEvent{2});
        for (const auto& reader : late)
            NotificationSystem::Subscribe(reader.get());
        c.reset();
    };
    NotificationSystem::Publish(NewsEvent{1});
    // c hears 1 and destroys b. The inner message 2 then reaches c and a before the outer delivery
    // goes on. The late readers subscribe during message 1 and don't get it, so only a1 follows.
    EXPECT_THAT(s_heard, ElementsAre("c1", "c2", "a2", "a1"));
    s_heard.clear();
    NotificationSystem::Publish(NewsEvent{3});
    // The 100 late readers and a; b and c are gone.
    EXPECT_EQ(s_heard.size(), 101u);
}

TEST_F(NotificationSystemTest, AnErrorEndsOneDeliveryAndReachesThePublisher)
{
    auto a = Subscribed("a");
    const auto b = Subscribed("b"), c = Subscribed("c");
    c->m_then = [&] { a.reset(); };
    b->m_then = [] { throw std::runtime_error("no"); };
    EXPECT_THROW(NotificationSystem::Publish(NewsEvent{1}), std::runtime_error);
    NotificationSystem::Publish(NewsEvent{2});
    // In the first round b throws and nobody after it is served. Its action is used up by then, so
    // the second message passes through normally, and a has been destroyed by c.
    EXPECT_THAT(s_heard, ElementsAre("c1", "b1", "c2", "b2"));
}

TEST_F(NotificationSystemTest, RefusesNullAndObjectsThatAreNotShared)
{
    EXPECT_THROW(NotificationSystem::Subscribe(nullptr), std::invalid_argument);
    // Lives on the stack with no shared pointer owning it, so the system has nothing by which to
    // notice its end.
    Reader unshared("u");
    EXPECT_THROW(NotificationSystem::Subscribe(&unshared), std::logic_error);
}

TEST_F(NotificationSystemTest, ComponentsHearWhileInactiveButNotOnceDestroyed)
{
    RegisterType<Bar>();
    World world;
    SceneObject& hidden = SceneObject::Create("hidden");
    SceneObject& ending = SceneObject::Create("ending");
    hidden.AddComponent<Bar>();
    ending.AddComponent<Bar>();
    world.Frame(0.1);
    hidden.SetActive(false);
    // Takes effect for messages at once, without another frame, while the inactive object still
    // hears.
    Destroy(&ending);
    NotificationSystem::Publish(NewsEvent{1});
    EXPECT_THAT(s_heard, ElementsAre("hidden"));
}
