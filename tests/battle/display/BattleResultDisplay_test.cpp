// The result screen shows what happened and counts the reward up, one capture point after the other.
#include "battle/display/BattleResultDisplay.h"

#include "army/Army.h"
#include "battle/display/BattleResultSentence.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/FlowFixture.h"
#include "core/event/NotificationCenter.h"
#include "core/language/LanguageManager.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/Json.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "plan/replay/Replay.h"
#include "presentation/popup/PopupSystem.h"
#include "session/User.h"
#include "world/DailyMission.h"

namespace
{
/// Writes down the names of the notifications that it gets.
class Signpost : public Object
{
public:
    void Hear(const Quorvel::Notification& p_notification) { m_ways.push_back(p_notification.Name); }
    // The tests empty this list with std::exchange after a check, so each round sees only its own
    // notifications.
    std::vector<std::string> m_ways;
};
} // namespace

// The tests stand in for the battlefield: they hand a result to the popup and publish the event
// for each capture point themselves. So they can read the numbers between two steps, which would
// be hard while the real sequence plays.
class BattleResultDisplayTest : public FlowFixture
{
public:
    BattleResultDisplayTest() { InstallContent(m_world); }
    // Reads the gold from the price that a row holds, not from its text. "Window/Resources" has
    // what a plain victory gives and "Window/Bonus" what a better one adds. The cast is there
    // because Find is called on an object that isn't const; nothing is changed.
    static int Gold(const SceneObject& p_popup, const char* p_row)
    {
        return const_cast<SceneObject&>(p_popup).Find(p_row)->GetComponent<MultiResourcesDisplay>()->m_price.Value(CurrencyType::Freemium1);
    }
};

TEST_F(BattleResultDisplayTest, RewardsCountUpWithTheCapturePoints)
{
    // The prices go from the worst end to the best one. With four points, two of them reach the
    // fourth price, 30, three reach 40 and all four reach 60.
    m_target->m_reward = std::make_shared<BattleReward>(std::vector<Price>{{},
                                                                           {},
                                                                           Price(CurrencyType::Freemium1, 10),
                                                                           Price(CurrencyType::Freemium1, 30),
                                                                           Price(CurrencyType::Freemium1, 40),
                                                                           Price(CurrencyType::Freemium1, 60)});
    Open(UserState::PlayingActive, 4);
    const auto result = std::make_shared<BattleResult>(BattleType::RaidPVP, BattleStatus::ActiveWin, 4, 4, false);
    SceneObject& popup = Instantiate(*Assets::LoadTemplate("UIPopupBattleResult"));
    popup.GetComponent<BattleResultDisplay>()->SetBattleResult(result);
    // Each event carries the index of the point, counted from 0, so turn(1) means that two points
    // have been counted.
    const auto turn = [](int p_index) { NotificationSystem::Publish(BattleResultObjectiveEvent{p_index}); };

    EXPECT_EQ(Gold(popup, "Window/Resources"), 0);
    turn(0);
    turn(1);
    // One point isn't yet a victory; the second one brings the 30 of the plain victory.
    EXPECT_EQ(Gold(popup, "Window/Resources"), 30);
    turn(2);
    // The first row keeps its 30, and the second shows the difference: 40 - 30 = 10, then 60 - 30
    // = 30.
    EXPECT_EQ(Gold(popup, "Window/Bonus"), 10);
    turn(3);
    EXPECT_EQ(Gold(popup, "Window/Resources"), 30);
    EXPECT_EQ(Gold(popup, "Window/Bonus"), 30);
}

