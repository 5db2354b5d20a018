/*
 * Plays sequences whose first step is an effect and checks where it appears, how it travels, when
 * the next step runs and when it returns to its pool. Play completes a piece of JSON and starts it
 * on the owner, the Watcher notes each effect that is announced, and Run moves time on in frames
 * of 0.02 seconds. Effects are numbered in the order of their appearance, across all calls of Play
 * in a test. Steps that follow report through Told.
 */
#include "presentation/effect/FxSystem.h"

#include "core/event/NotificationSystem.h"
#include "core/pool/PoolSystem.h"
#include "engine/content/ContentSetup.h"
#include "presentation/effect/InstantiateFxEvent.h"
#include "sequence/SequenceFixture.h"

#include <glm/geometric.hpp>

namespace
{
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// Remembers the effects that appeared.
class Watcher : public Object,
                public Hears<Watcher, Quorvel::InstantiateFxEvent>
{
public:
    // Keeps the effect after it has gone back to its pool, so a test can still ask whether it is
    // active.
    void HandleEvent(const Quorvel::InstantiateFxEvent& p_event) { m_effects.emplace_back(p_event.m_fx); }
    std::vector<Ref<SceneObject>> m_effects;
};

class FxSystemTest : public SequenceFixture
{
protected:
    FxSystemTest()
    {
        InstallContent(m_world); // defines the layers that effects name
        PoolSystem::Clear();
        // Must happen before Play, because an effect without a delay appears during that call.
        NotificationSystem::Subscribe(m_watcher.get());
        // The owner stands at (1, 0, 0) and its chest at (1, 1, 0). All distances in the tests
        // count from there.
        m_owner.SetPosition({1, 0, 0});
        SceneObject::Create("Chest", &m_owner).SetLocalPosition({0, 1, 0});
    }
    /// Plays a sequence that begins with an effect. p_step completes the JSON of this step, p_more adds events.
    void Play(const std::string& p_step, const std::string& p_more = {}, const std::shared_ptr<Dictionary>& p_context = {},
              const std::string& p_effect = "fx/Blow")
    {
        // The text leaves the "fx" object open, so p_step has to close it and may then add "then".
        // The brackets after it close the step and the list, and p_more must begin with a comma.
        const std::string start = R"({ "OnStart": [{ "fx": { "m_prefab": ")" + p_effect + "\", " + p_step + "}]";
        SequenceFixture::Play(Make(start + p_more + "}"), m_owner, p_context);
    }
    void Run(double p_seconds)
    {
        // The small margin keeps rounding from adding a frame: 0.4 seconds are 20 frames.
        for (double time = 0; time < p_seconds - 0.001; time += 0.02)
            m_world.Frame(0.02);
    }
    // Throws if fewer effects have appeared, which ends the test instead of reading past the list.
    SceneObject& Effect(std::size_t p_index) { return *m_watcher->m_effects.at(p_index); }
    std::size_t Count() const { return m_watcher->m_effects.size(); }
    static void ExpectAt(const SceneObject& p_effect, const glm::vec3& p_place)
    {
        EXPECT_LT(glm::distance(p_effect.Position(), p_place), 0.01f)
            << p_effect.Position().x << ", " << p_effect.Position().y << ", " << p_effect.Position().z;
    }
    static SceneObject& MakeTarget(const glm::vec3& p_place)
    {
        SceneObject& target = SceneObject::Create("Target");
        target.SetPosition(p_place);
        return target;
    }
    static std::shared_ptr<Dictionary> Targets(std::initializer_list<SceneObject*> p_targets)
    {
        Value list = Value::NewList();
        for (SceneObject* const target : p_targets)
            list.Add(Share(*target));
        return Context({{"@targets", list}});
    }

    std::shared_ptr<Watcher> m_watcher = std::make_shared<Watcher>();
};

