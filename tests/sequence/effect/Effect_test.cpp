/*
 * Checks how effects are applied to their targets, at once or as a named status that ticks with
 * the fixed steps of the world. Effect functions come from a test class that writes down each
 * touch and can run extra code, set by the test. Affect starts an effect through a sequence,
 * Applied then runs the steps and reports in which of them something was written down. The
 * expected step numbers rest on a step of 0.04 seconds and a tick every 13 steps, which is 0.52
 * seconds.
 */
#include "engine/object/SceneObject.h"
#include "sequence/SequenceFixture.h"
#include "sequence/effect/EffectStep.h"
#include "sequence/effect/EffectSystem.h"

namespace
{
using Quorvel::Effect;
using Quorvel::EffectSystem;
using testing::ElementsAre;
using testing::IsEmpty;

class ActionSystemTestEffect
{
public:
    // This is static because the effect functions are static and called by name. It outlives a
    // test, so the fixture's destructor clears it; otherwise a later Touch could call a lambda
    // whose captured locals are gone.
    static inline std::function<void(Effect&)> s_act;

    /// Writes down the target and the value, then calls s_act.
    static void Touch(Effect& p_effect)
    {
        // The note is made before s_act runs, since s_act may destroy the target whose name is
        // read here.
        ActionSystemTest::Tell(fmt::format("{} {}", p_effect.m_target.As<SceneObject>()->Name(), p_effect.m_computedEffectIntValue));
        if (s_act)
            s_act(p_effect);
    }
    static void Fail(Effect&) { throw std::runtime_error("no such luck"); }

    // Only members listed here can be found by reflection, so a new effect function must be added
    // to the list before a sequence can call it by name.
    BOOST_DESCRIBE_CLASS(ActionSystemTestEffect, (), (Touch, Fail), (), ())
};

class EffectTest : public SequenceFixture
{
public:
    EffectTest()
    {
        RegisterType<ActionSystemTestEffect>();
        const auto setting = SequenceSystemSetting::Instance();
        // The constructor runs for each test but the setting is shared, so the class is added only
        // once. Init has to follow the change for the method lists to include it.
        if (std::ranges::count(setting->m_classListEffect, "ActionSystemTestEffect") == 0)
        {
            setting->m_classListEffect.emplace_back("ActionSystemTestEffect");
            setting->Init();
        }
    }
    ~EffectTest() override { ActionSystemTestEffect::s_act = nullptr; }

    /// Plays one effect step with these fields in a new sequence of m_owner.
    void Affect(const std::string& p_fields, const std::shared_ptr<Dictionary>& p_context = {})
    {
        // Doubled braces are literal ones for fmt; the single pair takes p_fields. That text
        // follows a comma inside the object, so it must hold at least one field, without braces
        // around it.
        _played.push_back(Make(fmt::format(R"({{ "OnStart": [{{ "effect": {{ "m_functions": [["Touch"]], {} }} }}] }})", p_fields)));
        Play(_played.back(), m_owner, p_context);
    }
    /// Runs p_steps fixed steps. Returns the numbers of those in which an effect was applied, counted from 1.
    std::vector<int> Applied(int p_steps)
    {
        std::vector<int> steps;
        for (int step = 1; step <= p_steps; ++step)
        {
            m_world.Frame(0.04);
            // Told hands over the notes and empties them, so each step is judged by its own. Notes
            // left from before the call would be counted in step 1.
            if (!Told().empty())
                steps.push_back(step);
        }
        return steps;
    }

private:
    std::vector<std::shared_ptr<SequenceData>> _played;
};

TEST_F(EffectTest, ADirectEffectWorksOnEveryTargetBeforeTheSequenceGoesOn)
{
    SceneObject& first = SceneObject::Create("first");
    SceneObject& second = SceneObject::Create("second");
    std::vector<glm::vec3> from;
    ActionSystemTestEffect::s_act = [&](Effect& p_effect) { from.push_back(p_effect.m_sourcePos); };
    // Fail throws for both targets, yet Touch still runs after it and the sequence reaches "Done":
    // an error ends one function, not the effect.
    Play(Make(R"({ "OnStart": [{ "effect": { "m_intValue": -30, "m_functions": [["Fail"], ["Touch"]] }, "then": "Done" }],
                   "Done": [["Tell", "done"]] })"),
         m_owner, Context({{"@targets", Value::List{Share(first), Share(second)}}, {"@selfPos", glm::vec3(1, 2, 3)}}));
    EXPECT_THAT(Told(), ElementsAre("first -30", "second -30", "done"));
    EXPECT_THAT(from, ElementsAre(glm::vec3(1, 2, 3), glm::vec3(1, 2, 3)));
    EXPECT_EQ(m_log.Count("Fail no such luck"), 2);
}

