/*
 * Checks the Animator from its state machine down to the values it writes. Controllers and clips
 * are written as JSON in the tests, read by Machine and given to an animator on _object; frames of
 * fixed length then move it on. Results are read from the current state, the moved objects and
 * model parts, or the words a Listener has heard. Two further tests use the real assets: one
 * drives the soldier's controller, the other loads the clips and controllers and compares the
 * latter with their models.
 */
#include "AnimationWorld.h"

#include "engine/content/Assets.h"
#include "engine/object/Describe.h"
#include "engine/platform/Log.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <glm/gtx/io.hpp>
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
/// Writes down the events of its object's clips. "die" also destroys the object, and "fail" throws.
class Listener : public Component
{
public:
    // The clip in a test below overwrites this, and the animator has to bring back exactly 0.25
    // afterwards.
    float m_glow = 0.25f;
    std::vector<std::string> _heard;

    void Step() { _heard.push_back("step"); }
    void Say(std::string p_word)
    {
        // Noted before the word takes effect, so "die" and "fail" are in the list even though the
        // call ends badly.
        _heard.push_back(p_word);
        if (p_word == "die")
            DestroyNow(&Owner());
        if (p_word == "fail")
            throw std::runtime_error("no voice");
    }

    // The description makes members reachable by name: events call "Say" and "Step", and a clip
    // moves "Listener.m_glow". _heard is left out of it.
    BOOST_DESCRIBE_CLASS(Listener, (Component), (m_glow, Step, Say), (), ())
};

// Takes back a trigger when its state is left, so that a request made during the state doesn't
// linger. The trigger's name comes from the controller's JSON.
class CancelWave : public StateBehaviour
{
public:
    std::string m_trigger;
    void Exit(Animator& p_animator) override { p_animator.ResetTrigger(m_trigger); }

    BOOST_DESCRIBE_CLASS(CancelWave, (StateBehaviour), (m_trigger), (), ())
};

class AnimatorTest : public AnimationTest
{
protected:
    AnimatorTest()
    {
        // Both types must be known by name before a controller that mentions CancelWave is read.
        // The static keeps this to one registration per process.
        static const bool once = (RegisterType<Listener>(), RegisterType<CancelWave>(), true);
        static_cast<void>(once);
    }

    /// Reads a controller, and gives its states the clips that p_clips holds under their names.
    static std::shared_ptr<AnimatorController> Machine(std::string_view p_json, std::map<std::string, std::string> p_clips = {})
    {
        // MakeAsset has prepared the controller already, but at that point its states have no
        // clips yet.
        auto controller = MakeAsset<AnimatorController>(p_json);
        for (AnimatorLayer& layer : controller->m_layers)
            for (AnimatorState& state : layer.m_states)
                if (const auto clip = p_clips.find(state.m_name); clip != p_clips.end())
                    state.m_clip = MakeAsset<AnimationClip>(clip->second);
        // Prepared a second time because the clips were put in after the first, so what they move
        // is taken into account.
        EXPECT_EQ(controller->Prepare(), "");
        return controller;
    }

    Animator& Add(SceneObject& p_object, std::shared_ptr<AnimatorController> p_controller)
    {
        auto& animator = p_object.AddComponent<Animator>();
        animator.SetController(std::move(p_controller));
        return animator;
    }

    // The base class is built first, so _world already exists when this object is created.
    SceneObject& _object = SceneObject::Create("Soldier");
};
} // namespace

TEST_F(AnimatorTest, ParametersLeadFromStateToState)
{
    // The machine starts in the first state of the list, Idle. Conditions in one m_when must all
    // hold, and m_fromAny applies whatever the current state is.
    Animator& animator = Add(_object, Machine(R"({
        "m_parameters": { "isMoving": false, "target": 0, "hurt": "trigger" },
        "m_layers": [{
            "m_states": [
                { "m_name": "Idle", "m_transitions": [{ "m_to": "Walk", "m_when": ["isMoving", "target < 2"] }] },
                { "m_name": "Walk", "m_transitions": [{ "m_to": "Idle", "m_when": ["!isMoving"] }] },
                { "m_name": "Hurt", "m_transitions": [{ "m_to": "Idle", "m_after": 1 }] }],
            "m_fromAny": [{ "m_to": "Hurt", "m_when": ["hurt"] }] }] })"));
    EXPECT_TRUE(animator.IsInitialized());
    EXPECT_EQ(animator.CurrentState(), "Idle");
    animator.SetBool("isMoving", true);
    // isMoving is now true, but 2 isn't below 2, so the transition has to wait.
    animator.SetInteger("target", 2);
    _world.Frame(0.1);
    EXPECT_EQ(animator.CurrentState(), "Idle");
    animator.SetInteger("target", 1);
    _world.Frame(0.1);
    EXPECT_EQ(animator.CurrentState(), "Walk");

    // A trigger needs no resetting by the caller: the transition that it causes consumes it.
    animator.SetTrigger("hurt");
    _world.Frame(0.1);
    EXPECT_EQ(animator.CurrentState(), "Hurt");
    EXPECT_FALSE(animator.GetBool("hurt")) << "used up";
    // Hurt has no clip and counts as one second long, so 4 * 0.125 s is half of it. After four
    // more frames m_after 1 is reached.
    Frames(4, 0.125);
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.5f);
    Frames(4, 0.125);
    // The conditions for Walk still hold here, yet the animator stands in Idle: this frame makes
    // one transition and not two.
    EXPECT_EQ(animator.CurrentState(), "Idle");

    // Unknown names of parameters and states are passed over without changing the state.
    animator.SetBool("no such thing", true);
    animator.Play("nowhere");
    EXPECT_TRUE(animator.HasParameter("isMoving"));
    EXPECT_FALSE(animator.HasParameter("no such thing"));
    EXPECT_EQ(animator.CurrentState(), "Idle");
}

