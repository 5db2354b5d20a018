/*
 * Checks the script functions that copy, place and destroy scene objects, start further sequences,
 * send commands and notifications, count screens and choose battles. Run plays steps for m_owner
 * and hands back the context they wrote to, so results are read from its entries, from the world
 * or from Told. Several tests differ mainly in whose context a sequence runs in: that of its
 * caller, that of the agent, or a new one. Session, unit list and world map flag are static, so
 * tests that change them put them back at the end.
 */
#include "battle/flow/CommandSystem.h"
#include "battle/unit/Unit.h"
#include "engine/content/Assets.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/platform/WebAnalytics.h"
#include "engine/ui/RectTransform.h"
#include "sequence/SequenceFixture.h"
#include "sequence/library/SequenceMethods.h"
#include "sequence/library/scene/SceneObjectMethods.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/IBattle.h"
#include "world/PVEStageData.h"
#include "world/map/OpenWorldmap.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

class SceneObjectMethodsTest : public SequenceFixture
{
protected:
    /// Plays the steps, and returns their context.
    std::shared_ptr<Dictionary> Run(std::string_view p_steps, std::shared_ptr<Dictionary> p_context)
    {
        // The steps write into the very context that was passed in, so a caller's own pointer sees
        // the same results as the returned one.
        Play(Make(fmt::format(R"({{ "OnStart": [{}] }})", p_steps)), m_owner, p_context);
        return p_context;
    }
    SceneObject& At(const char* p_name, const glm::vec3& p_place)
    {
        SceneObject& object = SceneObject::Create(p_name);
        object.SetPosition(p_place);
        return object;
    }
};

TEST_F(SceneObjectMethodsTest, CopiesStandWhereTheContextSays)
{
    SceneObject& original = At("original", {1, 1, 1});
    original.SetLocalEuler({0, 90, 0});
    SceneObject& parent = At("parent", {10, 0, 0});
    // The first step saves the parent's rotation and scale under turn and size, which the third
    // step then relies on. The last three steps are given entries of the wrong kind and must store
    // nothing.
    const auto context = Run(R"(["GetObjectTransformInfo", "parent", "", "turn", "size"],
        ["InstantiateTemplateVariable", "original", "place", "", "", "free"],
        ["InstantiateTemplateVariable", "original", "place", "turn", "", "turned"],
        ["InstantiateTemplateVariable", "original", "place", "", "parent", "child"],
        ["InstantiateTemplateVariable", "place", "place", "", "", "none"],
        ["InstantiateTemplateVariable", "original", "parent", "", "", "none"],
        ["GetObjectTransformInfo", "place", "x", "", ""])",
                             Context({{"original", Share(original)}, {"parent", Share(parent)}, {"place", glm::vec3(0, 0, 3)}}));
    const auto made = [&](const char* p_key) { return (*context)[p_key].As<SceneObject>(); };
    EXPECT_EQ(made("free")->Position(), glm::vec3(0, 0, 3));
    EXPECT_NEAR(made("free")->LocalEuler().y, 90, 0.01f) << "the original's own rotation";
    // The original is turned by 90 degrees and the parent by 0, so a 0 here proves that the
    // rotation came from turn.
    EXPECT_NEAR(made("turned")->LocalEuler().y, 0, 0.01f);
    // Under a parent the place counts from there: (10, 0, 0) plus (0, 0, 3).
    EXPECT_EQ(made("child")->Position(), glm::vec3(10, 0, 3));
    EXPECT_NEAR(made("child")->LocalEuler().y, 0, 0.01f);
    EXPECT_FALSE(context->Has("none"));
    EXPECT_FALSE(context->Has("x"));
    EXPECT_EQ((*context)["size"], Value(glm::vec3(1)));
    EXPECT_EQ(m_log.Count("InstantiateTemplateVariable needs a position under \"parent\""), 1);
    EXPECT_EQ(m_log.Count("\"place\" is no scene object"), 1);
}

TEST_F(SceneObjectMethodsTest, AWidgetAppearsAtAPointOfTheScreenAndSharesTheContext)
{
    SceneObject& widget = SceneObject::Create("widget");
    // The function places the copy by its anchored position, which the check below reads from this
    // component.
    widget.AddComponent<RectTransform>();
    const auto context = Run(R"(["Tell", "x"])", Context({{"point", glm::vec2(30, 40)}, {"name", "Ada"}}));
    // The script was played only to obtain a running sequence with this context, for the direct
    // calls below.
    Sequence& sequence = *SequenceSystem::Agent(m_owner)->Sequences().front();
    // Told also empties what it returns, so the x of the first script does not show up in later
    // checks.
    Told();
    const auto greet = Make(R"({ "OnStart": [["TellValue", "name"], ["SetNumberVariable", "greeted", 1, "Set", false]] })", "greet");
    // Without an entry for the point nothing is made and greet does not play.
    SceneObjectMethods::InstantiateUI(sequence, Share(widget), "nowhere", greet);
    EXPECT_THAT(Told(), IsEmpty());
    SceneObjectMethods::InstantiateUI(sequence, Share(widget), "point", greet);
    EXPECT_THAT(Told(), ElementsAre("Ada"));
    // greet wrote this entry, so the widget's sequence ran in the caller's context and not in a
    // copy.
    EXPECT_TRUE(context->Has("greeted"));
    // The newest root object is the widget's copy, as it was created last.
    EXPECT_EQ(m_world.Roots().back()->GetComponent<RectTransform>()->AnchoredPosition(), glm::vec2(30, 40));
}