TEST_F(BattleResultDisplayTest, EachWayToCloseItLeadsOnOnce)
{
    m_target->m_reward = nullptr; // nothing is counted
    struct Case
    {
        const char* m_name;
        // A plain function pointer takes only lambdas without captures, so the popup is passed as
        // a parameter.
        void (*m_close)(SceneObject&);
        const char* m_way;
    };
    // The last two cases don't touch the popup's buttons. Being closed by the back key or by the
    // popup system has to lead on as well, or the player would stay in a finished battle.
    const Case cases[] = {
        {"OK", [](SceneObject& p_popup) { p_popup.Find("Window/Close")->GetComponent<Button>()->m_onClick.Run(); }, "Exit"},
        {"once more", [](SceneObject& p_popup) { p_popup.Find("Window/WatchAgain")->GetComponent<Button>()->m_onClick.Run(); },
         "WatchAgain"},
        {"back", [](SceneObject&) { NotificationSystem::Publish(BackButtonEvent()); }, "Exit"},
        {"another window", [](SceneObject&) { PopupSystem::CloseAllPopups(); }, "Exit"}};
    const auto road = std::make_shared<Signpost>();
    for (const char* const way : {"Exit", "WatchAgain"})
        Quorvel::NotificationCenter::AddObserver(way, Quorvel::Observe<&Signpost::Hear>(road.get()));
    // Each way is followed by each way, itself included, in both states: 2 * 4 * 4 = 32 rounds.
    // The second closing stands for a double press or for two causes that fall together.
    for (const UserState state : {UserState::PlayingActive, UserState::WatchingReplay})
        for (const Case& first : cases)
            for (const Case& second : cases)
            {
                Session::SetState(state);
                SceneObject& popup = Instantiate(*Assets::LoadTemplate("UIPopupBattleResult"));
                popup.GetComponent<BattleResultDisplay>()->SetBattleResult(
                    std::make_shared<BattleResult>(BattleType::RaidPVP, BattleStatus::ActiveWin, 3, 3, false));
                PopupSystem::ShowPopup(&popup, BlurMode::Dark, false, false);
                // The window needs this time before its buttons count; in the test of the first
                // press the close button appears between 0.9 and 1.1 seconds.
                Run(1.1);
                first.m_close(popup);
                second.m_close(popup); // in the same frame
                m_world.Frame(kFrame);
                // Only the first closing may decide. "once more" followed by "OK" has to give
                // WatchAgain alone, and the other order Exit alone.
                EXPECT_THAT(std::exchange(road->m_ways, {}), testing::ElementsAre(first.m_way)) << first.m_name << ", " << second.m_name;
                EXPECT_FALSE(PopupSystem::DisplayingPopup());
            }
}

TEST_F(BattleResultDisplayTest, TheFirstPressShowsTheWholeRewardAndALaterOneLeaves)
{
    const auto road = std::make_shared<Signpost>();
    Quorvel::NotificationCenter::AddObserver("Exit", Quorvel::Observe<&Signpost::Hear>(road.get()));
    // The button and the back key have to behave alike, so the whole course is run once with each.
    for (const bool isBackKey : {false, true})
    {
        Open();
        // The battlefield has to agree with the result below, which says that all three points are
        // secured.
        for (const Ref<Objective>& point : Objective::m_allObjectives)
            point->SetOwner(ObjectiveOwner::PlayerActive, true);
        BattleSystem::SetStatus(BattleStatus::ActiveWin);
        Session::SetBattleCurrent(m_target);
        SceneObject& popup = Instantiate(*Assets::LoadTemplate("UIPopupBattleResult"));
        popup.GetComponent<BattleResultDisplay>()->SetBattleResult(
            std::make_shared<BattleResult>(BattleType::RaidPVP, BattleStatus::ActiveWin, 3, 3, false));
        PopupSystem::ShowPopup(&popup, BlurMode::Dark, false, false);
        SceneObject& close = *popup.Find("Window/Close");
        const auto press = [&]
        {
            if (isBackKey)
                NotificationSystem::Publish(BackButtonEvent());
            else
                close.GetComponent<Button>()->m_onClick.Run();
        };
        Run(0.9);
        EXPECT_FALSE(close.IsActive());
        Run(0.2);
        EXPECT_TRUE(close.IsActive());
        // The button is there before the counting has brought any gold, so the first press has
        // something to skip.
        EXPECT_EQ(Gold(popup, "Window/Resources"), 0);
        // The step of the loop also runs time, so the presses come at about 0, 0.1, 0.2 and 0.3
        // seconds. The first shows the whole reward; the others come too soon after it to leave.
        for (int i = 0; i < 4; ++i, Run(0.1)) // quick presses
            press();
        // This has to stop the test when it fails: if a press had left, the popup might be gone
        // and its rows could not be read below.
        ASSERT_THAT(road->m_ways, testing::IsEmpty());
        // The sum is checked, so it doesn't matter here how the reward is split between the two
        // rows.
        EXPECT_EQ(Gold(popup, "Window/Resources") + Gold(popup, "Window/Bonus"), 60);
        // With the time that the loop has run, about 0.6 seconds have passed since the first
        // press, and now a press may leave.
        Run(0.2);
        press();
        // The list is emptied as well, so that the round with the back key starts without an
        // entry.
        EXPECT_THAT(std::exchange(road->m_ways, {}), testing::ElementsAre("Exit"));
    }
}

