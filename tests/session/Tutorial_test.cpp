/*
 * Checks the tutorial with the game's own content: what a step gives the player, how lessons are
 * completed, how messages take turns and what stays locked. Several tests set a step with
 * SetTutoState and then compare units, stocks, plans, camps or locks, without calling the tutorial
 * itself. The message tests read the texts from the root objects of the scene and let frames run
 * until a message has gone. Lessons go to the server, so that test also looks at the request that
 * was sent.
 */
#include "app/AllTypes.h"
#include "session/Tutorial.h"

#include "army/Roster.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "core/scene/CoroutineContainer.h"
#include "engine/content/Assets.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/text/Text.h"
#include "events/TutorialEvents.h"
#include "sequence/tutorial/TutorialEnable.h"
#include "sequence/tutorial/TutorialLock.h"
#include "session/SessionFixture.h"
#include "world/CampaignStage.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::EndsWith;

/// A new player with the game's own content.
class TutorialTest : public SessionFixture
{
protected:
    TutorialTest()
    {
        RegisterAllTypes();
        // The loaded data take the place of the few units and maps that SessionFixture has set up.
        m_world.FindComponent<GlobalDataManager>()->m_globalData = Assets::Load<GlobalData>("GlobalData");
    }

    // Takes the short name, so "dwarf" finds "unit.dwarf.name". An unknown name gives null, which
    // the helpers below pass on unchecked.
    static std::shared_ptr<UnitData> Unit(const std::string& p_name)
    {
        for (const auto& unit : Session::AllUnits())
            if (unit->m_nameKey == "unit." + p_name + ".name")
                return unit;
        return nullptr;
    }
    // Comparing the count with 1 also fails if a unit is in the list twice, as could happen when a
    // step is set repeatedly.
    static bool IsUnlocked(const std::string& p_name) { return std::ranges::count(Player().m_unlockedUnits, Unit(p_name)) == 1; }
    static int Stock(const std::string& p_name) { return Roster::GetStock(Unit(p_name))->Number(); }
    // Writes name and level of each camp, with a space after the last one too, so "peasant2
    // archer1 " is two camps. The expected texts need that final space.
    static std::string Camps()
    {
        std::string camps;
        for (const std::shared_ptr<Camp>& camp : Player().m_camps)
            camps += camp->Data()->m_unit->ShortName() + std::to_string(camp->EvolutionCurrent()->m_upgrade.m_level) + " ";
        return camps;
    }
    static std::string Outposts()
    {
        std::string outposts;
        // The owner is asked first, so an outpost of the player is "mine" even if it still has
        // opponent data.
        for (const std::shared_ptr<Outpost>& outpost : StagesContainer::Outposts())
            outposts += outpost->Owner() == OutpostOwner::Me ? "mine " : outpost->PVEData() ? "defended " : "open ";
        return outposts;
    }

    /// The texts of all messages on the screen.
    std::vector<std::string> Messages() const
    {
        std::vector<std::string> texts;
        // A destroyed message can still be among the roots, so it has to be skipped. The texts
        // come in the order of the roots.
        for (const auto& root : m_world.Roots())
            if (!root->IsDestroyed() && (root->Name() == "UIHelpInfo" || root->Name() == "HelpInfo"))
                texts.push_back(root->GetComponentInChildren<Text>()->m_text);
        return texts;
    }
};