TEST_F(EffectTest, AStatusIsAppliedWhenItsTriggerSays)
{
    const struct
    {
        const char* m_trigger;
        float m_time;
        std::vector<int> m_applied; ///< numbers of the steps with an effect; the status joins in step 1 and ticks every 13 steps
        bool m_stays;
    } cases[] = {{"EachTick", 2, {14, 27, 40}, false},
                 {"EachTick", 1.04f, {14}, false},
                 {"AtEnd", 1, {}, false},
                 {"AtEnd", 1.04f, {27}, false},
                 {"AtStart", 1, {}, false},
                 {"AtStart", 0, {}, true},
                 {"EachTick", 0, {}, true}};
    // Ticks fall in steps 14, 27, 40 and 53. With a time of 2 the fourth comes at 2.08 seconds,
    // too late to apply. With 1.04 the second tick hits the end exactly, which is left to AtEnd;
    // with 1 that tick is already past the end, and AtEnd applies nothing. A time of 0 never runs
    // out.
    for (const auto& [trigger, time, applied, stays] : cases)
    {
        SCOPED_TRACE(fmt::format("{} {}", trigger, time));
        Affect(fmt::format(R"("m_type": "Indirect", "m_name": "curse", "m_indirectTrigger": "{}", "m_indirectTime": {})", trigger, time));
        // AtStart is applied while Affect plays, before any step. Reading the notes here also
        // keeps that touch out of the steps counted next.
        EXPECT_EQ(Told().size(), std::string_view(trigger) == "AtStart" ? 1u : 0u);
        EXPECT_EQ(Applied(60), applied);
        EXPECT_EQ(EffectSystem::HasStatus(m_owner, "curse"), stays);
        // The statuses that stay must go before the next case, which uses the same name on the
        // same owner and would not be added beside them.
        EffectSystem::RemoveStatus(m_owner, "curse");
        m_world.Frame(0.04);
        EXPECT_FALSE(EffectSystem::HasStatus(m_owner, "curse"));
    }
}

TEST_F(EffectTest, AStatusOfTheSameNameIsNotAddedTwice)
{
    const std::string poison = R"("m_type": "Indirect", "m_name": "poison", "m_indirectTrigger": "EachTick", "m_indirectTime": 1)";
    for (const bool resets : {false, true})
    {
        Affect(poison + R"(, "m_intValue": -5)");
        m_world.Frame(0.04);
        // With the frame before, 13 steps are done, so the second status arrives just before the
        // first tick in step 14.
        Applied(12);
        Affect(poison + fmt::format(R"(, "m_intValue": -7, "m_resetDurationOnReaffect": {})", resets));
        m_world.Frame(0.04);
        EXPECT_THAT(Told(), ElementsAre("owner -5")) << "the running one, with its own value and at its own time";
        // These are steps 15 to 27, and the tick falls on the last of them. At 1.04 seconds it
        // lies beyond the first duration of 1, so it is applied only if the second status has
        // reset the duration.
        EXPECT_EQ(Applied(13), resets ? std::vector{13} : std::vector<int>());
        EXPECT_EQ(EffectSystem::HasStatus(m_owner, "poison"), resets);
        Applied(20);
    }
}

TEST_F(EffectTest, FunctionsMayEndTheirTargetAndItsStatuses)
{
    const std::pair<const char*, std::function<void(Effect&)>> ends[] = {
        {"remove all", [](Effect& p_effect) { EffectSystem::RemoveAllStatus(p_effect.m_target.As<Object>()); }},
        {"remove", [](Effect& p_effect) { SequenceSystem::Remove(p_effect.m_target.As<Object>()); }},
        {"destroy", [](Effect& p_effect) { DestroyNow(p_effect.m_target.As<SceneObject>().get()); }}};
    for (const auto& [name, end] : ends)
    {
        SCOPED_TRACE(name);
        const Value target = Share(SceneObject::Create("target"));
        for (const char* const status : {"first", "second"})
            Affect(fmt::format(R"("m_targetGroup": "target", "m_type": "Indirect", "m_name": "{}", "m_indirectTrigger": "EachTick",
                                  "m_indirectTime": 0.6)",
                               status),
                   Context({{"target", target}}));
        // Both statuses tick in step 14, and the first touch runs the ending while the second is
        // still to come. Removing all statuses or destroying the target must prevent that second
        // touch; SequenceSystem::Remove leaves the statuses alone, so there both are applied.
        ActionSystemTestEffect::s_act = end;
        const bool goesOn = std::string_view(name) == "remove";
        Applied(13);
        m_world.Frame(0.04);
        EXPECT_EQ(Told().size(), goesOn ? 2u : 1u);
        // The next tick would come at 1.04 seconds, after the 0.6 of both statuses, so nothing may
        // follow in any of the cases.
        EXPECT_THAT(Applied(20), IsEmpty());
        EXPECT_FALSE(EffectSystem::HasStatus(target.As<Object>(), "first"));
    }
}
} // namespace
