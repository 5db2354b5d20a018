// The chest of the daily mission: stars from battles light up one by one, then it opens, pays once, and counts down.
#include "app/GameFixture.h"
#include "base/Storage.h"
#include "core/util/Utils.h"
#include "engine/animation/Animator.h"
#include "engine/audio/SoundEngine.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "world/DailyMission.h"
#include "world/mission/DailyMissionObjectiveDisplay.h"
#include "world/mission/DailyMissionRewards.h"
#include "world/mission/DailyMissionStatusDisplay.h"

#include <gmock/gmock.h>

namespace
{
using namespace ZerkavonsDailyMission;

// Plays the mission's chest inside a running game and judges it by what its widgets show and what
// the bank holds. Use replaces the mission in the session and publishes the update event, the
// widgets under _chest answer as Live lets time pass, and Pips and Part read them back. The
// constructor ends by taking the requests of the start, so a later TakeRequests returns what the
// test itself has caused. Choosing a reward runs through a popup, whose parts are looked up afresh
// because each opening makes a new one current.
class DailyMissionTest : public GameFixture
{
protected:
    DailyMissionTest()
    {
        InstallEverything();
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(1);
        _canvas = Instantiate(*Assets::LoadTemplate("ui/Canvas"));
        // The mission must be in the session before the chest is made, so that its first display
        // already shows three of five stars.
        Use(3, 5, 1, -100);
        _chest = Instantiate(*Assets::LoadTemplate("worldmap/DailyMission"), _canvas.Get());
        Live(0.5);
        TakeRequests();
    }

    /// Sets the mission. p_started: -1 when it hasn't begun. p_next: seconds until the next one.
    static void Use(int p_points, int p_goal, int p_started, int p_next)
    {
        const auto mission = std::make_shared<DailyMission>();
        mission->m_missionPoints = p_points;
        mission->m_missionPointsGoal = p_goal;
        mission->m_startedAt = p_started;
        // p_next is added to the present time: -100 means that the next mission was due 100
        // seconds ago, 4 that it is due in four seconds.
        mission->m_nextAt = Quorvel::Utils::Timestamp(true) + p_next;
        // The tests rely on this order: index 0 pays 5 of the premium currency, index 1 pays 300
        // gold.
        mission->m_rewards = {{CurrencyType::Premium, 5, 2}, {CurrencyType::Freemium1, 300, 1}};
        Session::SetMissionCurrent(mission);
        // Published last, so that a listener that reads the session finds the new mission there.
        NotificationSystem::Publish(DailyMissionUpdateEvent());
    }

    /// One character for each pip: '*' when it is lit, else '.'.
    std::string Pips() const
    {
        std::string pips;
        // Compares the sprite shown with the pip's own picture for a lit one. A chest without pips
        // gives an empty string, which tells "all gone" from "all dark".
        for (const auto& pip : _chest->GetComponentsInChildren<DailyMissionObjectiveDisplay>())
            pips += pip->m_image->m_sprite == pip->m_completed ? '*' : '.';
        return pips;
    }
    // The result of Find is dereferenced unchecked, so p_path must exist. Where a part may be
    // absent, the tests call Find themselves and compare with null.
    SceneObject& Part(const char* p_path) const { return *_chest->Find(p_path); }

    Ref<SceneObject> _canvas, _chest;
};

TEST_F(DailyMissionTest, TheBackKeyClosesOnlyTheChestsInfo)
{
    _chest->GetComponentInChildren<DailyMissionStatusDisplay>()->DisplayInfoPopup();
    // The Ref is tested again after the back key and must have turned empty by then. A plain
    // pointer would not show that the object has gone.
    const Ref<SceneObject> info = _chest->GetComponentInChildren<DailyMissionStatusDisplay>()->Owner().Find("MissionInfo");
    ASSERT_TRUE(info);
    PressBackKey();
    EXPECT_FALSE(info);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "nobody wants to leave the game";
}

TEST_F(DailyMissionTest, ABattlesStarsLightUpOneByOneAndOpenTheChest)
{
    EXPECT_EQ(Pips(), "***..");
    // Three and seven points make ten, twice the goal, but only two pips are dark. The fourth is
    // lit by 0.8 s and the fifth by 1.3 s; right after the event nothing has changed yet.
    Session::MissionCurrent()->AddPoint(7);
    NotificationSystem::Publish(DailyMissionUpdateEvent());
    EXPECT_EQ(Pips(), "***..");
    Live(0.8);
    EXPECT_EQ(Pips(), "****.");
    Live(0.5);
    EXPECT_EQ(Pips(), "*****");
    // Five lit pips are not enough: the button appears only after the chest has had time to open.
    EXPECT_FALSE(Part("Root/Take").IsActive());
    Live(2.5);
    ASSERT_TRUE(Part("Root/Take").IsActive()) << "the chest is full";

    Part("Root/Take").GetComponent<Button>()->Click();
    Live(1);
    const auto choices = PopupSystem::CurrentPopup()->GetComponentsInChildren<DailyMissionRewardChoice>();
    ASSERT_EQ(choices.size(), 2u);
    const int crystals = Session::UserCurrent()->Bank().Get(CurrencyType::Premium);
    // With the answer held back and 20 frames run without replies, the payment and the closing of
    // the window can't come from the server's answer. No frame runs between ClearFaults and the
    // checks.
    m_server->Control().Add({.m_request = "mission_rewards", .m_delay = 1000}); // a slow answer
    choices[0]->ChooseReward();
    for (int i = 0; i < 20; ++i)
        FrameWithoutReplies();
    m_server->Control().ClearFaults();
    EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Premium), crystals + 5);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_EQ(Pips(), "") << "they went into the chest";
    EXPECT_FALSE(Part("Root/Take").IsActive()) << "it pays once";
}

