// The chat's window as a player uses it, and what others can do to it with their messages.
#include "app/popups/CampVisit.h"
#include "base/collect/HarvestButtonDisplay.h"
#include "core/util/Utils.h"
#include "engine/object/Json.h"
#include "engine/platform/ScreenKeyboard.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "engine/ui/widget/ScrollView.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/HelpInfo.h"
#include "session/SessionState.h"
#include "social/Guild.h"
#include "social/GuildApplyListContainer.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/FakeChatService.h"
#include "social/chat/GameChat.h"
#include "social/chat/MessageCellDisplay.h"

#include <gmock/gmock.h>

namespace
{
// Tests the chat window on a fake chat service whose rooms the tests fill by hand, so messages,
// failures and times are under their control. A test mostly joins the guild, lets Bert speak
// through m_chat, opens the window and compares what its rows, badge and field show. Taps, touches
// and keys go in as a player's input would, and Live or Frame must run before their effect can be
// read. Part, and with it Cells, Lines and HeightOf, looks into the current popup, so the chat has
// to be the one on top.
struct ChatRoomsStand
{
    ChatRoomsStand()
    {
        m_chat->AddRoom("guild", false);
        m_chat->AddRoom("everybody", true);
        GameChat::currentChatType = ChatType::GuildChatType;
    }
    ~ChatRoomsStand()
    {
        // Bases are destroyed in reverse order, so the camp is gone before its chat service is
        // taken away.
        ChatService::Use(nullptr);
        GameChat::currentChatType = ChatType::GuildChatType;
    }
    // Initialised before the constructor's body runs, which already adds rooms to it.
    std::shared_ptr<FakeChatService> m_chat = FakeChatService::Install();
};

// The order of the bases matters: the fake service and its rooms must be in place before CampVisit
// is built.
class ChatWindow : protected ChatRoomsStand,
                   public CampVisit
{
protected:
    ChatWindow()
    {
        Session::UserCurrent()->m_globalChatChannel = "everybody";
        Session::UserCurrent()->SetGuildPermissionRank(GuildPermissionRank::Commander);
        Session::UserCurrent()->m_chatTimestamp = 0; // the player has never looked at the chat
        // Messages carry milliseconds, while Timestamp gives seconds: 1,700,000,000 becomes
        // 1,700,000,000,000. The 64-bit factor keeps the product from overflowing an int.
        m_chat->m_now = Quorvel::Utils::Timestamp(true) * std::int64_t{1000};
    }

    // Puts the user into a guild on the client alone; the server isn't asked. The channel named
    // "guild" ties it to the fake room, and the event makes the interface notice. A window that is
    // open when the guild is new gets closed by this.
    void JoinGuild(const std::string& p_id = "1")
    {
        const Value guild = Value::Of({{"id", p_id}, {"name", "Lanterns"}, {"banner", 0}, {"symbol", 0}, {"chat_channel_url", "guild"}});
        Session::UserCurrent()->SetGuild(Guild::ParseGuild(guild, true));
        GameChat::currentChatType = ChatType::GuildChatType;
        NotificationSystem::Publish(UserUpdateEvent());
        Live(0.5);
    }
    SceneObject& Button() const { return *m_world->Find("Interface/Chat"); }
    void Open()
    {
        Tap(Button());
        Live(1);
    }
    static SceneObject& Part(const std::string& p_path) { return *PopupSystem::CurrentPopup()->Find("Window/Frame/" + p_path); }
    /// The messages on the screen, the newest first.
    static std::vector<SceneObject*> Cells()
    {
        std::vector<std::pair<int, SceneObject*>> rows;
        for (const auto& cell : Part("Room/List/Viewport/Content").Children())
            if (cell->IsActive())
                rows.emplace_back(cell->GetComponent<Table::TableCell>()->m_indexPath.m_index, cell.get());
        // Pairs compare by their index first, so rows met as 2, 0, 1 come out as 0, 1, 2.
        std::ranges::sort(rows);
        std::vector<SceneObject*> cells;
        for (const auto& [index, cell] : rows)
            cells.push_back(cell);
        return cells;
    }
    static std::string TextIn(SceneObject& p_cell, const char* p_part) { return p_cell.Find(p_part)->GetComponent<Text>()->m_text; }
    static std::vector<std::string> Lines()
    {
        std::vector<std::string> lines;
        for (SceneObject* const cell : Cells())
            lines.push_back(TextIn(*cell, "Message"));
        return lines;
    }
    /// The lower edge of a message on the screen; -1 when its row isn't there.
    static float HeightOf(const std::string& p_line)
    {
        for (SceneObject* const cell : Cells())
            if (TextIn(*cell, "Message") == p_line)
                return cell->GetComponent<RectTransform>()->ScreenRect().m_min.y;
        return -1;
    }
    /// Lets a message come while the player reads older ones.
    void ExpectThatAMessageMovesNothing(const char* p_room)
    {
        // The row is remembered by its text, because a new message moves it from index 3 to 4. The
        // list must show at least four rows.
        const std::string read = Lines()[3];
        const float before = HeightOf(read);
        m_chat->Say(p_room, "Bert", "The last wolf");
        Live(0.5);
        EXPECT_NEAR(HeightOf(read), before, 1) << read;
    }
    void Write(const std::string& p_text)
    {
        Tap(Part("Room/Input/Field"));
        // The text goes to the field that the tap has focused, and a frame passes so that it is
        // there before Send is tapped.
        Input::Feed({Input::Event::Kind::Text, 0, {}, 0, p_text});
        Frame();
        Tap(Part("Room/Input/Send"));
        Live(0.5);
    }
};
} // namespace