TEST_F(BattleResultDisplayTest, TheBackKeyDoesNotReachItBelowAWindowThatWaitsForAnAnswer)
{
    const auto road = std::make_shared<Signpost>();
    Quorvel::NotificationCenter::AddObserver("Exit", Quorvel::Observe<&Signpost::Hear>(road.get()));
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupBattleResult"), BlurMode::Dark, false, false);
    // This window lies above the result and has to be answered, so it must keep the back key from
    // what is below it.
    SceneObject& question = *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupMaintenance"), BlurMode::Normal, true, false);
    NotificationSystem::Publish(BackButtonEvent());
    EXPECT_THAT(road->m_ways, testing::IsEmpty());
    // The key must not close the question either; it is still the current popup.
    EXPECT_EQ(PopupSystem::CurrentPopup(), &question);
    PopupSystem::ClosePopup(question);
    NotificationSystem::Publish(BackButtonEvent()); // shows the whole result
    // The same pause as in the test of the first press. Without it the next press would be taken
    // for a quick repetition and would not leave.
    Run(0.6);
    NotificationSystem::Publish(BackButtonEvent());
    EXPECT_THAT(road->m_ways, testing::ElementsAre("Exit"));
}

/// An attacker with half of the points has lost.
TEST_F(BattleResultDisplayTest, TheCountNeverPassesTheResultAndEndsWithTheButton)
{
    // One end of a battle, with the numbers that the player reads on the way. The list has two
    // entries more than there are secured points: four points give six entries, none gives two.
    struct Case
    {
        BattleStatus m_status;
        int m_secured;
        std::vector<const char*> m_trophies; ///< at the beginning, after each point, at the end
        const char* m_title;
    };
    // The kinds of result stand from the worst to the best, and each has its own number of
    // trophies. A win counts through the last three of them.
    m_target->m_reward = std::make_shared<BattleReward>(
        ReadJson(R"({"epic_defeat": {"trophies": -4}, "total_defeat": {"trophies": -3}, "defeat": {"trophies": -1},
                     "victory": {"trophies": 6}, "good_victory": {"trophies": 8}, "perfect_victory": {"trophies": 10}})")
            .m_value);
    Open(UserState::PlayingActive, 4);
    Session::UserCurrent()->SetTrophies(3); // a defeat takes no more than the player has
    // A win starts at 0, and with four points the second brings 6, the third 8 and the fourth 10.
    // With three secured it has to stop at 8. A defeat shows its loss from the beginning: two
    // points would bring 6 in a win, but here the number has to stay at -1.
    for (const Case& each : {Case{BattleStatus::ActiveWin, 4, {"0", "0", "6", "8", "10", "10"}, "Perfect victory!"},
                             Case{BattleStatus::ActiveWin, 3, {"0", "0", "6", "8", "8"}, "Great victory!"},
                             Case{BattleStatus::ActiveLose, 2, {"-1", "-1", "-1", "-1"}, "Defeat"},
                             Case{BattleStatus::ActiveLose, 0, {"-3", "-3"}, "Routed!"}})
    {
        SceneObject& popup = Instantiate(*Assets::LoadTemplate("UIPopupBattleResult"));
        const auto result = std::make_shared<BattleResult>(BattleType::RaidPVP, each.m_status, each.m_secured, 4, false);
        EXPECT_EQ(result->Title(), each.m_title);
        popup.GetComponent<BattleResultDisplay>()->SetBattleResult(result);
        std::vector<std::string> shown;
        // Reads the text that the player sees, not the price behind it, so the sign and the format
        // are checked too.
        const auto look = [&] { shown.push_back(popup.Find("Window/Points/Trophies/Number")->GetComponent<Text>()->m_text); };
        look();
        // Only the secured points send an event. With none of them, the two looks before and after
        // the end are all there is.
        for (int i = 0; i < each.m_secured; ++i)
        {
            NotificationSystem::Publish(BattleResultObjectiveEvent{i});
            look();
        }
        // The count alone must not bring the button; it comes after the event for the end, within
        // 0.6 seconds.
        EXPECT_FALSE(popup.Find("Window/Close")->IsActive());
        NotificationSystem::Publish(BattleResultObjectiveEndEvent());
        look();
        Run(0.6);
        EXPECT_TRUE(popup.Find("Window/Close")->IsActive());
        EXPECT_THAT(shown, testing::ElementsAreArray(each.m_trophies)) << each.m_title;
        Destroy(&popup);
        // The destruction takes effect with this frame. Without it the old popup could still be
        // there for the events of the next case.
        m_world.Frame(kFrame);
    }
}