TEST_F(DailyMissionTest, ATapOnTheChestOpensItOnceItIsFull)
{
    // One star short, the taps bring up the info; with five of five they open the choice of
    // rewards.
    for (const int points : {4, 5})
    {
        Use(points, 5, 1, -100);
        Live(1);
        // Repeated taps must not stack windows: after one back key and three more seconds, no
        // popup may be left.
        for (int taps = 0; taps < 3; ++taps)
            Tap(Part("Root/Chest"));
        Live(1);
        EXPECT_EQ(PopupSystem::DisplayingPopup(), points == 5);
        EXPECT_EQ(_chest->Find("MissionInfo") != nullptr, points < 5);
        PressBackKey();
        Live(3);
        EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "it opens once";
        // Nothing was chosen, so a full chest still offers its reward.
        EXPECT_EQ(Part("Root/Take").IsActive(), points == 5);
    }
}

TEST_F(DailyMissionTest, SaysBeforeTheChoiceWhatTheCampHasNoRoomFor)
{
    Use(5, 5, 1, 0); // the chest offers 300 gold
    Live(1);
    // Leaves room for exactly p_room gold, then calls the handler of the animation event directly
    // instead of waiting for the chest to open. Returns the window's line about missing room,
    // which is empty while some gold fits.
    const auto open = [this](int p_room)
    {
        Session::UserCurrent()->Bank().Set(CurrencyType::Freemium1, BankAccount::GetMax(CurrencyType::Freemium1) - p_room, true);
        PopupSystem::CloseAllPopups();
        Live(1);
        _chest->GetComponent<DailyMissionStatusDisplay>()->AnimationEvent_DisplayResultPopup();
        Live(1);
        return PopupPart("Window/Content/Full").GetComponent<Text>()->m_text;
    };
    // Looks the text up at each call, so it also shows how a window that stays open changes.
    const auto gold = []
    { return PopupSystem::CurrentPopup()->GetComponentsInChildren<DailyMissionRewardDisplay>().at(1)->m_amount->m_text; };
    EXPECT_EQ(open(300), "");
    EXPECT_EQ(gold(), "300");
    EXPECT_EQ(open(299), "");
    EXPECT_EQ(gold(), "299") << "he is promised what he will get";
    EXPECT_EQ(open(0), "Your camp has no room for more gold.");
    // The two calls start and end the upgrade without waiting. The window isn't opened again, so
    // its amount must rise from 0 to 300 by itself.
    Session::UserCurrent()->m_storages.at(0)->BuildNextLevel();
    Session::UserCurrent()->m_storages.at(0)->UpgradeEnded();
    EXPECT_EQ(gold(), "300") << "the larger treasury has room";
}

