// Two players of one guild, each with a game of their own: Ann challenges all to beat her plan, Bert tries, and she shares the recording.
#include "app/BattleCommander.h"
#include "app/popups/CampVisit.h"
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitStock.h"
#include "core/list/TableCell.h"
#include "engine/ui/text/Text.h"
#include "plan/log/DefenseLogCell.h"
#include "plan/order/Order.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/chat/GameChat.h"

#include <gmock/gmock.h>

namespace
{
using Quorvel::RequestManager;

// Plays one story in which two players take turns on their own devices within one process. Ann
// founds a guild and accepts Bert, then challenges the guild; Bert fights her plan, and she shares
// the replay from her defence log. Each part relies on what the parts before it left on the
// server, so their order can't change. Take switches the player, and the message helpers read the
// popup that is open, so OpenChat or a button that leads to the chat must come first.
class ChallengeStory : public CampVisit
{
protected:
    static void Ask(const char* p_request, const Value& p_data)
    {
        // The event is only queued until BatchSend. This helper runs no frames, so callers let
        // some time pass before they look at the result.
        RequestManager::BatchEvent(p_request, p_data);
        RequestManager::BatchSend();
    }
    // The chat type is static and would otherwise pass from one player to the next.
    void Take(const std::string& p_device)
    {
        GameChat::currentChatType = ChatType::GuildChatType; // as when a program starts
        TakeDevice(p_device);
        ComeHome();
    }
    void OpenChat()
    {
        Tap(*m_world->Find("Interface/Chat"));
        Live(1.5);
    }
    /// A message of the open room; 0 is the newest.
    SceneObject& Message(int p_index) const
    {
        const SceneObject& list = *PopupSystem::CurrentPopup()->Find("Window/Frame/Room/List/Viewport/Content");
        // Rows are found by their index path, as the order of the children needn't be that of the
        // messages.
        for (const auto& cell : list.Children())
            if (cell->IsActive() && cell->GetComponent<Table::TableCell>()->m_indexPath.m_index == p_index)
                return *cell;
        // A reference can't be empty, so a missing row ends the test with an exception.
        throw std::runtime_error("nobody has said so much");
    }
    SceneObject& Newest() const { return Message(0); }
    std::string NewestText() const { return Newest().Find("Message")->GetComponent<Text>()->m_text; }
    /// Taps so quickly that the server hasn't answered the first tap before the second.
    void TapTwice(const SceneObject& p_button)
    {
        // Taken once, so that the second tap hits the same spot even if the first one changes the
        // window.
        const glm::vec2 place = p_button.GetComponent<RectTransform>()->ScreenRect().Center();
        using enum Input::Event::Kind;
        for (const auto kind : {TouchDown, TouchUp, TouchDown, TouchUp})
        {
            Input::Feed({kind, 1, place, 0, {}});
            // Four events of 0.02 seconds put both taps within 0.08 seconds, with no reply handled
            // in between.
            FrameWithoutReplies(0.02);
        }
    }
    static Value Balances()
    {
        Value balances = Value::NewList();
        using enum CurrencyType;
        for (const CurrencyType currency : {Freemium1, Freemium2, Freemium3, Premium})
            balances.Add(Session::UserCurrent()->Bank().Get(currency));
        return balances;
    }
    /// Fights the battle to its end, and returns to the camp.
    void FightBattle()
    {
        // A failed ASSERT in a helper leaves only the helper; the test itself goes on.
        ASSERT_GE(FinishBattle(), BattleStatus::ActiveWin);
        ASSERT_TRUE(ReachCamp());
        Live(2);
    }
};
} // namespace

