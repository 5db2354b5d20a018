// What lessons may do to the player's armies, orders and progress, and what a forged recording may not.
#include "sequence/LibraryFixture.h"

#include "engine/ui/text/Text.h"
#include "plan/replay/Replay.h"
#include "sequence/tutorial/DialogDisplay.h"
#include "session/User.h"
#include "world/CampaignStage.h"
#include "world/Map.h"

namespace
{
class LessonsTest : public LibraryFixture
{
protected:
    // A known state to start from, so that a step which changes it can be noticed.
    LessonsTest() { User().SetTutoState(TutorialState::Step07_BackToCamp); }

    // The leading :: is needed because this method hides the class of the same name. In
    // User::GetPlan the class is still found, since functions are ignored in front of ::.
    static ::User& User() { return *Session::UserCurrent(); }
    /// Each squad as its index, hero and number of troops.
    static std::string Squads(const Army& p_army)
    {
        // A squad at index 1 with a sculptor and four troops gives "1sculptor4 ", so one
        // comparison covers place, hero and size.
        std::string squads;
        for (const auto& squad : p_army.m_squads)
            squads += std::to_string(squad->m_index) + squad->m_hero->ShortName() + std::to_string(squad->m_units.size()) + " ";
        return squads;
    }
    std::string AttackArmy() const { return Squads(*User().ActiveArmy()); }
};

TEST_F(LessonsTest, ALessonGivesTheSquadItNeeds)
{
    EXPECT_TRUE(Call(R"(["SetActiveSquad", 1, "units/Dwarf", "units/Peasant"])", m_owner));
    EXPECT_TRUE(Call(R"(["SetActiveSquad", 1, "units/Sculptor", "units/Peasant"])", m_owner));
    // The pattern must match the whole text, so the dwarf's squad can't still be there beside the
    // new one.
    EXPECT_THAT(AttackArmy(), testing::MatchesRegex("1sculptor[1-9] ")) << "full, and in place of the other";
    // Both the hero and the troops are required. The check after the loop shows that the squad
    // isn't emptied before the step finds one of them missing.
    for (const char* const call : {R"(["SetActiveSquad", 1, "units/Dwarf", null])", R"(["SetActiveSquad", 1, null, "units/Peasant"])"})
        EXPECT_FALSE(Call(call, m_owner)) << call;
    EXPECT_THAT(AttackArmy(), testing::MatchesRegex("1sculptor[1-9] ")) << "a failed step changes nothing";
    EXPECT_TRUE(Call(R"(["ClearActiveSquad"])", m_owner));
    EXPECT_EQ(AttackArmy(), "");
}

TEST_F(LessonsTest, AWatchedRecordingChangesNothingOfThePlayer)
{
    Call(R"(["SetActiveSquad", 0, "units/Dwarf", "units/Peasant"])", m_owner);
    // Army, plan and crystals are noted before the state changes and compared after all the steps
    // have been called.
    const std::string army = AttackArmy();
    const std::string plan = Squads(*User::GetPlan("MapMeadow", -1));
    const int crystals = User().Bank().Get(CurrencyType::Premium);
    Session::SetState(UserState::WatchingReplay);
    // While a recording is watched, each of these steps reports success and does nothing. A
    // failure would be wrong here, because the sequence in the recording has to play on as it did
    // for its owner.
    for (const char* const call :
         {R"(["SetTutorialState", "Step01_EditSquad"])", R"(["CompleteTutorial", "forge"])", R"(["ClearActiveSquad"])",
          R"(["SetActiveSquad", 0, "units/Sculptor", "units/Peasant"])", R"(["ClearPassiveMap", "Map/MapFord"])",
          R"(["AddFakeReplay", "stages/raid.ambush"])", R"(["AddFakePremiumForHeroBuy"])"})
        EXPECT_TRUE(Call(call, m_owner)) << call;
    EXPECT_EQ(User().TutoState(), TutorialState::Step07_BackToCamp);
    EXPECT_TRUE(User().m_tutorialCompleted.empty());
    EXPECT_EQ(AttackArmy(), army);
    EXPECT_EQ(Squads(*User::GetPlan("MapMeadow", -1)), plan);
    EXPECT_TRUE(Session::Replays().empty());
    EXPECT_EQ(User().Bank().Get(CurrencyType::Premium), crystals);

    // The counterpart: once the player edits again, the same step takes effect. It names MapFord,
    // yet the plan for MapMeadow is empty afterwards.
    Session::SetState(UserState::EditingActive);
    EXPECT_TRUE(Call(R"(["ClearPassiveMap", "Map/MapFord"])", m_owner));
    EXPECT_EQ(Squads(*User::GetPlan("MapMeadow", -1)), "") << "of every map";
}

TEST_F(LessonsTest, TheStagedRaidIsInTheLogOnce)
{
    // The second call works as well but must not add another entry.
    for (int i = 0; i < 2; ++i)
        EXPECT_TRUE(Call(R"(["AddFakeReplay", "stages/raid.ambush"])", m_owner));
    // Asserted rather than expected, because the next line takes the first element.
    ASSERT_EQ(Session::Replays().size(), 1u);
    const Replay& replay = *Session::Replays()[0];
    EXPECT_TRUE(User().m_replayNew && replay.m_userPassiveWin && replay.m_fakeReplay);
    EXPECT_EQ(replay.m_map->m_nameKey, "MapMeadow");
}

TEST_F(LessonsTest, OrdersAreLockedSquadBySquad)
{
    const auto first = AddGroup(TeamPlayer::Passive);
    const auto second = AddGroup(TeamPlayer::Passive);
    // Asks both squads anew at each call, the one at index 0 first.
    const auto allowed = [&] { return std::pair(first->m_squad->CanEditOrder(), second->m_squad->CanEditOrder()); };
    // The step sets the named squad to the flag and the others to its opposite: true for 1 locks
    // squad 0, and false for 1 frees it again. EnableOrderControl treats all alike.
    Call(R"(["EnableSpecificOrderControl", true, 1])", m_owner);
    EXPECT_EQ(allowed(), std::pair(false, true));
    Call(R"(["EnableSpecificOrderControl", false, 1])", m_owner);
    EXPECT_EQ(allowed(), std::pair(true, false));
    Call(R"(["EnableOrderControl", false])", m_owner);
    EXPECT_EQ(allowed(), std::pair(false, false));
}

TEST_F(LessonsTest, TheTextsDecideWhoSpeaksAtABoss)
{
    // Shows one campaign line and returns its bubble, or null if none appeared. The step must
    // succeed either way. The old bubble is destroyed first, so a result can't stem from an
    // earlier call, and a returned pointer is valid only until the next call.
    const auto speak = [&](int p_campaign, const char* p_call)
    {
        DestroyNow(m_world.Find("Dialog"));
        EXPECT_TRUE(Call(p_call, m_owner, Context({{"campaign", p_campaign}, {"i", 1}})));
        m_world.Frame(0.1);
        const SceneObject* const bubble = m_world.Find("Dialog");
        return bubble ? bubble->GetComponent<DialogDisplay>() : nullptr;
    };
    EXPECT_EQ(speak(3, R"(["ShowCampaignDialog", false, "i", ""])"), nullptr) << "no battle";
    // From here on there is a battle, so the next two calls get no bubble for other reasons:
    // campaign 99 has no text, and "other" isn't in the context.
    Session::SetBattleCurrent(CampaignStage::CampaignStageForIndex(6));
    EXPECT_EQ(speak(99, R"(["ShowCampaignDialog", false, "i", ""])"), nullptr) << "no text";
    EXPECT_EQ(speak(3, R"(["ShowCampaignDialog", false, "other", ""])"), nullptr) << "no index";
    const DialogDisplay* const bubble = speak(3, R"(["ShowCampaignDialog", false, "i", ""])");
    ASSERT_NE(bubble, nullptr);
    // Exactly one of the two sides may be visible; which one is left to the texts.
    EXPECT_TRUE(bubble->m_animatorLeft->GetBool("IsVisible") != bubble->m_animatorRight->GetBool("IsVisible"));
    for (const int boss : {3, 4, 5, 6})
    {
        // Each boss must show a name of its own, and one that begins with "dialog." is refused as
        // a key that found no text.
        const Text& name = *speak(boss, R"(["ShowCampaignDialog", false, "i", ""])")->m_enemyName;
        EXPECT_TRUE(name.Owner().IsActive() && !name.m_text.starts_with("dialog.")) << boss << " is " << name.m_text;
    }
    // Called directly and not through speak, so the boss's bubble is still there and its name has
    // to be hidden again.
    Call(R"(["ShowDialog", "Right", "units/Dwarf", "common.ok", "", 0])", m_owner);
    EXPECT_FALSE(DialogDisplay::Current()->m_enemyName->Owner().IsActive()) << "the next one to speak is not the boss";
}

TEST_F(LessonsTest, StepsWithoutTheirTargetFailOrDoNothing)
{
    struct Step
    {
        const char* m_call;
        bool m_works;
    };
    // Only the focus on a missing objective and a dialog whose speaker isn't in the context fail.
    // The others accept that their target is missing and let the sequence go on.
    for (const auto& [call, works] : std::initializer_list<Step>{{R"(["FocusOnObjective", 3, true])", false},
                                                                 {R"(["GlowObjective", 3, true])", true},
                                                                 {R"(["ShowDialogContext", "Left", "who", "common.ok", "", 0])", false},
                                                                 {R"(["ShowDialogSquad", "Left", "common.ok", "", 0])", true},
                                                                 {R"(["SetSquadOrderDestination", "Road", 0, "Passive"])", true},
                                                                 {R"(["EnableSceneObjectChildren", "Road", false])", true},
                                                                 {R"(["WorldmapFocus", [0, 0]])", true}})
        EXPECT_EQ(Call(call, m_owner), works) << call;
    // ShowDialogSquad reported success above, but it must not have opened a bubble either.
    EXPECT_EQ(m_world.Find("Dialog"), nullptr);
}
} // namespace
