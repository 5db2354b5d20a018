/*
 * Runs small sequences written as JSON in a world stepped by hand and compares what they tell or
 * log with the expected lines. Make turns the text into a sequence, Play starts it for an owner
 * with an optional context, and delays and updates advance as m_world.Frame is called. Told lines
 * pile up until Told() hands them out and empties the list, so a check sees only what came since
 * the one before. Steps reach C++ code through the callbacks in ActionSystemTest::s_acts, which a
 * test must fill before the step runs.
 */
#include "sequence/SequenceFixture.h"

namespace
{
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class SequenceTest : public SequenceFixture
{
};

TEST_F(SequenceTest, ASequenceCountsBranchesWaitsAndPrints)
{
    // Look raises "looks" by one and hands over to Count, which goes to Again while the number is
    // below 3. So looks = 1 and 2 each log "nothing" and wait another 0.5, and looks = 3 ends in
    // Enough. The loop is allowed because a Delay lies in it.
    const auto watch = Make(R"({
        "OnStart": [["Log", "waiting"], ["Delay", 0.5, "Look"]],
        "Look": [{ "do": ["SetNumberVariable", "looks", 1, "Add", false], "then": "Count" }],
        "Count": [{ "if": ["CompareNumber", "looks", "Less", 3, false], "then": "Again", "else": "Enough" }],
        "Again": [["Log", "nothing"], ["Delay", 0.5, "Look"]],
        "Enough": [["Log", "going home"]] })");
    Play(watch, m_owner);
    // The three waits of 0.5 add up to 1.5, and twenty frames of 0.1 cover 2, which leaves room
    // for a delay that ends a frame late.
    for (int frame = 0; frame < 20; ++frame)
        m_world.Frame(0.1);
    std::vector<std::string> lines;
    for (const auto& line : m_log.Lines())
        lines.push_back(line.m_text);
    EXPECT_THAT(lines, ElementsAre("waiting", "nothing", "nothing", "going home"));
}

TEST_F(SequenceTest, PlayedAgainItStartsOverWithTheNewContextAndItsOldMemory)
{
    // The last argument true puts "plays" into the permanent context, which outlives a replay,
    // while "name" is read from the context given to each Play.
    const auto greet = Make(R"({ "OnStart": [["SetNumberVariable", "plays", 1, "Add", true], ["TellValue", "name"]],
                                 "Count": [["Act", "tell plays"]] })");
    ActionSystemTest::s_acts["tell plays"] = [](Sequence& p_sequence)
    { ActionSystemTest::Tell((*p_sequence.m_contextPermanent)["plays"].ToText()); };
    const auto context = Context({{"name", "Ada"}});
    Play(greet, m_owner, context);
    EXPECT_TRUE(context->Has("@selfPos")) << "written into the caller's own dictionary";
    Play(greet, m_owner, Context({{"name", "Bo"}}));
    // Both plays have raised the number by now, so Count tells 2 although the second play got a
    // new context.
    SequenceSystem::TriggerEvent(m_owner, "Count");
    EXPECT_THAT(Told(), ElementsAre("Ada", "Bo", "2"));

    // Stopping, unlike playing again, also drops the permanent memory. The Count that follows
    // finds no sequence and tells nothing, and the next play counts from 1 again.
    SequenceSystem::StopSequence(greet, m_owner);
    SequenceSystem::TriggerEvent(m_owner, "Count");
    Play(greet, m_owner, Context({{"name", "Cy"}}));
    SequenceSystem::TriggerEvent(m_owner, "Count");
    EXPECT_THAT(Told(), ElementsAre("Cy", "1"));
}

TEST_F(SequenceTest, FollowUpEventsRunInsideTheirStepAndConditionsFirst)
{
    // An event named by "then" runs to its end before the next step of the calling event starts:
    // First tells "a" before "b" is told, and Second puts "c" between "b" and "d".
    Play(Make(R"({ "OnStart": [{ "if": [["Is", true]], "then": "First" }, { "do": ["Tell", "b"], "then": "Second" }, ["Tell", "d"]],
                   "First": [["Tell", "a"]], "Second": [["Tell", "c"]] })"),
         m_owner);
    EXPECT_THAT(Told(), ElementsAre("yes?", "a", "b", "c", "d"));
}

