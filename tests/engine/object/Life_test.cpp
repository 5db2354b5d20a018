// The promises of the object layer. Most tests do something in a small world and compare the calls that were noted.
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace
{
// One list shared by all witnesses, so the order of its entries is the order of the calls across
// objects. It outlives a single test, which is why the fixture empties it before the test body
// runs.
std::vector<std::string> theNotes;

/// Notes its calls as "name:call"; those that come in every frame only with m_noteSteps.
class Witness : public Component
{
public:
    // Described below, so Instantiate carries it over and can turn it towards the copied tree.
    Ref<SceneObject> m_other;
    bool m_throws = false;
    bool m_noteSteps = false;
    // Left out of the description, so an instantiated copy starts without it.
    std::function<void(Witness&, const std::string&)> _also; ///< runs inside each noted call

    void Awake() override { Note("awake"); }
    void OnEnable() override { Note("enable"); }
    void Start() override { Note("start"); }
    void FixedUpdate() override { Step("fixed"); }
    void Update() override
    {
        Step("update");
        // Throws after the note, so with m_noteSteps on the call is still recorded before the
        // error leaves Update.
        if (m_throws)
            throw std::runtime_error("broken on purpose");
    }
    void LateUpdate() override { Step("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
    void Ring() { Note("ring"); }
    void Tell(int p_number) { Note("tell" + std::to_string(p_number)); }

    // Calling this only creates the routine. StartRoutine runs the body up to co_await at once, so
    // "before" is noted before StartRoutine returns; a host that is already destroyed gets no note
    // at all.
    Routine Wait(Wait p_wait)
    {
        Note("before");
        co_await p_wait;
        Note("after");
    }
    Routine EndYourself()
    {
        // Destroy only marks the owner, so the body runs on to its next wait. The object is gone
        // by the end of the frame, and the last note is not reached.
        Destroy(&Owner());
        Note("still here");
        co_await NextFrame();
        Note("never");
    }

    void Note(const std::string& p_what)
    {
        // The note is stored before the hook runs, so whatever the hook causes is listed after it.
        // A hook that calls Note enters itself again and must therefore check p_what, or it would
        // recurse without end.
        theNotes.push_back(Name() + ":" + p_what);
        if (_also)
            _also(*this, p_what);
    }

private:
    void Step(const std::string& p_what)
    {
        if (m_noteSteps)
            Note(p_what);
    }

    // Only what is listed here takes part in copying and in calls by name: "Ring" and "Tell" can
    // be given to CallLater because they are described.
    BOOST_DESCRIBE_CLASS(Witness, (Component), (m_other, m_throws, m_noteSteps, Ring, Tell), (), ())
};

class LifeTest : public testing::Test
{
protected:
    LifeTest()
    {
        // Types are registered before a test creates its first object. m_world already exists
        // here, since members are built before the constructor body.
        RegisterType<Component>();
        RegisterType<Witness>();
        theNotes.clear();
        m_world.GetClock().SetFixedStep(0.02f); // one in each frame of 0.02 s
    }

    // Uses the current world, as Create takes none. In an active tree, Awake and OnEnable have
    // already been noted when this returns, so flags and hooks set on the result only affect later
    // calls.
    static Witness& Make(const char* p_name, SceneObject* p_parent = nullptr)
    {
        return SceneObject::Create(p_name, p_parent).AddComponent<Witness>();
    }
    /// Returns the notes, and clears them.
    static std::vector<std::string> Notes() { return std::exchange(theNotes, {}); }
    // The default length equals the fixed step, giving one FixedUpdate in each frame. Tests that
    // want none pass a much shorter time, such as 0.001 s.
    void Frames(int p_count, double p_seconds = 0.02)
    {
        while (p_count-- > 0)
            m_world.Frame(p_seconds);
    }

    World m_world;
};

using Texts = std::vector<std::string>;

TEST_F(LifeTest, WakesInsideTheCreatingCallAndStartsBeforeTheFirstStep)
{
    Witness& a = Make("a");
    a.m_noteSteps = true;
    // Both calls happened inside AddComponent, without a frame. Start waits for the first frame,
    // where it precedes even FixedUpdate.
    EXPECT_EQ(Notes(), (Texts{"a:awake", "a:enable"}));
    Frames(1);
    EXPECT_EQ(Notes(), (Texts{"a:start", "a:fixed", "a:update", "a:late"}));
}

TEST_F(LifeTest, AnInactiveObjectSleepsUntilItIsActivated)
{
    SceneObject& parent = SceneObject::Create("parent");
    // Must come before the child is made: the child is then born inactive through its parent, and
    // even Awake is held back.
    parent.SetActive(false);
    Make("a", &parent);
    Frames(2);
    EXPECT_EQ(Notes(), Texts{});
    parent.SetActive(true);
    EXPECT_EQ(Notes(), (Texts{"a:awake", "a:enable"}));
    // No frame has run since the activation, so Start is still owed. It follows in the first frame
    // after the next activation, once, while Awake is not repeated.
    parent.SetActive(false);
    Frames(1);
    EXPECT_EQ(Notes(), (Texts{"a:disable"}));
    parent.SetActive(true);
    Frames(2);
    EXPECT_EQ(Notes(), (Texts{"a:enable", "a:start"}));
}

TEST_F(LifeTest, DestroyedReadsNullAtOnceAndLeavesAtTheEndOfTheFrame)
{
    SceneObject& parent = SceneObject::Create("parent");
    Witness& a = Make("a", &parent);
    a.CallLater("Ring", 0);
    const Ref<Witness> link(a);
    Frames(1);
    Notes();
    // This call is due in the very frame in which the object destroys itself. No "a:ring" is
    // expected below, so a pending call is dropped with its host.
    a.CallLater("Ring", 0);
    a._also = [&](Witness& p_self, const std::string& p_what)
    {
        if (p_what != "update")
            return;
        // From here links read as null, but the parent still lists the child and GetComponent
        // still finds the component. The running Update is allowed to finish, and OnDisable and
        // OnDestroy follow at the end of the frame.
        Destroy(&p_self.Owner());
        EXPECT_FALSE(link);
        EXPECT_EQ(parent.ChildCount(), 1u);
        EXPECT_EQ(parent.ChildAt(0).Name(), "a");
        EXPECT_EQ(parent.ChildAt(0).GetComponent<Witness>(), &p_self);
        p_self.Note("runs on");
    };
    a.m_noteSteps = true;
    // Too short for a fixed step, so no "a:fixed" appears. "a:late" is missing for another reason:
    // the object was destroyed during Update.
    m_world.Frame(0.001);
    EXPECT_EQ(Notes(), (Texts{"a:update", "a:runs on", "a:disable", "a:destroy"}));
    EXPECT_EQ(parent.ChildCount(), 0u);
}

TEST_F(LifeTest, DelayedDestructionLeavesItAliveUntilThen)
{
    const Ref<Witness> link(Make("a"));
    // After two frames 0.04 s have passed and the link still holds; the third reaches 0.06 s,
    // beyond the delay of 0.05 s.
    Destroy(&link->Owner(), 0.05f);
    Frames(2);
    EXPECT_TRUE(link);
    Frames(1);
    EXPECT_FALSE(link);
}

TEST_F(LifeTest, AHolderCanCallADestroyedComponent)
{
    // Shared ownership keeps the memory of the component valid after its removal from the world,
    // whereas a Ref would read null.
    const std::shared_ptr<Witness> held = Share(Make("a"));
    Destroy(&held->Owner());
    Frames(2);
    Notes();
    held->Ring();
    // On a destroyed host neither a routine nor a delayed call begins. The only note left is the
    // "a:ring" of the direct call above: there is not even an "a:before".
    held->StartRoutine(held->Wait(NextFrame()));
    held->CallLater("Ring", 0);
    Frames(2);
    EXPECT_EQ(Notes(), Texts{"a:ring"});
    EXPECT_EQ(held->Owner().Name(), "a");
}

TEST_F(LifeTest, AConditionThatEndsTheHostEndsTheRoutine)
{
    for (const bool destroys : {true, false})
    {
        Witness& a = Make("a");
        // The condition ends its own host and then reports success, so the wait is fulfilled at
        // the moment the host goes. The end of the host must win, both by destruction and by
        // deactivation.
        const auto end = [&]
        {
            if (destroys)
                Destroy(&a.Owner());
            else
                a.Owner().SetActive(false);
            return true;
        };
        a.StartRoutine(a.Wait(Until(end)));
        Frames(1);
        Notes();
        Frames(1);
        const Texts notes = Notes();
        EXPECT_EQ(std::count(notes.begin(), notes.end(), "a:after"), 0);
    }
}

TEST_F(LifeTest, ObjectsMovedIntoARemovedObjectAreDestroyedWithIt)
{
    std::shared_ptr<Witness> held = Share(Make("removed"));
    // The object has left the world, yet held keeps it reachable. The steps below attach things to
    // it in three ways: a living object moved in, a new child, and a new component.
    DestroyNow(&held->Owner());
    Frames(1);
    Witness& moved = Make("moved");
    // If the moved object still took part in frames, its steps would show up in the exact
    // comparison at the end.
    moved.m_noteSteps = true;
    Frames(1);
    moved.Owner().SetParent(&held->Owner());
    const std::shared_ptr<Witness> made = Share(Make("made", &held->Owner()));
    const std::shared_ptr<Witness> added = Share(held->Owner().AddComponent<Witness>());
    // Reordering a removed object must not bring it back among the roots, which are expected to be
    // empty below.
    held->Owner().SetSiblingIndex(0);
    // Gives up this hold before the frames run, while made and added keep theirs. Their owners
    // must therefore still answer to their names afterwards.
    held.reset();
    Notes();
    Frames(2);
    EXPECT_EQ(Notes(), Texts{"moved:destroy"});
    EXPECT_EQ(made->Owner().Name(), "made");
    EXPECT_EQ(added->Owner().Name(), "removed");
    EXPECT_TRUE(m_world.Roots().empty());
}

TEST_F(LifeTest, ASystemMayAddOthers)
{
    int calls = 0;
    const auto count = [&] { ++calls; };
    // Adds to the phase that is being run, twenty times over, so the list grows while it is
    // walked. The new systems run in the same frame: 20 of them and the one added below make 21
    // calls. A second frame would add 20 more.
    m_world.AddSystem(Phase::Input,
                      [&]
                      {
                          for (int i = 0; i < 20; ++i)
                              m_world.AddSystem(Phase::Input, count);
                      });
    m_world.AddSystem(Phase::Input, count);
    Frames(1);
    EXPECT_EQ(calls, 21);
}

struct WaitCase
{
    const char* m_name;
    std::function<Wait()> m_wait;
    // Frame 1 is the one whose Update starts the routine. Waiting 0.1 s takes five further frames
    // of 0.02 s, so the routine resumes in frame 6.
    int m_frames; ///< length of the wait in frames of 0.02 s, counting the first and the last one
};

TEST_F(LifeTest, RoutinesResumeWhenTheirWaitEnds)
{
    // Counts how often the condition was asked: first in frame 2, then in 3 and 4, where the third
    // answer is true. Hence the length of 4.
    int asked = 0;
    const WaitCase cases[] = {
        {"next frame", [] { return NextFrame(); }, 2},
        {"end of frame", [] { return EndOfFrame(); }, 1},
        {"0.1 s", [] { return Seconds(0.1f); }, 6},
        {"0 s", [] { return Seconds(0); }, 2},
        {"real 0.1 s at half speed",
         []
         {
             // Real time ignores the scale, so the length stays at 6 frames.
             Clock::Current().SetTimeScale(0.5f);
             return RealSeconds(0.1f);
         },
         6},
        {"0.1 s at half speed",
         []
         {
             // Each frame now adds only 0.01 s of game time, so 0.1 s needs ten frames after the
             // first: 11.
             Clock::Current().SetTimeScale(0.5f);
             return Seconds(0.1f);
         },
         11},
        {"condition", [&] { return Until([&] { return ++asked == 3; }); }, 4},
    };
    for (const WaitCase& each : cases)
    {
        SCOPED_TRACE(each.m_name);
        Witness& a = Make("a");
        // All cases share one clock, and two of them leave it at half speed.
        m_world.GetClock().SetTimeScale(1);
        // Takes the first frame, with its Start, out of the count before the hook is set.
        Frames(1);
        int frames = 0;
        a._also = [&](Witness& p_self, const std::string& p_what)
        {
            // The frame counter is raised only after Frame returns, so it is 0 just during the
            // first counted frame. The routine is thus started once, from inside Update.
            if (p_what == "update" && frames == 0)
                p_self.StartRoutine(p_self.Wait(each.m_wait()));
        };
        a.m_noteSteps = true;
        Notes();
        // The bound turns a wait that never ends into a failed comparison instead of an endless
        // loop.
        while (frames < 20)
        {
            m_world.Frame(0.02);
            ++frames;
            const Texts notes = Notes();
            if (std::count(notes.begin(), notes.end(), "a:after"))
                break;
        }
        EXPECT_EQ(frames, each.m_frames);
        // The hook refers to locals of this pass, so the object has to be gone before the next
        // pass begins.
        DestroyNow(&a.Owner());
    }
}

TEST_F(LifeTest, RoutinesEndWithTheirHost)
{
    Witness& a = Make("a");
    a.StartRoutine(a.Wait(NextFrame()));
    // Deactivation ends the routine for good; activating again does not resume it, so no "a:after"
    // follows in the three frames.
    a.Owner().SetActive(false);
    a.Owner().SetActive(true);
    Frames(3);
    EXPECT_EQ(Notes(), (Texts{"a:awake", "a:enable", "a:before", "a:disable", "a:enable", "a:start"}));
    RoutineHandle handle = a.StartRoutine(a.Wait(Seconds(1)));
    EXPECT_TRUE(handle.IsRunning());
    handle.Stop();
    EXPECT_FALSE(handle.IsRunning());
    a.StartRoutine(a.EndYourself());
    Frames(3);
    // "a:before" comes from the stopped routine, which ran up to its wait at once. The rest comes
    // from EndYourself, whose host is destroyed in the first of these frames.
    EXPECT_EQ(Notes(), (Texts{"a:before", "a:still here", "a:disable", "a:destroy"}));
}

TEST_F(LifeTest, DelayedCallsGoOnWhileInactiveInTheOrderOfTheirTimes)
{
    Witness& a = Make("a");
    a.CallLater("Tell", 0.06f, 2);
    a.CallLater("Tell", 0.04f, 1);
    a.CallRepeatedly("Ring", 0.02f, 0.01f);
    a.Owner().SetActive(false);
    Notes();
    // One long frame delivers everything that falls due in it, sorted by time and not by the order
    // of asking. Ring is due at 0.02, 0.03, 0.04, 0.05 and 0.06 s; at 0.04 and 0.06 the single
    // Tell comes first.
    m_world.Frame(0.06);
    EXPECT_EQ(Notes(), (Texts{"a:ring", "a:ring", "a:tell1", "a:ring", "a:ring", "a:tell2", "a:ring"}));
    // Without this the repetition would go on, since being inactive does not stop delayed calls.
    a.CancelCalls("Ring");
    Frames(2);
    EXPECT_EQ(Notes(), Texts{});
}

TEST_F(LifeTest, ACopyIsADescribedCopyWithItsOwnInnerReferences)
{
    SceneObject& original = SceneObject::Create("original");
    SceneObject& outside = SceneObject::Create("outside");
    Witness& inner = Make("inner", &original);
    Witness& second = Make("second", &original);
    // This link stays inside the copied tree, so in the copy it must lead to the copied "second".
    // The next one leads out of the tree and must keep its target.
    inner.m_other = second.Owner();
    second.m_other = outside;
    inner.m_noteSteps = true;
    inner._also = [](Witness&, const std::string&) {};
    SceneObject& copy = Instantiate(original);
    auto* copied = copy.Find("inner")->GetComponent<Witness>();
    EXPECT_EQ(copied->m_other.Get(), copy.Find("second"));
    EXPECT_EQ(copy.Find("second")->GetComponent<Witness>()->m_other.Get(), &outside);
    EXPECT_TRUE(copied->m_noteSteps);
    EXPECT_FALSE(copied->_also);
}

TEST_F(LifeTest, AnErrorIsLoggedWithThePathAndStopsNoOtherComponent)
{
    LogCapture log;
    SceneObject& parent = SceneObject::Create("parent");
    // m_noteSteps stays off here, so the failing Update leaves no note and shows only in the log.
    Make("bad", &parent).m_throws = true;
    Make("good").m_noteSteps = true;
    Notes();
    m_world.Frame(0.001);
    EXPECT_EQ(Notes(), (Texts{"bad:start", "good:start", "good:update", "good:late"}));
    // An assertion, because the next line reads the first entry.
    ASSERT_EQ(log.Lines().size(), 1u);
    // The text is built from the path of the object, the type with the call, and the message of
    // the exception.
    EXPECT_EQ(log.Lines()[0].m_text, "parent/bad: Witness.Update: broken on purpose");
}

class Library
{
public:
    static int Sum(int p_first, int p_second) { return p_first + p_second; }
    BOOST_DESCRIBE_CLASS(Library, (), (Sum), (), ())
};

TEST_F(LifeTest, StaticFunctionsOfALibraryAreCalledByName)
{
    const Operation* const sum = RegisterType<Library>().FindOperation("Sum", 2);
    ASSERT_TRUE(sum);
    const Value arguments[] = {2, 3.0};
    // A static function needs no object, hence the null. The 3.0 is converted to a whole number,
    // giving 2 + 3 = 5.
    EXPECT_EQ(sum->m_call(nullptr, arguments), Value(5));
    // Missing arguments do not fail the call; they count as 0. The strict m_bind further below
    // refuses them.
    EXPECT_EQ(sum->m_call(nullptr, {}), Value(0));
}

struct Script
{
    int m_steps = 0;
};
class StrictLibrary
{
public:
    // Mixes two kinds of parameter: p_steps and p_why are authored and bound once, while the
    // script and the event are supplied anew at each call.
    static int Advance(Script& p_script, int p_steps, const std::string& p_why, const Value& p_event)
    {
        return p_script.m_steps += p_steps + static_cast<int>(p_why.size()) + p_event.AsInt();
    }
    BOOST_DESCRIBE_CLASS(StrictLibrary, (), (Advance), (), ())
};

TEST_F(LifeTest, ScriptsBindTheirAuthoredArgumentsOnceAndStrictly)
{
    const Operation& advance = *RegisterType<StrictLibrary>().FindOperation("Advance");
    EXPECT_FALSE(advance.m_call) << "no Value carries a script";
    EXPECT_TRUE(advance.m_parameters[0].m_type == typeid(Script) && !advance.m_parameters[0].IsAuthored());
    EXPECT_EQ(advance.m_parameters[1].m_text, "a whole number");

    std::string problem;
    const BoundCall call = advance.m_bind(Value(Value::List{2, "why"}), nullptr, problem);
    ASSERT_TRUE(call) << problem;
    Script script;
    Value event = 10;
    // Pointers to the parameters that are not authored, in the order in which the function
    // declares them.
    void* const supplied[] = {&script, &event};
    call(supplied);
    // Each call adds 2 + 3 letters + 10 = 15 to the same script, so the second returns 30. The
    // bound arguments survive the first call.
    EXPECT_EQ(call(supplied), Value(30));

    // The number of values is checked first, then each value by its place, counted from 1. Nothing
    // is converted: 2.5 is no whole number and 3 is no text.
    const std::pair<Value, std::string> wrong[] = {{Value(Value::List{2}), "takes 2 values, not 1"},
                                                   {Value(Value::List{2, "why", 3}), "takes 2 values, not 3"},
                                                   {Value(Value::List{2.5, "why"}), "value 1: "},
                                                   {Value(Value::List{2, 3}), "value 2: "}};
    for (const auto& [authored, expected] : wrong)
    {
        problem.clear();
        EXPECT_FALSE(advance.m_bind(authored, nullptr, problem));
        EXPECT_TRUE(problem.starts_with(expected)) << problem;
    }
}

TEST_F(LifeTest, ValuesHoldDataAndOnlyLinkToWhatLivesInAScene)
{
    // The Value is the only owner of this object, so reading it back shows that plain data is kept
    // alive.
    const Value data(std::make_shared<Object>());
    EXPECT_TRUE(data.As<Object>());
    SceneObject& unit = SceneObject::Create("unit");
    // For an object in a scene the Value is only a link. Two links made separately are equal when
    // they lead to the same object.
    const Value link(Share(unit)), other(Share(unit));
    EXPECT_EQ(link.As<SceneObject>().get(), &unit);
    EXPECT_EQ(link, other);
    Destroy(&unit);
    EXPECT_TRUE(link.IsNone()) << "already before the end of the frame";
    m_world.Frame(0.01);
    EXPECT_TRUE(link.IsNone() && !link.As<Object>());
}

class SceneTest : public LifeTest
{
protected:
    SceneTest()
    {
        // Stands in for stored scenes: null means that the scene is unknown, and any other name
        // gives a single root of that name with a Witness. Tests count on that one root.
        m_world.SetSceneSource(
            [](const std::string& p_scene) -> std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>>
            {
                if (p_scene == "nowhere")
                    return nullptr;
                auto object = std::make_shared<SceneObject>();
                object->SetName(p_scene);
                object->AddComponent<Witness>();
                return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(1, object);
            });
    }
};

TEST_F(SceneTest, ChangesBetweenFramesInTheOrderAskedAndSparesWhatIsKept)
{
    m_world.KeepAcrossScenes(Make("kept").Owner());
    Make("old");
    Frames(1);
    Notes();
    m_world.LoadScene("map");
    // Additive loading removes nothing and leaves "map" as the active scene. The plain load before
    // it replaces what is there, except for kept objects.
    m_world.LoadScene("ui", LoadMode::Additive);
    // Asking changes nothing yet; the old scene lives until the next frame has run.
    EXPECT_TRUE(m_world.Find("old"));
    Frames(1);
    EXPECT_EQ(Notes(), (Texts{"old:disable", "old:destroy", "map:awake", "map:enable", "ui:awake", "ui:enable"}));
    EXPECT_EQ(m_world.ActiveScene(), "map");
    Frames(1);
    // The new objects woke too late for Start in the frame of the change, so it follows one frame
    // later.
    EXPECT_EQ(Notes(), (Texts{"map:start", "ui:start"}));
    EXPECT_TRUE(m_world.Find("kept"));
}

/// Does each of the actions inside each of the calls. The bystander goes on while it exists, and the world ends clean.
TEST_F(SceneTest, AnyLifeCycleCallMayChangeTheScene)
{
    using Act = std::function<void(Witness&)>;
    const std::pair<const char*, Act> acts[] = {
        {"destroy itself", [](Witness& p_self) { Destroy(&p_self.Owner()); }},
        {"destroy itself now", [](Witness& p_self) { DestroyNow(&p_self.Owner()); }},
        {"destroy the component now", [](Witness& p_self) { DestroyNow(&p_self); }},
        {"destroy the parent now", [](Witness& p_self) { DestroyNow(p_self.Owner().Parent()); }},
        {"deactivate", [](Witness& p_self) { p_self.Owner().SetActive(false); }},
        {"disable", [](Witness& p_self) { p_self.SetEnabled(false); }},
        {"move to the roots", [](Witness& p_self) { p_self.Owner().SetParent(nullptr); }},
        {"let its child go", [](Witness& p_self) { p_self.Owner().ChildAt(0).SetParent(nullptr); }},
        {"take in another", [](Witness& p_self) { World::Current().Find("bystander")->SetParent(&p_self.Owner()); }},
        {"load a scene", [](Witness&) { World::Current().LoadScene("map"); }},
        {"start a routine", [](Witness& p_self) { p_self.StartRoutine(p_self.Wait(NextFrame())); }},
        {"add a component", [](Witness& p_self) { p_self.Owner().AddComponent<Witness>(); }},
        {"copy itself", [](Witness& p_self) { Instantiate(p_self.Owner(), p_self.Owner().Parent()); }},
        {"throw", [](Witness&) { throw std::runtime_error("broken on purpose"); }},
    };
    // Nine calls times fourteen actions make 126 rounds in one world, so whatever a round leaves
    // behind would disturb the next. "awake" is not listed because it is over before the hook can
    // be set.
    for (const std::string call : {"enable", "start", "fixed", "update", "late", "ring", "after", "disable", "destroy"})
        for (const auto& [name, act] : acts)
        {
            SCOPED_TRACE(call + ": " + name);
            LogCapture log;
            Make("bystander").m_noteSteps = true;
            // Some actions need a parent or a child, so the actor stands between both. The shared
            // hold keeps it usable below even when the action has removed it at once.
            const std::shared_ptr<Witness> actor = Share(Make("actor", &SceneObject::Create("parent")));
            actor->m_noteSteps = true;
            Make("child", &actor->Owner());
            bool done = false;
            actor->_also = [&](Witness& p_self, const std::string& p_what)
            {
                // Acts only the first time, since an action can cause the same call again.
                if (p_what == call && !std::exchange(done, true))
                    act(p_self);
            };
            // The first OnEnable ran before the hook was set; switching off and on brings both
            // "disable" and "enable" within its reach.
            actor->Owner().SetActive(false);
            actor->Owner().SetActive(true);
            // Provides "ring", and the routine after it provides "after". The frames that follow
            // bring the steps, and the Destroy behind them brings the final calls where the action
            // has not done so already.
            actor->CallLater("Ring", 0);
            actor->StartRoutine(actor->Wait(NextFrame()));
            Frames(3);
            Destroy(&actor->Owner());
            Notes();
            Frames(2);
            const Texts notes = Notes();
            EXPECT_TRUE(done);
            // The bystander may rightly be gone: taken in by the actor and destroyed with it, or
            // replaced by the loaded scene.
            if (World::Current().Find("bystander"))
                EXPECT_TRUE(std::count(notes.begin(), notes.end(), "bystander:update"));
            m_world.LoadScene("map");
            Frames(2);
            // Only the root of "map" may remain. Any object left over from the round would raise
            // the count.
            EXPECT_EQ(m_world.Roots().size(), 1u);
        }
}

TEST_F(SceneTest, AnUnknownSceneIsOneLogLineAndAHeldOneWaits)
{
    LogCapture log;
    const auto lost = m_world.LoadScene("nowhere");
    const auto held = m_world.LoadScene("map");
    // Holds the loaded scene back: progress stops at 0.9 and the scene does not become active
    // until the flag is set again.
    held->m_allowActivation = false;
    Frames(3);
    // Three frames have passed, so the failure is reported once and not in each frame.
    EXPECT_EQ(log.Lines().size(), 1u);
    EXPECT_TRUE(lost->HasFailed());
    EXPECT_FLOAT_EQ(held->Progress(), 0.9f);
    EXPECT_EQ(m_world.ActiveScene(), "");
    held->m_allowActivation = true;
    Frames(1);
    EXPECT_TRUE(held->IsDone());
    EXPECT_EQ(m_world.ActiveScene(), "map");
}

TEST_F(LifeTest, TheClockScalesTheGameAndLimitsLongFrames)
{
    Clock& clock = m_world.GetClock();
    clock.SetTimeScale(2);
    clock.SetFixedStep(0.1f);
    Make("a").m_noteSteps = true;
    Notes();
    // The frame is cut to the longest allowed length before the scale doubles it. Uncut, 10 s at
    // double speed would need 200 fixed steps of 0.1 s instead of 5.
    m_world.Frame(10);
    EXPECT_DOUBLE_EQ(clock.UnscaledTime(), Clock::kLongestFrame);
    EXPECT_DOUBLE_EQ(clock.Time(), 2 * Clock::kLongestFrame);
    const Texts notes = Notes();
    EXPECT_EQ(std::count(notes.begin(), notes.end(), "a:fixed"), 5);
    clock.SetDeviceDate(1000);
    m_world.Frame(0.25);
    // The date follows unscaled time: at double speed it still advances by 0.25 s, not by 0.5 s.
    EXPECT_DOUBLE_EQ(clock.DeviceDate(), 1000.25);
}

TEST_F(LifeTest, PlacesFollowTheParentAndEulerAnglesTurnYawOutermost)
{
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    child.SetLocalPosition({0, 0, 2});
    parent.SetLocalEuler({0, 90, 0});
    EXPECT_NEAR(child.Position().x, 2, 1e-5); // yaw turns forward to the right
    parent.SetLocalPosition({0, 1, 0});
    EXPECT_NEAR(child.Position().y, 1, 1e-5);
    // Leaving the parent keeps the place in the world, so the local position takes over what the
    // parent contributed.
    child.SetParent(nullptr);
    EXPECT_NEAR(child.Position().x, 2, 1e-5);
    // A mirrored parent that is flat for the moment, like a popup that grows from nothing.
    parent.SetLocalScale({-1, 1, 0});
    // To keep its size in the world, the child gets 1 / -1 = -1 along x. Along z the parent's
    // scale is 0 and cannot be divided by, and the position must still come out finite.
    child.SetParent(&parent);
    EXPECT_NEAR(child.LocalScale().x, -1, 1e-5);
    parent.SetLocalScale({1, 1, 1});
    EXPECT_TRUE(std::isfinite(child.Position().z));
    // The last case looks straight down, where yaw and roll turn about the same axis and many
    // triples mean one rotation. The one with roll 0 must come back.
    for (const glm::vec3& degrees : {glm::vec3(10, 20, 30), glm::vec3(-80, 170, -100), glm::vec3(90, 45, 0)})
    {
        const glm::vec3 back = ToEuler(FromEuler(degrees));
        EXPECT_NEAR(glm::length(back - degrees), 0, 0.05f);
    }
    // Pitch turns forward to straight down, which yaw leaves alone, so y is -1. In the other order
    // forward would end on the x axis with y at 0.
    EXPECT_NEAR((FromEuler({90, 90, 0}) * glm::vec3(0, 0, 1)).y, -1, 1e-5); // pitch first, then yaw
}
} // namespace