TEST_F(DailyMissionTest, ARewardWithoutRoomCanBeTakenOnceThereIsRoom)
{
    Use(5, 5, 1, 0);
    Live(1);
    BankAccount& bank = Session::UserCurrent()->Bank();
    const int most = BankAccount::GetMax(CurrencyType::Freemium1);
    bank.Set(CurrencyType::Freemium1, most, true);
    // Drops the requests that the opening causes, so that the checks after a tap see those of the
    // tap alone.
    const auto open = [this]
    {
        Part("Root/Take").GetComponent<Button>()->Click();
        Live(1);
        TakeRequests();
        return PopupSystem::CurrentPopup()->GetComponentsInChildren<DailyMissionRewardDisplay>().at(1);
    };
    // The second round shows that a refused choice leaves the chest as it was, ready to be opened
    // and refused again.
    for (const char* const time : {"first", "second"})
    {
        const auto gold = open();
        const SoundCapture sounds;
        Tap(gold->m_take->Owner());
        gold->GetComponent<DailyMissionRewardChoice>()->ChooseReward(); // coins may have filled the treasury unseen
        Live(1);
        EXPECT_THAT(sounds.Events(), testing::IsEmpty()) << time;
        EXPECT_THAT(TakeRequests(), testing::IsEmpty()) << time;
        ASSERT_TRUE(PopupSystem::DisplayingPopup()) << time;
        PopupSystem::ClosePopup(true);
        Live(2);
        ASSERT_TRUE(Part("Root/Take").IsActive()) << "the chest is still full, the " << time << " time";
    }

    const auto gold = open();
    // The room appears while the window is open: 10 below the maximum turns the offer of 300 into
    // 10, and the button works without a new opening.
    bank.Set(CurrencyType::Freemium1, most - 10, true); // a robber was here
    EXPECT_EQ(gold->m_amount->m_text, "10");
    EXPECT_EQ(PopupPart("Window/Content/Full").GetComponent<Text>()->m_text, "");
    Live(0.1);
    Tap(gold->m_take->Owner());
    Live(1);
    EXPECT_THAT(TakeRequests(), testing::Contains("mission_rewards mission_status"));
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(DailyMissionTest, TheChestPaysWhatItHasPromised)
{
    // The account is edited between EndGame and StartGame, so the next start reads the new mission
    // and money.
    EndGame();
    ChangeAccount(
        [this](Value& p_account)
        {
            const int now = static_cast<int>(m_now);
            p_account.Set("mission", Value::Of({{"number", 0}, {"points", 10}, {"started_at", now}, {"next_at", now + 3600}}));
            p_account["money"].AsDictionary()->Set("Freemium1", 4000);
        });
    StartGame();
    InstallEverything();
    ASSERT_TRUE(ReachCamp());
    Live(1);
    // The reward must exceed the room, or the test would prove nothing: the treasury holds 4200,
    // the account has 4000, so 200 are promised and paid.
    ASSERT_GT(Session::MissionCurrent()->m_rewards.at(0).m_amount, 200);
    SceneObject& window =
        *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("worldmap/UIPopupMissionReward"), BlurMode::Normal, true, true);
    Live(1);
    EXPECT_EQ(window.GetComponentInChildren<DailyMissionRewardDisplay>()->m_amount->m_text, "200");
    window.GetComponentInChildren<DailyMissionRewardChoice>()->ChooseReward();
    Live(2);
    // The first round checks the balance in the running game, the second the one that the server
    // returns after the restart at the end of the first.
    for (const char* const when : {"at once", "after a new sign-in"})
    {
        EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1), 4200) << when;
        StartGame();
        ASSERT_TRUE(ReachCamp());
    }
}

TEST_F(DailyMissionTest, TheNextMissionMayComeBeforeTheChestHasClosed)
{
    Use(5, 5, 1, 0);
    Live(1);
    Part("Root/Take").GetComponent<Button>()->Click();
    Live(1);
    PopupSystem::CurrentPopup()->GetComponentInChildren<DailyMissionRewardChoice>()->ChooseReward();
    // No frame runs between the choice and this mission, so it arrives while the old chest is
    // still closing.
    Use(0, 8, -1, 100); // as the server's answer does
    Live(2);
    EXPECT_FALSE(Part("Root/Take").IsActive()) << "there is nothing to take";
    EXPECT_NE(Part("Root/Time").GetComponent<Text>()->m_text, "");
    EXPECT_TRUE(_chest->GetComponent<DailyMissionStatusDisplay>()->m_background->IsEnabled());
}

TEST_F(DailyMissionTest, BetweenTwoMissionsItCountsDown)
{
    // The text is read with no Live in between, so the event itself has to set it. Five seconds
    // later the time has run out and the text must be empty.
    Use(0, 8, -1, 4);
    EXPECT_EQ(Part("Root/Time").GetComponent<Text>()->m_text, "3s");
    Live(5);
    EXPECT_EQ(Part("Root/Time").GetComponent<Text>()->m_text, "");
    EXPECT_EQ(Pips(), "........") << "the new mission has another goal";
}

TEST_F(DailyMissionTest, AnAbsurdGoalFillsNoMemory)
{
    // The number of pips follows the goal only up to 50, so a goal of two billion makes no two
    // billion objects.
    Use(3, 2'000'000'000, 1, -100);
    EXPECT_EQ(Pips().size(), 50u);
}
} // namespace