TEST_F(ChatWindow, AnnTalksToHerGuildAndToEverybody)
{
    using testing::ElementsAre;
    JoinGuild();
    m_chat->Say("guild", "Bert", "Is anybody awake?");
    m_chat->Say("guild", "Bert", "Hello?");
    Live(0.2);
    // The timestamp of the last look is 0, so both messages count as unread.
    EXPECT_EQ(TextIn(Button(), "Badge/Number"), "2");

    Open();
    EXPECT_THAT(Lines(), ElementsAre("Hello?", "Is anybody awake?"));
    Write("I am!");
    EXPECT_THAT(Lines(), ElementsAre("I am!", "Hello?", "Is anybody awake?"));
    EXPECT_EQ(TextIn(*Cells()[0], "Name"), "You");
    EXPECT_EQ(Part("Room/Input/Field").GetComponent<InputField>()->m_text, "");

    Tap(Part("Tabs/Everybody"));
    Live(0.5);
    // Nothing said in the guild may turn up in the other room, nor the other way round below.
    EXPECT_THAT(Lines(), ElementsAre());
    Write("Good evening, world");
    EXPECT_THAT(Lines(), ElementsAre("Good evening, world"));
    Tap(Part("Tabs/Guild"));
    Live(0.5);
    EXPECT_THAT(Lines(), ElementsAre("I am!", "Hello?", "Is anybody awake?"));

    PopupSystem::CloseAllPopups();
    Live(0.5);
    EXPECT_FALSE(Button().Find("Badge")->IsActive()) << "she has read everything";
}

TEST_F(ChatWindow, NewMessagesCountAlsoWhenTheDeviceClockIsFast)
{
    JoinGuild();
    Open();
    PopupSystem::CloseAllPopups();
    Live(0.5);
    // The message is stamped one second after the game's own time and so is newer than Ann's last
    // look. If that look were noted by a clock running further ahead, the message would seem old
    // and the badge stay hidden.
    m_chat->m_now = (Quorvel::Utils::Timestamp(true) + 1) * std::int64_t{1000};
    m_chat->Say("guild", "Bert", "Hello?");
    Live(0.2);
    EXPECT_TRUE(Button().Find("Badge")->IsActive());
}

TEST_F(ChatWindow, ARefusedMessageCanBeSentAgain)
{
    JoinGuild();
    Open();
    const auto& field = *Part("Room/Input/Field").GetComponent<InputField>();
    // Names the calls that the fake service refuses until the set is cleared.
    m_chat->m_failing = {"send"};
    Write("Is anybody there?");
    // The first text has returned to the field, so typing adds to it; the leading space separates
    // the two sentences.
    Write(" Hello?"); // added to the refused message
    EXPECT_EQ(field.m_text, "Is anybody there? Hello?");
    // A challenge goes through the same SendMessage, but nobody typed it, so its refusal must
    // leave the field as it is.
    ChatSystem::SendMessage("challenge.chat.message", "{}");
    Live(0.5);
    EXPECT_EQ(field.m_text, "Is anybody there? Hello?") << "this was no writing";

    m_chat->m_failing.clear();
    Tap(Part("Room/Input/Send"));
    Live(0.5);
    EXPECT_THAT(Lines(), testing::ElementsAre("Is anybody there? Hello?"));
    EXPECT_EQ(field.m_text, "");

    m_chat->m_failing = {"send"};
    // Sent from the guild's room, with the tab changed right after. The refused text belongs to
    // the room it was written in and not to the one shown when the refusal is handled.
    ChatSystem::SendMessage("A secret of the guild", "");
    Tap(Part("Tabs/Everybody"));
    Live(0.5);
    EXPECT_EQ(field.m_text, "") << "nobody else's room gets it";
    Tap(Part("Tabs/Guild"));
    Live(0.5);
    EXPECT_EQ(field.m_text, "A secret of the guild") << "it waits where she wrote it";
}

