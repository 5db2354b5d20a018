/*
 * Checks the component that plays sequences for a scene object, the relay that passes animation
 * events to sequences, and the lists of callable functions. Players are set up on an inactive
 * owner and come to life when it is activated, after which the tests trigger them and read what
 * the sequences told. Told empties its record on each reading, so each expectation covers only
 * what happened since the one before.
 */
#include "engine/animation/AnimatorController.h"
#include "sequence/SequenceFixture.h"
#include "sequence/engine/DispatchNotification.h"
#include "sequence/engine/SequencePlayer.h"

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

class SequencePlayerTest : public SequenceFixture
{
protected:
    /// An inactive SequencePlayer, so that the test can set it up first.
    SequencePlayer& MakePlayer()
    {
        // The owner is switched off before the component is added; otherwise the player would wake
        // at once, with its fields still unset.
        m_owner.SetActive(false);
        return m_owner.AddComponent<SequencePlayer>();
    }
};

TEST_F(SequencePlayerTest, PlaysOneSequenceWhenItWakesAndAnotherWhenTriggered)
{
    auto& player = MakePlayer();
    player.m_sequenceBase = Make(R"({ "OnStart": [["Tell", "base"]] })", "base");
    player.m_sequence = Make(R"({ "OnStart": [["TellValue", "word"]] })", "word");
    player.m_templateOwner = std::make_shared<SceneObject>();
    m_owner.SetActive(true);
    EXPECT_THAT(Told(), ElementsAre("base"));
    ASSERT_EQ(m_owner.Children().size(), 1U) << "the owner made from the template";
    EXPECT_EQ(player.SequenceOwner(), m_owner.Children()[0].get());

    // The value must be in the context before the trigger, since the sequence reads "word" as soon
    // as it starts.
    player.AddInContext("word", "hello");
    player.Trigger();
    player.Trigger();
    EXPECT_THAT(Told(), ElementsAre("hello")) << "once, unless it is repeatable";
    player.m_repeatable = true;
    player.Trigger();
    EXPECT_THAT(Told(), ElementsAre("hello"));
    // The two are the base sequence and the triggered one; playing the latter again hasn't added a
    // third.
    EXPECT_EQ(SequenceSystem::Agents().front()->Sequences().size(), 2U);

    DestroyNow(&m_owner);
    EXPECT_THAT(SequenceSystem::Agents(), IsEmpty());
}

TEST_F(SequencePlayerTest, HandsItsTargetsToAnyOtherSequence)
{
    auto& player = MakePlayer();
    player.m_targets = {m_owner};
    m_owner.SetActive(true);
    const auto look = Make(R"({ "OnStart": [["Act", "look"]] })", "look");
    ActionSystemTest::s_acts["look"] = [](Sequence& p_sequence)
    { ActionSystemTest::Tell(std::to_string((*p_sequence.m_context)["@targets"].Size())); };
    player.TriggerSequence(look);
    EXPECT_THAT(Told(), IsEmpty()) << "a player without a sequence of its own plays none";
    // An empty sequence is enough: the player only needs to have one of its own before it plays
    // others.
    player.m_sequence = Make("{}");
    player.TriggerSequence(look);
    // An entry set by hand takes precedence over m_targets, so the count goes from 1 to 3.
    player.AddInContext("@targets", Value::List{1, 2, 3});
    player.TriggerSequence(look);
    EXPECT_THAT(Told(), ElementsAre("1", "3"));
}

TEST_F(SequencePlayerTest, AnimationEventsReachAllSequencesBoundToTheAnimator)
{
    auto& animator = m_owner.AddComponent<Animator>();
    SceneObject& rider = SceneObject::Create("rider");
    const auto step = Make(R"({ "Step": [["Tell", "step"]] })");
    // The last argument binds a sequence to an animator. Two different owners share this one, and
    // the third sequence has none, so it must stay silent when the event comes.
    SequenceSystem::PlaySequence(step, nullptr, m_owner, m_owner, animator);
    SequenceSystem::PlaySequence(step, nullptr, rider, rider, animator);
    SequenceSystem::PlaySequence(step, nullptr, SceneObject::Create("other"), rider, nullptr);
    // The test adds no relay itself; playing a sequence bound to the animator has put it on the
    // animator's object.
    auto* const relay = m_owner.GetComponent<DispatchNotification>();
    ASSERT_TRUE(relay);
    relay->EventAnimation("Step");
    EXPECT_THAT(Told(), ElementsAre("step", "step"));
}

TEST_F(SequencePlayerTest, TheFunctionListsHaveEachFunctionOnce)
{
    SequenceSystemSetting& setting = *SequenceSystemSetting::Instance();
    const auto& calls = setting.GetMethodList(ActionMethodType::GenericMethod);
    EXPECT_TRUE(std::ranges::is_sorted(calls));
    EXPECT_THAT(calls, testing::Contains("ActionSystemCustomMethod/Delay"));
    // The addresses are compared, so both kinds must return the very same list and not an equal
    // copy.
    EXPECT_EQ(&setting.GetMethodList(ActionMethodType::TriggerFilterMethod), &calls);

    // A setting of its own keeps the doubled class out of the shared instance, which other tests
    // use. The unknown class name must not keep Init from handling the rest.
    SequenceSystemSetting twice;
    twice.m_classListCondition = {"ActionSystemTest", "NoSuchClass"};
    twice.m_classListGeneric = {"ActionSystemTest"};
    twice.Init();
    EXPECT_EQ(m_log.Count("Double definition of Tell"), 2) << "Tell and TellValue";
    EXPECT_EQ(twice.EffectMethodToClass().at("Tell"), "ActionSystemTest");
}
} // namespace