TEST_F(AnimatorTest, MovesThePartsOfTheModelAndTheObjectsBelow)
{
    SceneObject& flag = SceneObject::Create("Flag", &_object);
    auto& listener = flag.AddComponent<Listener>();
    // This is the place the flag must return to once no clip moves it any longer.
    flag.SetLocalPosition({0, 3, 0});
    auto& model = _object.AddComponent<ModelRenderer>();
    model.m_model = Model::FromValue(
        "Man", ReadJson(R"({"parts": {"body": {"shapes": [{"box": [1, 1, 1], "color": "#FFFFFF"}]}, "arm": {"parent": "body"}}})").m_value);
    // The clip also names a part "tail" that the model doesn't have; the other tracks must work
    // all the same.
    Animator& animator =
        Add(_object, Machine(R"({ "m_layers": [{ "m_states": [{ "m_name": "Wave" }, { "m_name": "Rest" }] }] })", {{"Wave", R"({
        "m_length": 2, "m_loop": true,
        "m_parts": { "arm": { "rotation": [[0, 0, 0, 0, "Linear"], [1, 0, 0, 90, "Linear"]] }, "tail": { "scale": [[0, 2]] } },
        "m_objects": { "Flag": { "position": [[0, 0, 5, 0]], "active": [[0, true], [1.5, false]] }, "Flag/Listener.m_glow": [[0, 1]] } })"}}));

    // Half a second into a linear turn of 90 degrees in one second gives 45.
    Frames(2, 0.25);
    const int arm = model.FindPart("arm");
    EXPECT_NEAR(glm::degrees(glm::angle(model.m_pose[arm].m_rotation)), 45, 0.01f);
    EXPECT_EQ(flag.LocalPosition(), glm::vec3(0, 5, 0));
    EXPECT_EQ(listener.m_glow, 1);
    // Now at 1.5 s of 2. The last key is at 1 s, and the loop leads from it back to the first key,
    // so the arm is half way from 90 to 0. The active track switches exactly at its key.
    Frames(4, 0.25);
    EXPECT_NEAR(glm::degrees(glm::angle(model.m_pose[arm].m_rotation)), 45, 0.01f) << "on the way back to the first key";
    EXPECT_FALSE(flag.IsActive());

    // Rest has no clip, so the fade leads to the values found before the animation: after 0.25 of
    // 0.5 s the height is 4, between 5 and 3.
    animator.CrossFade("Rest", 0.5f);
    _world.Frame(0.25);
    EXPECT_EQ(flag.LocalPosition(), glm::vec3(0, 4, 0)) << "half way to where it was found";
    _world.Frame(0.25);
    EXPECT_EQ(flag.LocalPosition(), glm::vec3(0, 3, 0));
    EXPECT_EQ(listener.m_glow, 0.25f);
    // Values that can't be mixed, such as the active flag, are also restored by the end of the
    // fade.
    EXPECT_TRUE(flag.IsActive());
    EXPECT_EQ(model.m_pose[arm].m_rotation, glm::quat(1, 0, 0, 0));
}

TEST_F(AnimatorTest, LaterLayersCoverOnlyWhatTheyMove)
{
    SceneObject& head = SceneObject::Create("Head", &_object);
    SceneObject& legs = SceneObject::Create("Legs", &_object);
    // The second layer starts in a state without a clip and with weight 0, so at first it
    // contributes nothing.
    Animator& animator =
        Add(_object,
            Machine(R"({ "m_layers": [{ "m_states": [{ "m_name": "Walk" }] },
                                                               { "m_weight": 0, "m_states": [{ "m_name": "None" }, { "m_name": "Nod" }] }] })",
                    {{"Walk", R"({ "m_objects": { "Head": { "position": [[0, 1, 0, 0]] }, "Legs": { "position": [[0, 1, 0, 0]] } } })"},
                     {"Nod", R"({ "m_objects": { "Head": { "position": [[0, 3, 0, 0]] } } })"}}));
    // The state is found by name in the second layer, though no layer is given.
    animator.Play("Nod");
    _world.Frame(0.1);
    EXPECT_EQ(head.LocalPosition().x, 1);
    // With half the weight the head lies between 1 and 3, at 2. Nod has no track for the legs, so
    // they keep the value of the first layer.
    animator.SetLayerWeight(1, 0.5f);
    _world.Frame(0.1);
    EXPECT_EQ(head.LocalPosition().x, 2);
    EXPECT_EQ(legs.LocalPosition().x, 1);
    EXPECT_EQ(animator.CurrentState(0), "Walk");
    EXPECT_EQ(animator.CurrentState(1), "Nod");
}

TEST_F(AnimatorTest, EventsCallOperationsOncePerPassHoweverLongTheFrame)
{
    auto& listener = _object.AddComponent<Listener>();
    int noticed = 0;
    // The events are deliberately listed out of order: the one at 0.05 stands before the one at 0.
    Animator& animator = Add(_object, Machine(R"({ "m_layers": [{ "m_states": [{ "m_name": "Walk" }] }] })", {{"Walk", R"({
        "m_length": 0.1, "m_loop": true, "m_events": [{ "m_time": 0.05, "m_call": "Say", "m_value": "left" }, { "m_time": 0, "m_call": "Step" }] })"}}));
    animator.m_onEvent = [&](const AnimationEvent&) { ++noticed; };
    // An event at time 0 is due in the very first frame.
    _world.Frame(0.03);
    EXPECT_THAT(listener._heard, ElementsAre("step"));
    // This frame runs from 0.03 to 0.22 s, over more than two passes of 0.1 s. It meets 0.05, 0.1,
    // 0.15 and 0.2, which adds four calls in the order of time.
    _world.Frame(0.19);
    EXPECT_THAT(listener._heard, ElementsAre("step", "left", "step", "left", "step"));
    EXPECT_EQ(noticed, 5);
    // A disabled animator lets no time pass for its clip, so no event is added.
    animator.SetEnabled(false);
    Frames(5, 0.1);
    EXPECT_EQ(noticed, 5);
}

TEST_F(AnimatorTest, AnEventMayFailOrEndItsObject)
{
    // All three events are due at once. The exception of the first must not stop the second, and
    // the third must not reach an object that the second has destroyed.
    const auto machine = Machine(R"({ "m_layers": [{ "m_states": [{ "m_name": "Die" }] }] })", {{"Die", R"({ "m_events": [
        { "m_time": 0, "m_call": "Say", "m_value": "fail" }, { "m_time": 0, "m_call": "Say", "m_value": "die" }, { "m_time": 0, "m_call": "Step" }] })"}});
    // Shared so that the list of words can still be read after the object is gone.
    const auto listener = Share(_object.AddComponent<Listener>());
    Add(_object, machine);
    // A second object with the same machine shows that the end of the first doesn't keep the
    // others from being animated.
    SceneObject& other = SceneObject::Create("Other");
    const auto second = Share(other.AddComponent<Listener>());
    Add(other, machine);
    LogCapture log;
    _world.Frame(0.1);
    EXPECT_THAT(listener->_heard, ElementsAre("fail", "die"));
    EXPECT_THAT(second->_heard, ElementsAre("fail", "die"));
    EXPECT_EQ(log.Count("no voice"), 2);
    // One more frame has to run without trouble now that both objects are destroyed.
    _world.Frame(0.1);
}

TEST_F(AnimatorTest, KeepsItsStateWhileDisabledAndStartsAnewAfterBeingInactive)
{
    Animator& animator = Add(_object, Machine(R"({ "m_parameters": { "open": false },
        "m_layers": [{ "m_states": [{ "m_name": "Closed", "m_transitions": [{ "m_to": "Open", "m_when": ["open"] }] }, { "m_name": "Open" }] }] })"));
    animator.SetBool("open", true);
    _world.Frame(0.1);
    // Disabling only pauses the animator: both the state and the parameters survive.
    animator.SetEnabled(false);
    animator.SetEnabled(true);
    EXPECT_EQ(animator.CurrentState(), "Open");
    // Inactivity discards them instead. On return the machine begins in its first state, and
    // "open" has its default false again, so it doesn't move on by itself.
    _object.SetActive(false);
    EXPECT_FALSE(animator.IsInitialized());
    _object.SetActive(true);
    EXPECT_EQ(animator.CurrentState(), "Closed");
    EXPECT_FALSE(animator.GetBool("open"));
}

TEST_F(AnimatorTest, StateBehavioursAreCalledOnEnterAndExit)
{
    Animator& animator = Add(_object, Machine(R"({ "m_parameters": { "wave": "trigger" }, "m_layers": [{ "m_states": [
        { "m_name": "Busy", "m_behaviours": [{ "type": "CancelWave", "m_trigger": "wave" }] },
        { "m_name": "Idle", "m_transitions": [{ "m_to": "Wave", "m_when": ["wave"] }] }, { "m_name": "Wave" }] }] })"));
    // Busy has no transition for this trigger, so it would stay set until Idle could use it.
    animator.SetTrigger("wave");
    _world.Frame(0.1);
    // Leaving Busy calls CancelWave::Exit, which clears the trigger before Idle can react to it.
    animator.Play("Idle");
    Frames(2, 0.1);
    EXPECT_EQ(animator.CurrentState(), "Idle") << "what was set during the state is taken back";
    // Set while in Idle the trigger works as usual, so the behaviour acts only on leaving its own
    // state.
    animator.SetTrigger("wave");
    _world.Frame(0.1);
    EXPECT_EQ(animator.CurrentState(), "Wave");
}