TEST_F(SequenceTest, ConditionsStopAtTheDecidingAnswer)
{
    // Is tells "yes?" or "no?" when it is asked, so the told lines show which conditions ran.
    // Without a mode the first false decides, and with "Any" the first true does; what stands
    // behind it isn't asked. An empty list takes "then" in both modes.
    const struct
    {
        const char* m_step;
        std::vector<std::string> m_told;
    } cases[] = {{R"("if": [["Is", true], ["Is", false], ["Is", true]])", {"yes?", "no?", "else"}},
                 {R"("if": [["Is", false], ["Is", true], ["Is", true]], "mode": "Any")", {"no?", "yes?", "then"}},
                 {R"("if": [["Is", false], ["Is", false]], "mode": "Any")", {"no?", "no?", "else"}},
                 {R"("if": [], "mode": "Any")", {"then"}},
                 {R"("if": [])", {"then"}}};
    for (const auto& [step, told] : cases)
    {
        // Doubled braces are literal ones for fmt; the single pair takes the conditions of the
        // case.
        Play(Make(fmt::format(R"({{ "OnStart": [{{ {}, "then": "Then", "else": "Else" }}],
                                    "Then": [["Tell", "then"]], "Else": [["Tell", "else"]] }})",
                              step)),
             m_owner);
        EXPECT_EQ(Told(), told) << step;
    }
}

TEST_F(SequenceTest, AFailureIsLoggedAndTheSequenceGoesOn)
{
    // "name" holds a text, so CompareNumber can't compare it: the failure is logged and counts as
    // a no, which leads to "else". A "do" that throws is logged as well, but its "then" still
    // runs.
    Play(Make(R"({ "OnStart": [{ "if": ["CompareNumber", "name", "Equal", 1, false], "then": "No", "else": "Yes" },
                               { "do": ["Throw"], "then": "No" }],
                   "Yes": [["Tell", "else"]], "No": [["Tell", "after"]] })"),
         m_owner, Context({{"name", "Ada"}}));
    EXPECT_THAT(Told(), ElementsAre("else", "after"));
    EXPECT_EQ(m_log.Count("CompareNumber needs a whole number under \"name\""), 1);
    EXPECT_EQ(m_log.Count("Throw no such luck"), 1);
}

TEST_F(SequenceTest, StepsMayEndTheirOwnerAgentOrEverything)
{
    // Ways in which a step can pull away what it is running on. "system" has to stay last, because
    // it destroys the SequenceSystem that the other cases need.
    const std::pair<const char*, std::function<void(Sequence&)>> ends[] = {
        {"destroy",
         [](Sequence& p_sequence)
         {
             // The owner is kept in a local so that Destroy still has the object once its agent is
             // removed.
             const auto owner = p_sequence.Owner();
             SequenceSystem::Remove(owner);
             Destroy(owner.get());
         }},
        {"destroy now",
         [](Sequence& p_sequence)
         {
             DestroyNow(p_sequence.Owner().get());
             SequenceSystem::Clear();
         }},
        {"remove", [](Sequence& p_sequence) { SequenceSystem::Remove(p_sequence.Owner()); }},
        {"reset", [](Sequence&) { SequenceSystem::Reset(); }},
        {"system", [](Sequence&) { DestroyNow(&SequenceSystem::Instance()->Owner()); }}};
    // When End is triggered, both delays are still pending, even the one of 0. After the act,
    // neither they nor the "then" of the same step may reach Later, but the remaining step of the
    // running event is still carried out.
    const auto sequence = Make(R"({ "OnStart": [["Delay", 0, "Later"], ["Delay", 0.2, "Later"]],
                                    "End": [{ "do": ["Act", "end"], "then": "Later" }, ["Tell", "the present event goes on"]],
                                    "OnUpdate": [["Act", "update"]],
                                    "Later": [["Tell", "never"]] })");
    ActionSystemTest::s_acts["update"] = [](Sequence&) {};
    for (const auto& [name, end] : ends)
    {
        SCOPED_TRACE(name);
        ActionSystemTest::s_acts["end"] = end;
        SceneObject& first = SceneObject::Create("first");
        SceneObject& second = SceneObject::Create("second");
        Play(sequence, first);
        Play(sequence, second);
        SequenceSystem::TriggerEvent(first, "End");
        EXPECT_THAT(Told(), ElementsAre("the present event goes on"));
        // "destroy" and "remove" end the first agent only. Without this call the delays of the
        // second would run out below and tell "never".
        SequenceSystem::Remove(second);
        // Four frames of 0.1 go past the longest delay of 0.2, so a delay that had survived would
        // show.
        for (int frame = 0; frame < 4; ++frame)
            m_world.Frame(0.1);
        EXPECT_THAT(Told(), IsEmpty());
        EXPECT_THAT(SequenceSystem::Agents(), IsEmpty());
    }
    // The last case destroyed the system, and the plays below need a new one.
    SceneObject::Create("System").AddComponent<SequenceSystem>();
    // A reset inside the loop over all agents.
    ActionSystemTest::s_acts["update"] = [](Sequence&)
    {
        ActionSystemTest::Tell("update");
        SequenceSystem::Reset();
    };
    for (const char* const name : {"first", "second"})
        Play(sequence, SceneObject::Create(name));
    // Agents that are reset before their first frame must leave nothing behind for the frames
    // below.
    SequenceSystem::Reset();
    for (const char* const name : {"first", "second"})
        Play(Make(R"({ "OnUpdate": [["Act", "update"]] })"), SceneObject::Create(name));
    m_world.Frame(0.1);
    m_world.Frame(0.1);
    // One line from two agents and two frames: whichever updates first resets the system, and the
    // other one no longer gets its turn.
    EXPECT_THAT(Told(), ElementsAre("update"));
}