TEST_F(FxSystemTest, AStillEffectAppearsAtItsSlotFinishesItsStepAndReturnsToThePool)
{
    Play(R"("m_origin": "Source", "m_slotOrigin": "Chest", "m_delayDestroy": 0.5 }, "then": "Shown" )",
         R"(, "Shown": [["Tell", "shown"]])");
    // No frame has run yet: an effect that stands still lets the next step begin at once and does
    // not wait for its own removal.
    EXPECT_THAT(Told(), ElementsAre("shown"));
    ASSERT_EQ(Count(), 1u);
    ExpectAt(Effect(0), {1, 1, 0});
    Run(0.4);
    EXPECT_TRUE(Effect(0).IsActive());
    Run(0.2);
    EXPECT_FALSE(Effect(0).IsActive());
}

TEST_F(FxSystemTest, APlaceOfTheContextCanBeTheOriginAndAxesReplaced)
{
    const auto context = Context({{"there", glm::vec3(4, 5, 6)}});
    Play(R"("m_origin": "Position", "m_positionOrigin": "there", "m_overwritePosition": true, "m_overwriteYPos": true, "m_newYPos": 9,
            "m_dynamicSize": true, "m_size": 2 })",
         {}, context);
    // The place (4, 5, 6) keeps its x and z, and only y is replaced by 9.
    ExpectAt(Effect(0), {4, 9, 6});
    EXPECT_EQ(Effect(0).LocalScale(), glm::vec3(2));
    Play(R"("m_origin": "Position", "m_positionOrigin": "nowhere" }, "then": "Shown" )", R"(, "Shown": [["Tell", "shown"]])", context);
    // Still the one effect from before. A place that the context does not know gives no effect,
    // and the step after it does not run either.
    EXPECT_EQ(Count(), 1u);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(FxSystemTest, ArrowsLeaveOneAfterTheOtherAndHitTheirTargets)
{
    // The near target is 4 metres away, 0.4 seconds at speed 10, and the far one 8 metres, 0.8
    // seconds. The second arrow starts 0.2 seconds after the first and so arrives after about one
    // second.
    SceneObject &near = MakeTarget({5, 0, 0}), &far = MakeTarget({1, 0, 8});
    Play(
        R"("m_origin": "Source", "m_parentMode": "Move", "m_destination": "Target", "m_speed": 10, "m_bendHeight": 1, "m_delay": 0.2 },
            "then": "Hit" )",
        R"(, "Hit": [["Act", "look"], { "fx": { "m_prefab": "fx/Dust", "m_origin": "Target", "m_parentMode": "Parented", "m_delayDestroy": 5 } }])",
        Targets({&near, &far}));
    // Early enough after Play, as no arrow can land before time passes.
    ActionSystemTest::s_acts["look"] = [](Sequence&) { ActionSystemTest::Tell("hit"); };
    EXPECT_EQ(Count(), 1u);
    Run(0.16);
    EXPECT_GT(Effect(0).Position().y, 0.5f) << "it flies in an arc";
    EXPECT_EQ(Count(), 1u);
    Run(0.34);
    ASSERT_EQ(Count(), 3u) << "the second arrow, and the mark of the first";
    EXPECT_THAT(Told(), ElementsAre("hit"));
    // Effects 0 and 1 are the arrows, so 2 is the mark on the near target and 3 the one on the far
    // target. Each hit runs with its own target, not with the whole list.
    EXPECT_EQ(Effect(2).Parent(), &near);
    Run(0.7);
    ASSERT_EQ(Count(), 4u);
    EXPECT_EQ(Effect(3).Parent(), &far);
    EXPECT_FALSE(Effect(0).IsActive()) << "back in its pool";
}