TEST_F(ChatWindow, OnlyReturnAndTheButtonSend)
{
    JoinGuild();
    Open();
    // Looks the field up at each call, since closing and opening the window may leave an earlier
    // reference pointing to nothing.
    const auto text = [] { return Part("Room/Input/Field").GetComponent<InputField>()->m_text; };
    Tap(Part("Room/Input/Field"));
    Input::Feed({Input::Event::Kind::Text, 0, {}, 0, "I think that Bert"});
    Frame();
    // A tap on the list takes the focus from the field, and the tab then changes the room. Neither
    // may count as sending.
    Tap(Part("Room/List"));
    Tap(Part("Tabs/Everybody"));
    Live(0.5);
    EXPECT_EQ(text(), "") << "this was meant for the guild";
    EXPECT_THAT(Lines(), testing::ElementsAre());
    Tap(Part("Tabs/Guild"));
    Live(0.5);
    EXPECT_EQ(text(), "I think that Bert");
    // Two ways to close while the field has the focus: first the X, then a tap beside the window.
    // Both must keep the draft unsent.
    for (const bool isBeside : {false, true})
    {
        Tap(Part("Room/Input/Field"));
        isBeside ? Tap(glm::vec2(100, 100)) : Tap(PopupPart("Window/Close"));
        Live(0.5);
        ASSERT_FALSE(PopupSystem::DisplayingPopup());
        Open();
        EXPECT_EQ(text(), "I think that Bert");
        EXPECT_THAT(Lines(), testing::ElementsAre());
    }

    Tap(Part("Tabs/Everybody"));
    Part("Room/Input/Field").GetComponent<InputField>()->SetText("Hello");
    auto& chat = *PopupSystem::CurrentPopup()->GetComponentInChildren<GameChat>();
    // Submitting and switching without a frame in between lets the field change its text while the
    // message is on its way. "Hello" must not reach the guild, and the guild's draft must not be
    // sent in its place.
    chat.Submit();
    chat.SwitchChat(static_cast<int>(ChatType::GuildChatType)); // two fingers at once
    Live(0.5);
    EXPECT_EQ(text(), "I think that Bert");
    EXPECT_THAT(Lines(), testing::ElementsAre()) << "the guild reads neither";

    Tap(Part("Room/Input/Field"));
    // Press and release each get a frame of their own, as with a real key.
    for (const auto kind : {Input::Event::Kind::KeyDown, Input::Event::Kind::KeyUp})
    {
        Input::Feed({kind, static_cast<int>(Key::Return), {}, 0, {}});
        Frame();
    }
    Live(0.5);
    EXPECT_THAT(Lines(), testing::ElementsAre("I think that Bert"));
    EXPECT_EQ(text(), "");
}

TEST_F(ChatWindow, ALongCallKeepsTheUnfinishedMessage)
{
    JoinGuild();
    Open();
    Tap(Part("Room/Input/Field"));
    Input::Feed({Input::Event::Kind::Text, 0, {}, 0, "I am coming as soon as"});
    Frame();
    // After 120 seconds the session is loaded anew, so the popup is gone and the camp has to be
    // reached again.
    BeAwayFor(120);
    Live(1);
    ASSERT_FALSE(PopupSystem::DisplayingPopup()) << "the session starts over";
    ASSERT_TRUE(ReachCamp());
    Live(2);
    // The guild existed only on the client, so the new session doesn't know it. The same id makes
    // it the same guild again.
    JoinGuild();
    Open();
    EXPECT_EQ(Part("Room/Input/Field").GetComponent<InputField>()->m_text, "I am coming as soon as");

    // The draft belongs to a user's id: under another one, the same room gives an empty text.
    AuthenticationSystem::SetUserID("another player");
    EXPECT_EQ(GameChat::Draft(ChatType::GuildChatType), "") << "it is hers alone";
}

TEST_F(ChatWindow, OnAPhoneTheButtonSendsThoughItsPressTakesTheKeyboardAway)
{
    JoinGuild();
    Open();
    // Pretends a keyboard that covers the lowest 360 pixels. As y grows upwards, the lower edge of
    // the input row must lie at 360 or above.
    ScreenKeyboard::Pretend(360);
    Tap(Part("Room/Input/Field"));
    Live(0.5);
    EXPECT_GE(Part("Room/Input").GetComponent<RectTransform>()->ScreenRect().m_min.y, 360);
    EXPECT_GT(Part("Room/List").GetComponent<RectTransform>()->Size().y, 100) << "she still reads whom she answers";
    // The tap on Send takes the focus from the field and with it the keyboard, which moves the row
    // under the finger. The press must count all the same.
    Write("I am coming");
    EXPECT_THAT(Lines(), testing::ElementsAre("I am coming"));
    EXPECT_TRUE(Part("Tabs/Guild").IsActive());
    // Set through a static call, so it is taken back here for the tests that follow.
    ScreenKeyboard::Pretend(0);
}

TEST_F(ChatWindow, WithoutAGuildOnlyTheGlobalRoomIsShown)
{
    Open();
    EXPECT_FALSE(Part("Tabs/Guild").IsActive());
    // The shade over a tab is fully transparent when its room is the open one.
    EXPECT_EQ(Part("Tabs/Everybody/Shade/Image").GetComponent<Image>()->m_color.a, 0) << "it is the open one";
    m_chat->Say("everybody", "Bert", "Who needs wood?");
    Live(0.2);
    EXPECT_THAT(Lines(), testing::ElementsAre("Who needs wood?"));
    JoinGuild();
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "it opens anew, with both rooms";
    Open();
    EXPECT_TRUE(Part("Tabs/Guild").IsActive());
    // The same event as in JoinGuild, but without a change of guild, so the window must stay.
    NotificationSystem::Publish(UserUpdateEvent());
    EXPECT_TRUE(PopupSystem::DisplayingPopup()) << "a refresh of the same guild disturbs nobody";
}