TEST_F(ChallengeStory, AnnChallengesBertAndBothWatchTheBattle)
{
    Ask("team_create", Value::Of({{"name", "The Lanterns"}, {"banner", 0}, {"symbol", 0}, {"complete_with_premium", true}}));
    Live(0.5);
    ASSERT_TRUE(Session::IsGuildChatAvailable());
    // Copied now, since after the change of device the current user is no longer Ann.
    const std::string guild = Session::UserCurrent()->Guild()->ID();

    TakeDevice("Bert");
    {
        // Bert must exist before he can come home, which is why Take isn't used here.
        const auto player = NewPlayer::Create("Bert");
        ComeHome();
    }
    Ask("team_join", Value::Of({{"team_id", guild}}));
    Live(0.5);

    Take("");
    // A waiting request to join shows as an exclamation mark instead of a number.
    EXPECT_EQ(m_world->Find("Interface/Chat/Badge/Number")->GetComponent<Text>()->m_text, "!");
    OpenChat();
    SceneObject& request = *PopupSystem::CurrentPopup()->Find("Window/Frame/Room/Requests/ApplyCell");
    EXPECT_EQ(request.Find("Content/Name")->GetComponent<Text>()->m_text, "Bert");
    Tap(*request.Find("Content/Accept"));
    Live(1.5);
    EXPECT_EQ(NewestText(), "Bert has joined the guild.");
    PopupSystem::CloseAllPopups();
    Session::LoadUserOutpost(Session::FindMap("MapMeadow"));
    ASSERT_TRUE(WaitFor("Interface/Practice"));
    Live(1);
    // Changed right before the challenge is sent. Bert's battle later looks for the 3 as the
    // order's destination, which proves that the newest plan was sent along.
    Session::PlanEdited()->m_squads.at(0)->SetOrder({3, 0, 1}, false);
    Tap(*m_world->Find("Interface/Practice/Challenge"));
    Tap(*PopupSystem::CurrentPopup()->Find("Window/Frame/Tabs/Everybody")); // before the challenge is sent
    Live(2);
    EXPECT_EQ(GameChat::currentChatType, ChatType::GlobalChatType) << "she may be writing there";
    Tap(*PopupSystem::CurrentPopup()->Find("Window/Frame/Tabs/Guild"));
    Live(1);
    // The sender reads another wording than the guild's other members, who get a question.
    EXPECT_EQ(NewestText(), "I dare you all to beat my defence of Bell Meadow!");

    Take("Bert");
    OpenChat();
    EXPECT_EQ(NewestText(), "Who can beat my defence of Bell Meadow?");
    const auto army = Session::UserCurrent()->ActiveArmy();
    // Without a squad Bert would have nobody to attack with, so he gets one with his first hero.
    if (army->m_squads.empty())
        army->AddSquad(TeamPlayer::Active, 0)->SelectHero(Session::UserCurrent()->UnitRoster()->Heroes().at(0)->UnitData(), true);
    const Value before = Balances();
    BattleCommander::Create();
    // Empties the record of requests, so that the count below holds only what the double tap sent.
    TakeRequests();
    TapTwice(*Newest().Find("Challenge/Button"));
    ASSERT_TRUE(WaitFor("Battle"));
    EXPECT_THAT(TakeRequests(), testing::Contains("challenge_start_battle").Times(1));
    EXPECT_TRUE(Session::Challenge());
    const auto order = Session::OpponentArmyCurrent()->m_squads.at(0)->m_order;
    EXPECT_TRUE(order && order->m_destination.x == 3) << "Ann's last change is missing";
    FightBattle();
    EXPECT_EQ(Balances(), before) << "it is among friends";

    Take("");
    PopupSystem::CloseAllPopups();
    Live(0.5);
    Tap(*m_world->Find("Interface/DefenseLog"));
    Live(0.5);
    Tap(PopupSystem::CurrentPopup()->GetComponentInChildren<DefenseLogCell>()->Owner());
    Live(0.5);
    Tap(*m_world->Find("UIPopupDefenseLogs/Window/Menu/ReplayMenu/Buttons/Share"));
    Live(2);
    EXPECT_EQ(NewestText(), "Watch how Bert attacked Bell Meadow!");
    // With the cleared plan on the server, the old challenge has no defenders left.
    const auto plan = User::GetPlan("MapMeadow", 0);
    plan->Clear();
    Ask("user_zerkavons_update", plan->JSON(true, 0, false));
    Live(0.5);

    Take("Bert");
    OpenChat();
    // The shared replay is the newest message, at 0, so the challenge has moved to 1.
    Tap(*Message(1).Find("Challenge/Button"));
    Live(2);
    EXPECT_EQ(m_world->ActiveScene(), "CampScene") << "nobody is there to fight";
    EXPECT_FALSE(Session::BattleCurrent() || CameraFade::Loading());
    Tap(*Newest().Find("Replay/Button"));
    ASSERT_TRUE(WaitFor("Battle"));
    // The replay still plays although the plan is empty by now, and the state tells it from a
    // fight.
    EXPECT_EQ(Session::State(), UserState::WatchingReplay);
}