TEST_F(FxSystemTest, AnEffectReachesTheLastPlaceOfADestroyedTarget)
{
    SceneObject& target = MakeTarget({5, 0, 0});
    Play(R"("m_origin": "Source", "m_parentMode": "Move", "m_destination": "Target", "m_speed": 10, "m_delayDestroy": 5 }, "then": "Hit" )",
         R"(, "Hit": [["Tell", "hit"]])", Targets({&target}));
    // The arrow has flown about 1 of its 4 metres when its target goes. The long m_delayDestroy
    // keeps it at its end, where its place can be checked.
    Run(0.1);
    Destroy(&target);
    Run(0.5);
    EXPECT_THAT(Told(), ElementsAre("hit"));
    ExpectAt(Effect(0), {5, 0, 0});
}

TEST_F(FxSystemTest, AListOfPlacesGetsAnEffectForEach)
{
    Value places = Value::NewList();
    places.Add(glm::vec3(3, 0, 0));
    places.Add(glm::vec3(1, 0, 2));
    Play(R"("m_origin": "Source", "m_parentMode": "Move", "m_destination": "Position", "m_positionDestination": "places", "m_speed": 20,
            "m_delayDestroy": 5 })",
         {}, Context({{"places", places}}));
    // Both places are 2 metres from the owner, which takes 0.1 seconds at speed 20.
    Run(0.4);
    ASSERT_EQ(Count(), 2u);
    ExpectAt(Effect(0), {3, 0, 0});
    ExpectAt(Effect(1), {1, 0, 2});
}

TEST_F(FxSystemTest, ALightningHitsWhenItIsThereAndOneWithoutABodyDoesNotHang)
{
    SceneObject& target = MakeTarget({5, 0, 0});
    const char* const rest = R"("m_origin": "Source", "m_parentMode": "Thunder", "m_destination": "Target" }, "then": "Hit" )";
    const char* const hit = R"(, "Hit": [["Tell", "hit"]])";
    Play(rest, hit, Targets({&target}), "fx/Lightning");
    Run(0.04);
    EXPECT_THAT(Told(), ElementsAre("hit"));
    // So that the single line expected below can only come from the second play.
    m_log.Clear();

    // The same step with the default effect, which has no FxLightning. It is switched off and
    // leaves a line in the log, and the hit does not happen.
    Play(rest, hit, Targets({&target}));
    Run(0.1);
    EXPECT_THAT(Told(), IsEmpty());
    EXPECT_FALSE(Effect(1).IsActive());
    ASSERT_EQ(m_log.Lines().size(), 1u);
    EXPECT_THAT(m_log.Lines()[0].m_text, HasSubstr("has no FxLightning"));
}

TEST_F(FxSystemTest, AReusedEffectWithoutAutoDestroyStays)
{
    Play(R"("m_origin": "Source", "m_autoDestroy": true, "m_delayDestroy": 0.1 })", {}, {}, "fx/Shield");
    Run(0.2);
    EXPECT_FALSE(Effect(0).IsActive());
    Play(R"("m_origin": "Source" })", {}, {}, "fx/Shield");
    // The pool hands out the same object again. It must not keep the automatic removal of its
    // first use, even after a whole second.
    EXPECT_EQ(&Effect(1), &Effect(0));
    Run(1);
    EXPECT_TRUE(Effect(1).IsActive());
}

TEST_F(FxSystemTest, ADelayedEffectOutlivesItsSequenceButNotItsBody)
{
    SceneObject &here = MakeTarget({2, 0, 0}), &gone = MakeTarget({3, 0, 0});
    const auto play = [&](SceneObject& p_owner)
    {
        const auto sequence = Make(R"({ "OnStart": [{ "fx": { "m_prefab": "fx/Blow", "m_origin": "Source", "m_delay": 0.2 } }] })");
        SequenceFixture::Play(sequence, p_owner);
        // Stops the sequence in the same frame, long before the delay of 0.2 seconds is over.
        SequenceSystem::StopSequence(sequence, p_owner);
    };
    play(here);
    play(gone);
    Destroy(&gone);
    Run(0.4);
    // Only the effect of the living body appears. The other owner was destroyed during the delay,
    // and its effect is dropped.
    ASSERT_EQ(Count(), 1u);
    ExpectAt(Effect(0), {2, 0, 0});
}
} // namespace