TEST_F(AnimatorTest, ANewControllerKeepsTheParametersAndResetsTheObject)
{
    const char* text = R"({ "m_parameters": { "isMoving": false }, "m_layers": [{ "m_states": [{ "m_name": "Idle" }] }] })";
    // The path "." stands for the animator's own object, and a scale key with one number applies
    // to all three axes.
    Animator& animator = Add(_object, Machine(text, {{"Idle", R"({ "m_objects": { ".": { "scale": [[0, 2]] } } })"}}));
    animator.SetBool("isMoving", true);
    _world.Frame(0.1);
    EXPECT_EQ(_object.LocalScale(), glm::vec3(2));
    // The new machine has no clip for the scale, so the old value must be restored here, without
    // waiting for a frame.
    animator.SetController(Machine(text));
    EXPECT_TRUE(animator.GetBool("isMoving"));
    EXPECT_EQ(_object.LocalScale(), glm::vec3(1));
    // An animator without a controller must get through a frame and then counts as not
    // initialized.
    animator.SetController(nullptr);
    _world.Frame(0.1);
    EXPECT_FALSE(animator.IsInitialized());
}

TEST_F(AnimatorTest, ASoldierWhoMovesEndsWhatHeDoesOnTheSpot)
{
    auto& animator = _object.AddComponent<Animator>();
    animator.SetController(Assets::Load<AnimatorController>("Soldier"));
    // Stays on throughout, so walking has to win even while the reason to celebrate still exists.
    animator.SetBool("isCelebrating", true);
    for (const char* const state : {"Celebrate", "Look", "Shift"})
    {
        // Switched off first, or the state about to be played could be left within its first
        // frame.
        animator.SetBool("isMoving", false);
        animator.Play(state);
        _world.Frame(0.1);
        EXPECT_EQ(animator.CurrentState(), state);
        animator.SetBool("isMoving", true);
        // Three frames are allowed for the change, so the test doesn't depend on how many steps
        // the controller needs.
        for (int i = 0; i < 3; ++i)
            _world.Frame(0.1);
        EXPECT_EQ(animator.CurrentState(), "Walk") << state;
    }
}