TEST_F(TutorialTest, EachStepGivesWhatItNeeds)
{
    struct Row
    {
        int m_state;
        const char* m_unlocked; ///< s: sculptor, a: archer
        int m_campaign, m_sculptors;
        const char* m_outposts;
        bool m_plan;
        const char* m_camps;
    };
    // Not in the order of the tutorial, so that earlier steps must remove what later ones have given.
    const Row rows[] = {
        {11, "sa", 2, 1, "mine open ", true, "peasant2 archer1 "},
        {0, "", 0, 0, "defended ", true, "peasant1 "},
        {2, "", 1, 1, "defended ", true, "peasant1 "},
        {4, "s", 1, 1, "mine open ", true, "peasant1 "},
        {8, "s", 1, 1, "mine open ", true, "peasant2 "},
        {10, "sa", 2, 1, "mine open ", true, "peasant2 "},
    };
    for (const Row& row : rows)
    {
        SCOPED_TRACE(row.m_state);
        // Going from 11 to 0, for example, has to lock sculptor and archer again, take the
        // campaign from 2 back to 0, lower the peasant camp to level 1 and remove the archer camp.
        Player().SetTutoState(static_cast<TutorialState>(row.m_state));
        EXPECT_TRUE(IsUnlocked("peasant") && IsUnlocked("dwarf"));
        EXPECT_EQ(std::string(IsUnlocked("sculptor") ? "s" : "") + (IsUnlocked("archer") ? "a" : ""), row.m_unlocked);
        EXPECT_EQ(Player().NbTurtleUnlocked(), 2);
        EXPECT_EQ(Player().MasterLockLevel(), 2) << "the hero tent, as the account begins";
        EXPECT_EQ(Session::CampaignCurrent()->m_ordering, row.m_campaign);
        EXPECT_EQ(Stock("dwarf"), 1);
        EXPECT_EQ(Stock("sculptor"), row.m_sculptors);
        EXPECT_EQ(Outposts(), row.m_outposts);
        EXPECT_EQ(User::GetPlan(Tutorial::kMap, -1) != nullptr, row.m_plan);
        EXPECT_EQ(Camps(), row.m_camps);
        EXPECT_EQ(Player().m_plans.size(), 1u) << "one plan, however often the state changes";
    }
    EXPECT_EQ(m_log.Count("outpost"), 0);
}

TEST_F(TutorialTest, TheFirstStepsLackSculptorAndPlan)
{
    Player().SetTutoState(TutorialState::Step03_Worldmap);
    EXPECT_FALSE(IsUnlocked("sculptor"));
    EXPECT_EQ(User::GetPlan(Tutorial::kMap, -1), nullptr);
    // The sculptor is still locked at this step, but its evolutions can be listed all the same.
    const auto lines = UnitEvolutionsContainer::GetUnitEvolutions(Unit("sculptor"), SortType::Leadership, true);
    EXPECT_FALSE(lines.empty());
    const auto training = std::ranges::find_if(Unit("sculptor")->m_evolutions, [](const auto& p_each)
                                               { return p_each->m_category == "leadership_peasant" && p_each->m_upgrade.m_level == 3; });
    // Guards the two lines below, which would otherwise read past the end of the list.
    ASSERT_NE(training, Unit("sculptor")->m_evolutions.end());
    EXPECT_EQ((*training)->m_upgrade.m_duration, 4);
    EXPECT_EQ((*training)->m_upgrade.m_price.m_values.at(0).m_value, 10);
}

TEST_F(TutorialTest, FillsOnlyAnEmptyBankAndNothingOnceItIsDone)
{
    // A balance of 1 is not empty and must stay as it is, while the other currency is filled to 20
    // by the same step.
    Player().Bank().Set(CurrencyType::Freemium1, 1, false);
    Player().SetTutoState(TutorialState::Step01_EditSquad);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 1);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), 20);

    // The bank is empty now, but Done fills nothing. Going back to the first step does, and brings
    // the balance to 700.
    Player().Bank().Set(CurrencyType::Freemium1, 0, false);
    Player().SetTutoState(TutorialState::Done);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 0);
    Player().SetTutoState(TutorialState::Step01_EditSquad);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 700);
}

TEST_F(TutorialTest, ALessonIsCompletedOnce)
{
    const auto updates = Counter<TutorialStateUpdateEvent>::Make();
    // The server refuses on purpose, to show that the lesson counts as completed whatever the
    // answer is.
    m_server.SetAnswer(R"([{"error": "no", "code": 1}])");
    Tutorial::CompleteTutorial("forge", Note("forge"), Value::Of({{"data", "unit.dwarf.name"}}));
    // The lesson is completed already, so this call may neither publish an event nor send a
    // request. Hence one event, one note and one call to the server below.
    Tutorial::CompleteTutorial("forge", Note("forge"));
    EXPECT_EQ(updates->Take(), 1);
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    EXPECT_THAT(m_notes, ElementsAre(testing::StartsWith("forge-")));
    ASSERT_EQ(m_server.Calls().size(), 1u);
    EXPECT_THAT(m_server.Calls()[0].body, testing::HasSubstr(R"("data":"unit.dwarf.name","step":"forge")"));
    EXPECT_TRUE(Tutorial::TutorialCompleted("forge")) << "kept in spite of the failure";
    // Names of lessons are compared with their case.
    EXPECT_FALSE(Tutorial::TutorialCompleted("Forge"));
}