TEST_F(ChatWindow, ARoomWithoutAnAnswerSaysSoUntilTheNextTry)
{
    // Loading comes first, Silent second: (false, true) means that the wait is over and no answer
    // came.
    const auto shown = [] { return std::pair(Part("Room/List/Loading").IsActive(), Part("Room/List/Silent").IsActive()); };
    JoinGuild();
    m_chat->m_failing = {"history"};
    Open();
    Tap(Part("Tabs/Everybody"));
    Live(1);
    EXPECT_EQ(shown(), std::pair(false, true));
    m_chat->m_failing.clear();
    // Leaving the room and coming back is what starts the next try.
    Tap(Part("Tabs/Guild"));
    Live(0.5);
    EXPECT_EQ(shown(), std::pair(false, false));
    Tap(Part("Tabs/Everybody"));
    Live(0.5);
    EXPECT_EQ(shown(), std::pair(false, false));
    // An answer without messages is shown as empty, which differs from no answer at all.
    EXPECT_TRUE(Part("Room/List/Empty").IsActive());
}

TEST_F(ChatWindow, TheCampCanBeUsedBesideTheOpenChat)
{
    JoinGuild();
    Live(3600); // until there is gold to harvest
    const auto sign = m_world->FindComponent<HarvestButtonDisplay>();
    ASSERT_TRUE(sign);
    const int gold = Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1);
    Open();
    // The leading colons are needed, because the fixture's own method Button would hide the
    // component's type.
    Tap(sign->Owner().GetComponentInChildren<::Button>(true)->Owner());
    Live(0.5);
    EXPECT_GT(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1), gold);
    PopupSystem::CloseAllPopups();

    Open();
    // A tap on the window's list keeps it open, while one on the camp at (100, 100) closes it.
    Tap(Part("Room/List"));
    EXPECT_TRUE(PopupSystem::PopupDisplayed("Chat"));
    Tap(glm::vec2(100, 100));
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(ChatWindow, AKnownRoomIsShownWithoutWaiting)
{
    JoinGuild();
    // Said before the window opens, so the room's message is there to be fetched on the first
    // visit.
    m_chat->Say("everybody", "Bert", "Who needs wood?");
    Open();
    EXPECT_TRUE(Part("Room/List/Empty").IsActive()) << "nobody has said anything in the guild";
    Tap(Part("Tabs/Everybody"));
    Live(0.5);
    EXPECT_FALSE(Part("Room/List/Empty").IsActive());
    // Ann loses her guild while the global room is shown. Its messages must still be there half a
    // second later, with no sign of loading.
    Session::UserCurrent()->SetGuild(nullptr);
    NotificationSystem::Publish(ClanQuitEvent());
    Live(0.5);
    EXPECT_THAT(Lines(), testing::ElementsAre("Who needs wood?"));
    EXPECT_FALSE(Part("Room/List/Loading").IsActive());
}

TEST_F(ChatWindow, OpensInTheRoomThatIsAskedFor)
{
    JoinGuild();
    ChatSystem::DisplayChat(ChatType::GlobalChatType);
    Live(0.5);
    SceneObject* const shown = PopupSystem::CurrentPopup();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("Chat"));
    EXPECT_EQ(GameChat::currentChatType, ChatType::GlobalChatType);
    ChatSystem::DisplayChat(ChatType::GuildChatType);
    // Comparing the pointers proves that no second window has replaced the first.
    EXPECT_EQ(PopupSystem::CurrentPopup(), shown) << "the open window only changes its room";
    EXPECT_EQ(GameChat::currentChatType, ChatType::GuildChatType);
    ChatSystem::DisplayChat(false);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(ChatWindow, NewMessagesDoNotScrollAwayFromOldOnes)
{
    JoinGuild();
    for (int i = 0; i < 40; ++i)
        m_chat->Say("guild", "Bert", "Sheep " + std::to_string(i));
    Open();
    const auto& list = *Part("Room/List").GetComponent<ScrollView>();
    // Where the newest row sits before the next message comes; the new row has to take that very
    // place.
    const float lowest = HeightOf("Sheep 39");
    m_chat->Say("guild", "Bert", "Sheep 40");
    Live(0.5);
    EXPECT_NEAR(HeightOf("Sheep 40"), lowest, 1) << "the newest is the lowest";

    // Moves the content down by 1000, which brings older messages into view. From here on, a new
    // message must not shift what is read.
    list.m_content->SetAnchoredPosition(list.m_content->AnchoredPosition() - glm::vec2(0, 1000));
    Live(0.5);
    ExpectThatAMessageMovesNothing("guild");
}