TEST_F(SceneObjectMethodsTest, ThingsOfTheContextAreDestroyedAfterTheirDelay)
{
    const auto link = [](const char* p_name) { return Value(Share(SceneObject::Create(p_name))); };
    // The 3 between the two objects must be skipped without stopping the destruction of b after
    // it.
    const auto context = Context({{"one", link("one")}, {"list", Value::List{link("a"), 3, link("b")}}});
    // Binding gives the owner an agent before any script has played, so that the agent's context
    // can be filled on the next line.
    SequenceSystem::Bind(m_owner, m_owner, nullptr);
    SequenceSystem::Agent(m_owner)->m_context->Set("fx", Value::List{link("fx")});
    SceneObject::Create("named");
    // A group function applied to the single object one only reports the mistake, and an unknown
    // name is passed over. The fx step reads the agent's context, not the script's.
    Run(R"(["DestroyContextSceneObject", "list", 0], ["DestroyGroupSceneObject", "one", 0], ["DestroySceneObject", "named", 0],
           ["DestroySceneObject", "nobody", 0], ["DestroyGroupSceneObjectFromAgentContext", "fx", 0.5])",
        context);
    m_world.Frame(0.1);
    EXPECT_FALSE(m_world.Find("a") || m_world.Find("b") || m_world.Find("named"));
    EXPECT_TRUE(m_world.Find("one") && m_world.Find("fx"));
    EXPECT_EQ(m_log.Count("DestroyGroupSceneObject needs a list under \"one\""), 1);
    // Three frames of 0.2 bring the time to 0.7 seconds, past the delay of 0.5.
    for (int i = 0; i < 3; ++i)
        m_world.Frame(0.2);
    EXPECT_FALSE(m_world.Find("fx"));
    // This has to come last, since it destroys the object that m_owner refers to.
    Run(R"(["DestroyAgent", 0])", context);
    m_world.Frame(0.1);
    EXPECT_FALSE(m_world.Find("owner"));
}