TEST_F(BattleResultDisplayTest, ShowsWhatTheStoragesTookAndWhyItWasNoMore)
{
    m_target->m_reward = std::make_shared<BattleReward>(
        ReadJson(R"({"victory": {"Freemium1": 300, "Freemium2": 50}, "perfect_victory": {"Freemium1": 500, "Freemium2": 80}})").m_value);
    Open(UserState::PlayingActive, 3);
    // Leaves room for exactly 400 gold. This has to be set before the result is made, because the
    // result already holds the reduced reward.
    Player().Bank().Set(CurrencyType::Freemium1, BankAccount::GetMax(CurrencyType::Freemium1) - 400, false);
    const auto result = std::make_shared<BattleResult>(BattleType::RaidPVP, BattleStatus::ActiveWin, 3, 3, false);
    // The perfect victory is worth 500 gold, but only 400 fit. The second currency is missing
    // altogether instead of being listed with 0.
    EXPECT_EQ(WriteJson(result->m_rewardPrice.JSON()), R"({"Freemium1":400})") << "he has no place for wood";
    SceneObject& popup = Instantiate(*Assets::LoadTemplate("UIPopupBattleResult"));
    popup.GetComponent<BattleResultDisplay>()->SetBattleResult(result);
    // No event for a point came before, so the end alone has to bring the whole amount.
    NotificationSystem::Publish(BattleResultObjectiveEndEvent());
    // The reduced reward is split like a full one: 300 for the plain victory come first, and 400 -
    // 300 = 100 are left for the bonus.
    EXPECT_EQ(Gold(popup, "Window/Resources"), 300);
    EXPECT_EQ(Gold(popup, "Window/Bonus"), 100);
    EXPECT_EQ(popup.Find("Window/Full")->GetComponent<Text>()->m_text, "Your camp has no room for more gold.");
}

/// The mission's points are booked before the server answers, and the reward is computed again after its answer.
TEST_F(BattleResultDisplayTest, TheVictoryThatFillsTheDailyChestShowsItsStarsAndTheNextOneNone)
{
    m_target->m_reward =
        std::make_shared<BattleReward>(ReadJson(R"({"victory": {"mission_points": 3}, "perfect_victory": {"mission_points": 5}})").m_value);
    Open();
    // Two points short of the goal, so the 5 of a perfect victory fill the chest: 6 + 5 is more
    // than 8.
    const auto mission = std::make_shared<ZerkavonsDailyMission::DailyMission>();
    mission->m_missionPoints = 6;
    mission->m_missionPointsGoal = 8;
    mission->m_startedAt = 1;
    Session::SetMissionCurrent(mission);
    // Both rounds use the same mission. The first victory completes it, and the second finds it
    // complete and earns no stars.
    for (const bool isCounted : {true, false})
    {
        const auto result = std::make_shared<BattleResult>(BattleType::RaidPVP, BattleStatus::ActiveWin, 3, 3, false);
        BattleReport::Book(*result, {});
        // The mission is already full when the reward is computed again. The stars of the victory
        // that filled it must survive this, so it can't depend on the mission's state at this
        // moment alone.
        result->UpdateReward();
        ASSERT_TRUE(mission->Completed());
        SceneObject& popup = Instantiate(*Assets::LoadTemplate("UIPopupBattleResult"));
        popup.GetComponent<BattleResultDisplay>()->SetBattleResult(result);
        NotificationSystem::Publish(BattleResultObjectiveEndEvent());
        SceneObject& stars = *popup.Find("Window/Points/Mission");
        EXPECT_EQ(stars.IsActive(), isCounted);
        const auto text = [&](const char* p_part) { return stars.Find(p_part)->GetComponent<Text>()->m_text; };
        // In the second round the row is hidden, so its texts don't matter. In the first, the 5
        // points are split into 3 for any victory and 5 - 3 = 2 for the better result.
        if (isCounted)
            EXPECT_EQ(text("Number") + " " + text("Bonus"), "2 +3") << "what a better result adds, and those of any victory";
        Destroy(&popup);
        m_world.Frame(kFrame);
    }
}