TEST_F(ChatWindow, AMessageDoesNotStopAFlickThroughOldOnes)
{
    JoinGuild();
    for (int i = 0; i < 60; ++i)
        m_chat->Say("guild", "Bert", "Sheep " + std::to_string(i));
    Open();
    const auto& list = *Part("Room/List").GetComponent<ScrollView>();
    const glm::vec2 middle = Part("Room/List/Viewport").GetComponent<RectTransform>()->ScreenRect().Center();
    const auto touch = [&](Input::Event::Kind p_kind, float p_way)
    {
        // The way is measured downwards from the middle of the view, so the touch moves towards
        // older messages.
        Input::Feed({p_kind, 1, middle - glm::vec2(0, p_way), 0, {}});
        Frame(0.02);
    };
    touch(Input::Event::Kind::TouchDown, 0);
    // Five steps of 30 pixels, one each 0.02 seconds, make 150 pixels in a tenth of a second.
    for (int i = 1; i <= 5; ++i)
        touch(Input::Event::Kind::TouchMove, 30.0f * static_cast<float>(i));
    touch(Input::Event::Kind::TouchUp, 150);
    const float speed = list.m_velocity.y;
    // Downward speed is negative. This makes sure that there is a real flick to disturb before the
    // message comes.
    ASSERT_LT(speed, -500);
    m_chat->Say("guild", "Bert", "A wolf");
    Frame(0.04);
    // The list may slow down by a fifth at most: from -1000 it must still be below -800. A stopped
    // list would have 0 and fail.
    EXPECT_LT(list.m_velocity.y, speed * 0.8f);
}

TEST_F(ChatWindow, AMessageMovesNothingWhileALongListIsLaidOut)
{
    JoinGuild();
    for (int i = 0; i < 100; ++i)
        m_chat->Say("guild", "Bert", "Sheep " + std::to_string(i));
    // No time is given after the tap, so that the hundred rows are still being laid out when the
    // finger comes down.
    Tap(Button());
    const glm::vec2 middle = Part("Room/List/Viewport").GetComponent<RectTransform>()->ScreenRect().Center();
    Touch(Input::Event::Kind::TouchDown, middle);
    for (int i = 1; i <= 3; ++i)
        Touch(Input::Event::Kind::TouchMove, middle - glm::vec2(0, 40 * i));
    // Guards the premise: with a finished layout, the test would pass without having tried
    // anything.
    ASSERT_FALSE(Part("Room/List").GetComponent<Table::TableManager>()->IsLaidOut());
    ExpectThatAMessageMovesNothing("guild");
}

TEST_F(ChatWindow, OnlyMessagesInSightCountAsRead)
{
    JoinGuild();
    for (int i = 0; i < 40; ++i)
        m_chat->Say("guild", "Bert", "Sheep " + std::to_string(i));
    const auto number = [this]
    {
        // The window is closed before the badge is read, so each call ends the visit and shows
        // what was left unread. A hidden badge gives an empty text.
        PopupSystem::CloseAllPopups();
        Live(0.5);
        return Button().Find("Badge")->IsActive() ? TextIn(Button(), "Badge/Number") : "";
    };
    const auto scroll = [&](float p_way) { Part("Room/List").GetComponent<ScrollView>()->MoveContent({0, p_way}); };
    Live(0.2);
    EXPECT_EQ(TextIn(Button(), "Badge/Number"), "40");
    Open();
    // A negative way goes towards older messages, away from the newest at the bottom.
    scroll(-1000);
    Live(0.5);
    m_chat->Say("guild", "Bert", "A wolf");
    Live(0.5);
    // 1 and not 41: opening at the newest message had settled the forty before it, and only the
    // wolf came out of sight.
    EXPECT_EQ(number(), "1") << "she was reading older messages";
    Open();
    EXPECT_EQ(number(), "");

    Open();
    // Covers the chat without closing it. The list still stands at its newest message, yet nobody
    // can see what arrives.
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("popups/UIPopupInfo"), BlurMode::Normal, false, false);
    Live(0.5);
    m_chat->Say("guild", "Bert", "Two wolves");
    Live(0.5);
    EXPECT_EQ(number(), "1") << "another window covered the chat";
}

TEST_F(ChatWindow, AMessageUnderAnotherWindowMovesNothing)
{
    JoinGuild();
    for (int i = 0; i < 40; ++i)
        m_chat->Say("guild", "Bert", "Sheep " + std::to_string(i));
    Open();
    Part("Room/List").GetComponent<ScrollView>()->MoveContent({0, -1000});
    Live(0.5);
    // Read while the chat is on top, because Lines and HeightOf look into the current popup.
    const std::string read = Lines()[3];
    const float before = HeightOf(read);
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("popups/UIPopupInfo"), BlurMode::Normal, false, false);
    m_chat->Say("guild", "Bert", "A wolf");
    Live(0.5);
    // Closes only the upper window. The chat is the current popup again, so HeightOf can find the
    // row.
    PopupSystem::ClosePopup(true);
    Live(0.5);
    EXPECT_NEAR(HeightOf(read), before, 1);
}