TEST_F(SequenceTest, UpdatesComeAfterMoreThanThePeriod)
{
    const auto sequence = Make(R"({ "OnUpdate": [["Tell", "tick"]] })");
    // Time beyond the period is carried over, and reaching it exactly isn't enough. With 0.25 the
    // sums are 0.25, 0.5 and 0.75: the third frame ticks and leaves 0.25, the fourth makes 0.5,
    // and the fifth ticks at 0.75.
    const struct
    {
        double m_frame;
        std::vector<int> m_ticks; ///< updates in each of six frames
    } cases[] = {{0.3, {0, 1, 0, 1, 0, 1}}, {0.25, {0, 0, 1, 0, 1, 0}}, {0.1, {0, 0, 0, 0, 0, 1}}};
    for (const auto& [frame, expected] : cases)
    {
        sequence->m_onUpdateDelay = 0.5f;
        Play(sequence, m_owner);
        m_world.GetClock().SetTimeScale(2);
        m_world.Frame(0.1); // the first period begins after this frame
        std::vector<int> ticks;
        for (int i = 0; i < 6; ++i)
        {
            // The clock runs at double speed, so half the frame gives the scaled time named in the
            // table. The period is thus measured in scaled time.
            m_world.Frame(frame / 2);
            ticks.push_back(static_cast<int>(Told().size()));
        }
        EXPECT_EQ(ticks, expected) << frame;
        SequenceSystem::Reset();
    }
}