TEST_F(SceneObjectMethodsTest, SequencesPlayOthersOnTheirTargets)
{
    const auto greet = Make(R"({ "OnStart": [["TellValue", "name"], ["TellValue", "@sourcePos"]] })", "greet");
    SceneObject& friendly = At("friend", {});
    m_owner.SetPosition({1, 0, 2});
    // The text under @sourcePos is a marker: if the script gets it back, its context was used as
    // it stands. The 3 among the targets is no object and must get no sequence.
    const auto context =
        Context({{"greet", greet}, {"name", "Ada"}, {"@targets", Value::List{Share(friendly), 3}}, {"@sourcePos", "nowhere"}});
    Run(R"(["PlaySequenceSelf", null, "greet"])", context);
    EXPECT_THAT(Told(), ElementsAre("Ada", "nowhere")) << "in the same context";

    // In content a step names its sequence; here it is given directly.
    Sequence& sequence = *SequenceSystem::Agent(m_owner)->Sequences().front();
    SequenceMethods::PlaySequence(sequence, greet, "", *std::make_shared<Quorvel::NotificationParameter>());
    // The target runs in a new context, so name is empty there, while @sourcePos is now the place
    // of the calling owner. Two lines in all mean that one target was played.
    EXPECT_THAT(Told(), ElementsAre("", Value(glm::vec3(1, 0, 2)).ToText()));
    const auto owned = SequenceSystem::Agent(friendly)->Sequences().front()->m_context;
    EXPECT_EQ((*owned)["@source"].As<SceneObject>().get(), &m_owner);

    Dictionary& shared = *SequenceSystem::Agent(m_owner)->m_context;
    shared.Set("name", "Bo");
    shared.Set("friends", Value::List{Share(friendly)});
    // With true the targets use the agent's context itself: they find Bo in it, and the source
    // entries are written into it.
    SequenceMethods::PlaySequenceOnGroupFromAgentContext(sequence, greet, "friends", true);
    EXPECT_EQ(Told().front(), "Bo");
    EXPECT_TRUE(shared.Has("@source") && shared.Has("@sourcePos"));
    SequenceMethods::PlaySequenceOnGroupFromAgentContext(sequence, greet, "nobody", true);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(SceneObjectMethodsTest, ACommandOfTheBattlePlaysAtTheNextStepButNotWhileAReplayIsWatched)
{
    SceneObject::Create("Commands").AddComponent<CommandSystem>();
    const auto unit = std::make_shared<Unit>();
    unit->m_id = 7;
    // The list is static, so it is filled by hand here and cleared at the end of the test.
    Unit::m_allUnits = {unit};
    const auto greet = Make(R"({ "OnStart": [["TellValue", "name"], ["SetNumberVariable", "plays", 1, "Add", false]] })", "greet");
    const auto context = Context({{"name", "Ada"}});
    SequenceSystem::PlaySequence(Make(R"({ "Never": [["Tell", "x"]] })"), context, unit, m_owner, nullptr);
    Sequence& sequence = *SequenceSystem::Agent(unit)->Sequences().front();
    for (const UserState state : {UserState::PlayingActive, UserState::WatchingReplay})
    {
        Session::SetState(state);
        context->Set("name", "Ada");
        SequenceMethods::PlayCommandSequence(sequence, greet);
        // The name is changed after the command was given. That Ada is still told shows that the
        // command keeps the values of the moment it was given.
        context->Set("name", "Bo");
        EXPECT_THAT(Told(), IsEmpty());
        // The command waits for this frame; before it nothing may be told, and during a replay
        // nothing is told after it either.
        m_world.Frame(0.05);
        EXPECT_EQ(Told(), state == UserState::PlayingActive ? std::vector<std::string>{"Ada"} : std::vector<std::string>());
    }
    EXPECT_FALSE(context->Has("plays")) << "each play has a context of its own";
    Unit::m_allUnits.clear();
    Session::SetState(UserState::EditingActive);
}

TEST_F(SceneObjectMethodsTest, OwnersAreCalledByName)
{
    auto& player = m_owner.AddComponent<Animator>();
    // Restart can be called without arguments, Sing does not exist and SetTrigger needs arguments.
    // Only the last is reported, which the total count of 1 confirms.
    const auto call = Make(R"({ "OnStart": [["SendMethodNotification", "Restart"], ["SendMethodNotification", "Sing"],
                                            ["SendMethodNotification", "SetTrigger"]] })");
    SequenceSystem::PlaySequence(call, nullptr, player, m_owner, nullptr);
    EXPECT_EQ(m_log.Count("SendMethodNotification SetTrigger takes arguments"), 1);
    EXPECT_EQ(m_log.Count("SendMethodNotification"), 1);
}

TEST_F(SceneObjectMethodsTest, ScreensAndEventsAreCounted)
{
    WebAnalytics::Start(m_owner, "1.0");
    // Entries from before the script are dropped, because the whole journal is compared below.
    ServiceCalls::Journal().clear();
    Run(R"(["AnalyticsEvent", "Tutorial", "Start"], ["AnalyticsScreen", "01 Start", "tutorial_01"], ["AnalyticsScreen", "", ""])",
        Context({}));
    // One screen step makes two entries, one for each of its names, and the step without names
    // makes none.
    EXPECT_THAT(ServiceCalls::Journal(), ElementsAre("event Tutorial Start", "screen 01 Start",
                                                     testing::StartsWith("VaskoSDK [Android] fireEvent: tutorial_01 contents: {")));
}

TEST_F(SceneObjectMethodsTest, AScriptChoosesTheBattle)
{
    // The session outlives a single test, so it is emptied before the first choice and again at
    // the end.
    Session::ForgetAll();
    SceneObject::Create("Settings").AddComponent<GlobalDataManager>().m_globalData = Assets::Load<GlobalData>("GlobalData");
    // Any scene that the steps ask for comes back empty, so changing the scene needs no content.
    m_world.SetSceneSource([](const std::string&) { return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(); });
    Run(R"(["LoadPVE", "stages/conquest.skulls", "ConquestPVE"])", Context({}));
    ASSERT_TRUE(Session::BattleCurrent());
    EXPECT_EQ(Session::BattleCurrent()->GetBattleType(), BattleType::ConquestPVE);
    EXPECT_TRUE(Session::OpponentArmyCurrent());
    Run(R"(["LoadPVE", "stages/conquest.skulls", "Campaign"])", Context({}));
    // The conquest battle from before must not linger when a choice fails: the current battle
    // becomes null.
    EXPECT_EQ(Session::BattleCurrent(), nullptr) << "no stage of the campaign is chosen";
    Run(R"(["LoadPVE", "stages/raid.poachers", "RaidPVE"])", Context({}));
    EXPECT_EQ(Session::BattleCurrent()->GetBattleType(), BattleType::RaidPVE);
    Run(R"(["LoadUserCamp", true])", Context({}));
    EXPECT_TRUE(OpenWorldmap::ShouldDisplayWorldMap());
    OpenWorldmap::SetShouldDisplayWorldMap(false);
    Session::ForgetAll();
}
} // namespace