TEST_F(BattleResultDisplayTest, SaysWhoHasWonWhat)
{
    Open();
    Player().SetNickName("Wren");
    m_forest->m_nameKey = "MapFord";
    // No point is secured even where the attacker wins: the sentence has to follow from the type,
    // the status and the session, not from the count.
    const auto sentence = [](BattleType p_type, BattleStatus p_status)
    { return BattleResultSentence(BattleResult(p_type, p_status, 0, 3, false)); };
    EXPECT_EQ(sentence(BattleType::RaidPVP, BattleStatus::ActiveWin), "You raided Bertram at Willow Ford.");
    EXPECT_EQ(sentence(BattleType::RaidPVE, BattleStatus::ActiveLose), "The Bertram fought off your raid at Willow Ford.") << "robbers";
    EXPECT_EQ(sentence(BattleType::Campaign, BattleStatus::ActiveLose), "Willow Ford: the Skulls still hold this land.");
    EXPECT_EQ(sentence(BattleType::ConquestPVE, BattleStatus::ActiveLose), "Willow Ford: the Skulls still hold this land.");
    EXPECT_EQ(sentence(BattleType::Practice, BattleStatus::ActiveWin), "Practice at Willow Ford: you beat your own plan!");

    const auto replay = std::make_shared<Replay>();
    replay->m_userActiveName = "Ivy";
    Session::SetReplayCurrent(replay);
    Session::SetState(UserState::WatchingReplay);
    // The status is told from the attacker's side. In a replay of an attack on the player the
    // attacker is Ivy, so her defeat reads as the player's success.
    EXPECT_EQ(sentence(BattleType::ConquestPVP, BattleStatus::ActiveLose), "You held Willow Ford against Ivy.");
    // A shared replay need not concern the player, so both sides are called by their names and
    // there is no "you".
    replay->m_shared = true;
    replay->m_userPassiveName = "Old Tom";
    EXPECT_EQ(sentence(BattleType::RaidPVP, BattleStatus::ActiveWin), "Ivy beat Old Tom at Willow Ford.");
}

TEST_F(BattleResultDisplayTest, NamesThePlanThatFoughtWhereThereAreSeveral)
{
    Open();
    m_forest->m_nameKey = "MapFord";
    const auto replay = std::make_shared<Replay>();
    replay->m_userActiveName = "Ivy";
    replay->m_map = m_forest;
    // The index counts from 0, so 1 is the second plan and gives the ➋ in the sentence.
    replay->m_index = 1;
    Session::SetReplayCurrent(replay);
    Session::SetState(UserState::WatchingReplay);
    // The number appears only where the map has more than one plan. Without this option and the
    // two plans the sentence would be the one of the test above, with no number.
    Player().OptionsUnlocked() = {"multi_plan_2"};
    for (int i = 0; i < 2; ++i)
        User::AddPlan(std::make_shared<Army>(m_forest));
    EXPECT_EQ(BattleResultSentence(BattleResult(BattleType::ConquestPVP, BattleStatus::ActiveLose, 0, 3, false)),
              "You held Willow Ford ➋ against Ivy.");
}

/// The keys of these texts are put together while the game runs, so no search finds a missing one.
TEST_F(BattleResultDisplayTest, HasASentenceForEveryEndInEveryLanguage)
{
    Open();
    m_forest->m_nameKey = "MapFord";
    const auto replay = std::make_shared<Replay>();
    replay->m_userActiveName = "Ivy";
    Session::SetReplayCurrent(replay);
    // Goes through five types, two ends and both values of hasFled, 20 sentences in all. A missing
    // text shows itself by its key, which starts with "battleresult."; a "[" must not be left in a
    // sentence either.
    const auto check = [](const std::string& p_language)
    {
        for (const BattleType type :
             {BattleType::RaidPVP, BattleType::RaidPVE, BattleType::Campaign, BattleType::ConquestPVP, BattleType::ConquestPVE})
            for (const BattleStatus status : {BattleStatus::ActiveWin, BattleStatus::ActiveLose})
                for (const bool hasFled : {false, true})
                    EXPECT_THAT(BattleResultSentence(BattleResult(type, status, 0, 3, hasFled)),
                                testing::Not(testing::AnyOf(testing::StartsWith("battleresult."), testing::HasSubstr("["))))
                        << p_language;
    };
    for (const std::string& language : Quorvel::LanguageSettings::Languages())
    {
        Quorvel::LanguageManager::SetCustomLanguage(language, false);
        // Four kinds of replay, each checked while watching and while playing, make 8 * 20 = 160
        // sentences for a language.
        for (const bool isChallenge : {false, true})
            for (const bool isShared : {false, true})
            {
                replay->m_challenge = isChallenge;
                replay->m_shared = isShared;
                Session::SetState(UserState::WatchingReplay);
                check(language);
                Session::SetState(UserState::PlayingActive);
                check(language);
            }
    }
    // The language is set through static calls and would stay for the tests that follow, which
    // compare English texts. The checks above don't stop the test when they fail, so this line is
    // still reached.
    Quorvel::LanguageManager::Reset();
}