TEST_F(SequenceTest, EventsReachAllSequencesOfAnOwner)
{
    const auto first = Make(R"({ "Go": [["Tell", "first"]], "Start": [["Act", "play"]] })", "First");
    const auto second = Make(R"({ "Go": [["Tell", "second"]], "Start": [["Tell", "second hears it"]] })", "Second");
    Play(first, m_owner);
    // The second sequence joins the same owner while Start is being handed out, so it misses that
    // Start but hears later events.
    ActionSystemTest::s_acts["play"] = [&](Sequence& p_sequence) { SequenceSystem::PlaySequence(second, p_sequence.Owner(), nullptr); };
    SequenceSystem::TriggerEvent(m_owner, "Start");
    EXPECT_THAT(Told(), IsEmpty()) << "it was played during that event";
    // The name only finds the owner. The event then goes to all sequences of that owner, which is
    // why "first" is told too.
    SequenceSystem::TriggerEventOnSequence("Second", "Go");
    EXPECT_THAT(Told(), ElementsAre("first", "second"));
    SequenceSystem::TriggerEventOnSequence("", "Go");
    SequenceSystem::TriggerEventOnSequence("Third", "Go");
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(SequenceTest, GroupNamesSelectTheTargetsOfAStep)
{
    SceneObject& enemy = SceneObject::Create("enemy");
    SceneObject& dead = SceneObject::Create("dead");
    const auto context = Context({{"@targets", Value::List{Share(enemy), Share(dead)}}, {"hero", Share(enemy)}, {"nobody", {}}, {"n", 3}});
    Play(Make(R"({ "OnStart": [["Tell", "x"]] })"), m_owner, context);
    // The object goes after the context has stored it, so the list still has an entry for it that
    // GetElements must leave out.
    DestroyNow(&dead);
    const auto sequence = SequenceSystem::Agent(m_owner)->Sequences().front();
    const ParameterPtr hit = Quorvel::NotificationParameter::Set({"@hittenObject", Value::List{Share(enemy)}});
    const Value owner = Share(m_owner), target = Share(enemy);

    EXPECT_THAT(sequence->GetElements("@self", {}, true), ElementsAre(owner));
    EXPECT_THAT(sequence->GetElements("@targets", {}, false), ElementsAre(target)) << "without who is gone";
    EXPECT_THAT(sequence->GetElements("hero", hit, false), ElementsAre(target));
    EXPECT_THAT(sequence->GetElements("n", {}, false), ElementsAre(Value(3)));
    EXPECT_THAT(sequence->GetElements("nobody", {}, true), IsEmpty());
    EXPECT_THAT(sequence->GetElements("missing", {}, true), IsEmpty());
    // With an empty name the last argument decides: true gives the targets, here the enemy with or
    // without a notification, and false gives the owner.
    EXPECT_THAT(sequence->GetElements("", hit, true), ElementsAre(target));
    EXPECT_THAT(sequence->GetElements("", {}, true), ElementsAre(target));
    EXPECT_THAT(sequence->GetElements("", {}, false), ElementsAre(owner));
    EXPECT_TRUE(sequence->GetElement("missing").IsNone());
    SequenceSystem::Remove(m_owner);
    // The test still holds the sequence, but without its agent there is no owner left to fall back
    // on.
    EXPECT_THAT(sequence->GetElements("", {}, false), IsEmpty());
}

TEST_F(SequenceTest, MistakesInSequencesAreReported)
{
    // Event names are checked wherever they stand, in "then" and "else" as well as in the
    // arguments of Delay. The search for endless loops follows both branches: A -> B is reported
    // although the empty "if" in A would take "then".
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "OnStart": [["Tel", "a"]] })", R"("OnStart", step 1: m_function: there is no function "Tel")"},
        {R"({ "OnStart": [["Tell", "a"], ["Tell"]] })", R"("OnStart", step 2: m_function: Tell takes 1 values, not 0)"},
        {R"({ "OnStart": [["Delay", "soon", "OnStart"]] })", "value 1: expected a number"},
        {R"({ "OnStart": [["Is", true]] })", ""},
        {R"({ "OnStart": [["KeepAll"]] })", "KeepAll can't be called by this kind of step"},
        {R"({ "OnStart": [{ "if": ["Is", true], "than": "End" }] })", "no \"than\" in such a step"},
        {R"({ "OnStart": [{ "do": ["Tell", "a"], "else": "End" }] })", "no \"m_eventOnFail\" in such a step"},
        {R"({ "OnStart": [{ "when": 1 }] })", "expected a call or a step with"},
        {R"({ "OnStart": [["Tell", "a"], { "if": ["Is", true] }] })", "\"if\" runs before \"do\""},
        {R"({ "OnStart": [{ "do": ["Tell", "a"], "then": "End" }] })", "nothing waits for \"End\""},
        {R"({ "OnStart": [["Delay", 1, "End"]] })", "nothing waits for \"End\""},
        {R"({ "OnStart": [{ "do": ["Tell", "a"], "then": "A" }], "A": [{ "if": [], "else": "B" }], "B": [{ "if": [], "then": "A" }] })",
         "never ends without a delay: A -> B -> A"}};
    for (const auto& [text, expected] : cases)
    {
        std::string problem;
        Make(text, "wrong", problem);
        EXPECT_THAT(problem, HasSubstr(expected)) << text;
    }
}
} // namespace