TEST_F(TutorialTest, MessagesWaitForEachOther)
{
    SceneObject& host = SceneObject::Create("Host");
    // The routine that shows waiting messages one after the other runs on this component.
    host.AddComponent<CoroutineContainer>();
    // The second "two" is dropped, since the same text is waiting already. This shows further
    // down, where "three" and not another "two" comes next.
    for (const char* const text : {"one", "two", "two"})
        Tutorial::DisplayInfo(text, false, {}, true, false);
    EXPECT_THAT(Messages(), ElementsAre("one"));
    // An error does not queue, but appears beside the message that is being shown.
    Tutorial::DisplayError("now", false);
    EXPECT_THAT(Messages(), ElementsAre("one", "now"));
    // After 3.2 s both messages have gone and the waiting one has taken its turn.
    for (int i = 0; i < 16; ++i)
        m_world.Frame(0.2);
    EXPECT_THAT(Messages(), ElementsAre("two"));

    // Waiting messages outlive the object whose routine shows them.
    Tutorial::DisplayInfo("three", false, {}, true, false);
    // Without a host there is no routine to wait for, so "alone" appears at once, while "three"
    // stays in the queue.
    DestroyNow(&host);
    Tutorial::DisplayInfo("alone", false, {}, true, false);
    EXPECT_THAT(Messages(), ElementsAre("two", "alone"));
    SceneObject::Create("Host").AddComponent<CoroutineContainer>();
    // This call finds the new host and sets the queue going again. The older "three" comes first
    // and "four" waits behind it.
    Tutorial::DisplayInfo("four", false, {}, true, false);
    EXPECT_THAT(Messages(), ElementsAre("two", "alone", "three"));
    // Eight seconds are enough for all messages, including the waiting "four", to be shown and to
    // disappear.
    for (int i = 0; i < 40; ++i)
        m_world.Frame(0.2);
    EXPECT_THAT(Messages(), ElementsAre());
}

TEST_F(TutorialTest, TheStandingMessageIsOne)
{
    const auto closed = Counter<HelpInfoClosedEvent>::Make();
    Tutorial::DisplayInfo("common.ok", true, Color(0, 1, 0), false, false);
    // With the fourth argument false a message does not queue; it replaces the one that stands
    // there.
    Tutorial::DisplayInfo("second", false, {}, false, false);
    EXPECT_THAT(Messages(), ElementsAre("second"));
    DestroyNow(m_world.Find("HelpInfo"));
    // The count covers both the replacement and the destruction above, and only one event may come
    // of the two.
    EXPECT_EQ(closed->Take(), 1);
}

TEST_F(TutorialTest, LocksFollowTheTutorial)
{
    Player().SetTutoState(TutorialState::Step01_EditSquad);
    SceneObject& hidden = SceneObject::Create("Hidden");
    // This lock has no collider, so it switches off its whole object. The one below has a collider
    // and switches off only that, so its object stays visible.
    auto& lock = hidden.AddComponent<TutorialLock>();
    lock.m_lockBefore = TutorialState::Step07_BackToCamp;
    lock.m_unlockException = {TutorialState::Step04_ActiveCapture};
    SceneObject& touched = SceneObject::Create("Touched");
    auto& touchLock = touched.AddComponent<TutorialLock>();
    touchLock.m_lockBefore = TutorialState::Step07_BackToCamp;
    touchLock.m_collider = touched.AddComponent<BoxCollider>();
    auto& only = SceneObject::Create("Only").AddComponent<TutorialEnable>();
    only.m_unlockIf = TutorialState::Step03_Worldmap;
    // Lets the new components take up the current step before they are checked.
    m_world.Frame(0);
    EXPECT_FALSE(hidden.IsActive());
    EXPECT_TRUE(touched.IsActive() && !touchLock.m_collider->IsEnabled());
    EXPECT_FALSE(only.Owner().IsActive());

    // No frame follows here: the locks have to react to the change of step itself.
    Player().SetTutoState(TutorialState::Step07_BackToCamp);
    EXPECT_TRUE(hidden.IsActive() && touchLock.m_collider->IsEnabled());
    // Step 4 lies before step 7, so the lock with the collider closes again. The other one names
    // this step as an exception and stays open.
    Player().SetTutoState(TutorialState::Step04_ActiveCapture);
    EXPECT_TRUE(hidden.IsActive()) << "an exception leaves it as it is";
    EXPECT_FALSE(touchLock.m_collider->IsEnabled());
}
} // namespace