TEST_F(ChatWindow, EveryOpeningShowsNewMessagesUnlessTheListIsPulled)
{
    for (int i = 0; i < 20; ++i)
        m_chat->Say("everybody", "Bert", "Sheep " + std::to_string(i));
    Open();
    const Rect list = Part("Room/List/Viewport").GetComponent<RectTransform>()->ScreenRect();
    // Opens the window and gives it a single frame of the wanted length, which leaves it still
    // growing.
    const auto openAgain = [&](double p_frame)
    {
        PopupSystem::CloseAllPopups();
        Live(0.3);
        Tap(Button());
        Frame(p_frame);
    };
    for (int i = 0; i < 30; ++i)
    {
        // The frames grow from 0.02 to 0.0345 seconds, so the thirty that follow cover between 0.6
        // and about one second of the opening.
        const double frame = 0.02 + 0.0005 * i; // the window grows in other steps each time
        openAgain(frame);
        for (int j = 0; j < 30; ++j)
            Frame(frame);
        const std::string line = "Wolf " + std::to_string(i);
        m_chat->Say("everybody", "Bert", line);
        Live(0.5);
        // At or above the lower edge of the view means visible. A row that isn't there gives -1
        // and fails as well.
        EXPECT_GE(HeightOf(line), list.m_min.y) << line;
    }

    openAgain(0.02); // it still grows when the finger comes down
    // Here the finger pulls the list 120 pixels down during the growth. That counts as reading
    // older messages, so the opening must not bring the list back to the newest one.
    for (const auto& [kind, way] : {std::pair(Input::Event::Kind::TouchDown, 0.0f), std::pair(Input::Event::Kind::TouchMove, 60.0f),
                                    std::pair(Input::Event::Kind::TouchMove, 120.0f), std::pair(Input::Event::Kind::TouchUp, 120.0f)})
        Touch(kind, list.Center() - glm::vec2(0, way));
    Live(1);
    ExpectThatAMessageMovesNothing("everybody");
}

TEST_F(ChatWindow, AMessageDuringADragMovesNothingUnderTheFinger)
{
    for (int i = 0; i < 40; ++i)
        m_chat->Say("everybody", "Bert", "Sheep " + std::to_string(i));
    Open();
    // Starts 100 pixels above the middle and moves on with each drag, so ten drags of 15 end 50
    // pixels below it.
    glm::vec2 finger = Part("Room/List/Viewport").GetComponent<RectTransform>()->ScreenRect().Center() + glm::vec2(0, 100);
    const auto drag = [&](float p_way)
    {
        finger.y -= p_way;
        Touch(Input::Event::Kind::TouchMove, finger);
    };
    Touch(Input::Event::Kind::TouchDown, finger);
    for (int i = 0; i < 10; ++i)
        drag(15);
    // The finger stays down, so the list comes to rest without being let go.
    Live(1);
    const std::string read = Lines()[3];
    const float before = HeightOf(read);
    m_chat->Say("everybody", "Bert", "A wolf");
    Live(0.5);
    drag(1);
    // The list follows the finger by its one pixel and no more. If the new row were not allowed
    // for in the drag, the content would jump by that row's height.
    EXPECT_NEAR(HeightOf(read), before - 1, 1) << read;
    // This message comes one frame before the finger lifts, so the release has to cope with the
    // longer list too.
    m_chat->Say("everybody", "Bert", "Two wolves");
    Frame();
    Touch(Input::Event::Kind::TouchUp, finger);
    Live(1);
    EXPECT_NEAR(HeightOf(read), before - 1, 5) << read;
}

TEST_F(ChatWindow, AShortListShowsNewMessagesThoughAFingerHasPulledIt)
{
    // Three messages don't fill the view, so there is nothing older to read, and a pull isn't a
    // wish to stay there.
    for (int i = 0; i < 3; ++i)
        m_chat->Say("everybody", "Bert", "Sheep " + std::to_string(i));
    Open();
    const float lowest = HeightOf("Sheep 2");
    const glm::vec2 middle = Part("Room/List/Viewport").GetComponent<RectTransform>()->ScreenRect().Center();
    Touch(Input::Event::Kind::TouchDown, middle);
    for (int i = 1; i <= 5; ++i)
        Touch(Input::Event::Kind::TouchMove, middle - glm::vec2(0, 20 * i));
    // Makes sure that the pull did move the list before the release is tried.
    EXPECT_LT(HeightOf("Sheep 2"), lowest);
    Touch(Input::Event::Kind::TouchUp, middle - glm::vec2(0, 100));
    m_chat->Say("everybody", "Bert", "A wolf"); // the list is longer than the view now
    Live(1);
    // The new message must take the place of the lowest row, unlike in a long list that was
    // scrolled to older messages.
    EXPECT_NEAR(HeightOf("A wolf"), lowest, 1);
}

TEST_F(ChatWindow, EachRoomOpensAtItsNewestMessage)
{
    JoinGuild();
    // Both rooms get the same texts, so "Sheep 39" can be compared between them.
    for (int i = 0; i < 40; ++i)
        for (const char* const room : {"guild", "everybody"})
            m_chat->Say(room, "Bert", "Sheep " + std::to_string(i));
    Open();
    const float lowest = HeightOf("Sheep 39");
    RectTransform& content = *Part("Room/List").GetComponent<ScrollView>()->m_content;
    // Scrolls the guild's list away from its end. This position must not carry over to the other
    // room, which uses the same list.
    content.SetAnchoredPosition(content.AnchoredPosition() - glm::vec2(0, 1000));
    Live(0.5);
    const glm::vec2 tab = Part("Tabs/Everybody").GetComponent<RectTransform>()->ScreenRect().Center();
    for (const auto kind : {Input::Event::Kind::TouchDown, Input::Event::Kind::TouchUp})
    {
        Input::Feed({kind, 1, tab, 0, {}});
        Frame(0.02); // in a long frame, the list would spring back before the room's messages come
    }
    Live(0.5);
    EXPECT_NEAR(HeightOf("Sheep 39"), lowest, 1);
    Write("Who counts them?");
    EXPECT_NEAR(HeightOf("Who counts them?"), lowest, 1);
}