TEST(AnimationFiles, AllAreReadWithoutAComplaintAndFitTheirModels)
{
    RegisterOnce();
    // Set up before the assets are first asked for in this test, so that complaints made while
    // reading them are caught.
    LogCapture log;
    EXPECT_FALSE(Assets::LoadAll<AnimationClip>().empty());
    for (const std::string& name : Assets::Names(typeid(AnimatorController)))
    {
        const auto controller = Assets::Load<AnimatorController>(name);
        // Only controllers that share their name with a model can be compared with its parts.
        if (!Assets::Has<Model>(name))
            continue;
        for (const AnimationTarget& target : controller->Targets())
        {
            const std::string model = target.m_path == "pony" ? "Horseman" : name; // some clips also move the ponies of riders
            // Relies on the order of the enumerators: the kinds up to PartScale are those that
            // move parts of a model. FindPart gives a negative number for a missing part.
            if (target.m_kind <= AnimationTarget::Kind::PartScale)
                EXPECT_GE(Assets::Load<Model>(model)->FindPart(target.m_path), 0) << name << ": " << target.ToText();
        }
    }
    // Each logged line becomes a failure of its own, so one run shows all complaints together.
    for (const LogCapture::Line& line : log.Lines())
        ADD_FAILURE() << line.m_text;
}