TEST_F(ChatWindow, HostileMessagesAreShownAsPlainText)
{
    const std::string notice = ChatSystem::NoticeMarker();
    // Builds the data that a shared item carries: a type, and the item itself under "data".
    const auto shared = [](const char* p_type, const Value& p_data) { return WriteJson(Value::Of({{"type", p_type}, {"data", p_data}})); };
    // What the sender gives as text and data, and the exact text that the row must show for them.
    struct Case
    {
        std::string m_text, m_data, m_shown;
    };
    // Tags stay visible as typed. A line break becomes one space, as does the run of unprintable
    // bytes after the b, and 10,000 letters are cut to 500. Data that can't be read leaves the
    // message as plain text. A challenge with a map name the game can't use keeps its sentence
    // without the name, and a notice of unknown type shows nothing.
    const std::vector<Case> cases{
        {"<size=500>BOO</size><quad class=\"coin\">", "", "<size=500>BOO</size><quad class=\"coin\">"},
        {"a\nb\x01\x7F\xE2\x80\xAE!ereht olleH", "", "a b !ereht olleH"},
        {std::string(10'000, 'x'), "", std::string(500, 'x')},
        {"broken \xC3", "{", "broken"},
        {"no list", "[1, 2]", "no list"},
        {"no data", R"({"type": "shareReplay"})", "no data"},
        {"a number", R"({"type": 6, "data": 12})", "a number"},
        {"no replay", shared("shareReplay", "{\"id\": 1"), "no replay"},
        {"no map", shared("challenge", Value::Of({{"battle_plan_id", 1}})), "no map"},
        {"text for data", shared("challenge", "MapMeadow"), "text for data"},
        {"challenge.chat.message", shared("challenge", Value::Of({{"battle_plan_id", 1}, {"map_name_key", "<b>MapOfMine"}})),
         "Who can beat my defence of ?"},
        {"challenge.chat.message", shared("challenge", Value::Of({{"battle_plan_id", Value::NewList()}, {"map_name_key", 5}})),
         "Who can beat my defence of ?"},
        {"not a notice", notice, "not a notice"},
        {WriteJson(Value::Of({{"type", "quit"}, {"target", std::string(10'000, 'y')}})), notice, std::string(500, 'y')},
        {R"({"type": 99})", notice, ""},
        {R"({"type": [], "target": {}})", notice, ""},
        {R"({"type": "kick", "target": "<b>Bert", "sender": "Ada"})", notice, "Ada has dismissed <b>Bert from the guild."},
    };
    JoinGuild();
    Open();
    // Joining and opening may log things of their own; the check at the end is about the messages
    // only.
    ClearLog();
    for (const Case& each : cases)
    {
        // The name is hostile too: its line break becomes a space, and the unprintable end is
        // dropped.
        m_chat->Say("guild", "<b>B\nert\xE2\x80\xAE", each.m_text, each.m_data);
        Live(0.3);
        ASSERT_FALSE(Cells().empty());
        SceneObject& cell = *Cells()[0];
        EXPECT_EQ(TextIn(cell, "Message"), each.m_shown);
        EXPECT_EQ(TextIn(cell, "Name"), "<b>B ert");
        // Switched on by hand, so that the labels of the replay part are checked for rich text as
        // well.
        cell.Find("Replay")->SetActive(true);
        for (const auto& text : cell.GetComponentsInChildren<Text>(true))
            EXPECT_FALSE(text->m_richText) << text->Owner().Path();
    }
    const auto isError = [](const LogCapture::Line& p_line) { return p_line.m_level == LogLevel::Error; };
    EXPECT_TRUE(std::ranges::none_of(m_log.Lines(), isError));
}

TEST_F(ChatWindow, AReusedCellShowsNothingOfItsLastMessage)
{
    JoinGuild();
    const Value summary = Value::Of({{"id", "1"},
                                     {"map_name_key", "MapQuarry"},
                                     {"created_at", 1},
                                     {"passive_user_is_victorious", true},
                                     {"active_user", "Bert"},
                                     {"url", ""},
                                     {"passive_user_loot", Value::NewDictionary()}});
    // One cell, used without a window, is given three messages in turn, as a list does when it
    // reuses its rows.
    SceneObject& object = Instantiate(*Assets::LoadTemplate("chat/MessageCell"));
    auto& cell = *object.GetComponent<MessageCellDisplay>();
    ChatMessage message;
    // 61 seconds ago is a full minute and one second, hence "1m ago".
    message.m_createdAt = (Quorvel::Utils::Timestamp(true) - 61) * std::int64_t{1000};
    message.m_senderName = "Bert";
    message.m_text = "replay.chat.message";
    // The summary is written as JSON first and then put as a string into the outer JSON, so it has
    // to be read in two steps.
    message.m_data = WriteJson(Value::Of({{"type", "shareReplay"}, {"data", WriteJson(summary)}}));
    cell.UpdateCell(message);
    EXPECT_TRUE(object.Find("Replay")->IsActiveSelf());
    EXPECT_EQ(TextIn(object, "Message"), "Watch how Bert attacked Old Quarry!");
    EXPECT_EQ(TextIn(object, "Replay/Button/Label"), "Watch: Old Quarry");
    EXPECT_EQ(TextIn(object, "Age"), "1m ago");

    // The id decides and not the name, which is still "Bert".
    message.m_senderId = AuthenticationSystem::UserID();
    cell.UpdateCell(message);
    EXPECT_EQ(TextIn(object, "Name"), "You") << "she was called Bert before";

    message.m_kind = ChatMessage::Kind::Admin;
    // One second younger: 61 - 1 = 60 seconds. The label must become empty and not keep the age of
    // the message before.
    message.m_createdAt += 1000;
    message.m_text = "Maintenance at noon";
    cell.UpdateCell(message);
    // A message from the administration has neither a sender nor a replay, so both parts must be
    // hidden again.
    EXPECT_FALSE(object.Find("Replay")->IsActiveSelf());
    EXPECT_FALSE(object.Find("Name")->IsActiveSelf());
    EXPECT_EQ(TextIn(object, "Age"), "") << "a minute old";
}

TEST_F(ChatWindow, RequestsToJoinAreAnsweredOneByOne)
{
    using Quorvel::RequestManager;
    RequestManager::BatchEvent("team_create",
                               Value::Of({{"name", "The Lanterns"}, {"banner", 0}, {"symbol", 0}, {"complete_with_premium", true}}));
    RequestManager::BatchSend();
    Live(70); // until a neighbour asks to join
    RequestManager::BatchEvent("team_requesters");
    RequestManager::BatchSend();
    Live(0.5);
    GuildApplyListContainer::List requests = GuildApplyListContainer::GuildApplyList();
    // The order built below counts on exactly one real request.
    ASSERT_EQ(requests.size(), 1u);
    JoinGuild(Session::UserCurrent()->Guild()->ID()); // the same guild, with this test's chat room
    const std::string neighbour = requests[0]->Nick();
    // Bert goes in at 0, before the neighbour; the list then has two entries, so Cleo's place at 2
    // is its end. The order is Bert, the neighbour, Cleo.
    for (const char* const nick : {"Bert", "Cleo"}) // the server knows neither, as if they had withdrawn
        requests.insert(requests.begin() + (nick[0] == 'B' ? 0 : 2), GuildApply::ParseApply(Value::Of({{"id", nick}, {"nick", nick}})));
    GuildApplyListContainer::SetGuildApplyList(requests);
    EXPECT_EQ(TextIn(Button(), "Badge/Number"), "!");
    Open();
    // The same cell shows one request after another, so this reference serves until the last one
    // is answered.
    SceneObject& cell = Part("Room/Requests/ApplyCell");
    const auto name = [&] { return TextIn(cell, "Content/Name"); };
    const auto answer = [&](const char* p_button)
    {
        Tap(*cell.Find(p_button));
        Frame();
    };
    Tap(Part("Tabs/Everybody"));
    Live(0.5);
    // Requests belong to the guild's room and are hidden in the other one.
    EXPECT_FALSE(cell.IsActive());
    Tap(Part("Tabs/Guild"));
    Live(0.5);
    EXPECT_EQ(name(), "Bert");
    answer("Content/Accept");
    Live(1);
    EXPECT_EQ(name(), neighbour) << "the server refuses, and the game asks it who still waits";
    // The game has replaced its list with the server's, which lacks Bert and Cleo, so all three
    // are put back.
    GuildApplyListContainer::SetGuildApplyList(requests);
    Live(3);
    // Makes the server fail the first rejection. Bert stays and a hint appears; the second try
    // gets through and moves on to the neighbour.
    m_server->Control().Add({.m_request = "team_decline", .m_status = 500});
    answer("Content/Reject");
    EXPECT_EQ(m_world->FindComponents<HelpInfo>().size(), 1u) << "she reads why he still waits";
    Live(1);
    EXPECT_EQ(name(), "Bert");
    answer("Content/Reject");
    Live(1);
    EXPECT_EQ(name(), neighbour);

    answer("Content/Profile");
    Live(0.5);
    EXPECT_EQ(PopupSystem::CurrentPopup()->Name(), "UIPopupUserProfile");
    // Closes only the profile, so the chat below it can be used again.
    PopupSystem::ClosePopup(true);
    Live(0.5);

    answer("Content/Accept");
    // One frame after the answer the guild already counts two, while the cell keeps his name for a
    // moment before Cleo follows.
    EXPECT_EQ(name(), neighbour) << "he is seen in";
    EXPECT_THAT(Session::UserCurrent()->Guild()->Members(), testing::SizeIs(2));
    Live(1);
    EXPECT_EQ(name(), "Cleo");
    answer("Content/Reject");
    Live(1);
    // With no request left the cell is removed, so neither the reference to it nor the two lambdas
    // may be used after this.
    EXPECT_EQ(Part("Room/Requests").ChildCount(), 0u);
}
