/*
 * Runs ChatSystem frame by frame against a FakeChatService and checks both what the player sees
 * and which calls reach the service. A test starts with three rooms and the player Ada, who has no
 * guild yet; JoinGuild and SwitchTo then choose the room, and Settle lets the answers arrive. What
 * was said before a room is entered has to come from its history, what is said later through the
 * service's message callback. Room texts are compared newest first. TakeCalls empties the record,
 * so a comparison of calls covers just what happened since the previous one.
 */
#include "engine/platform/Application.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "social/Guild.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/FakeChatService.h"
#include "social/chat/GameChat.h"

namespace
{
using Calls = std::vector<std::string>;

class ChatSystemTest : public SessionFixture
{
public:
    ChatSystemTest()
    {
        m_settings.m_chatNoticeMarker = "abcdefghijklmnopqrstuvwxyz0123";
        m_settings.m_ChatAppIDDev = "dev";
        m_settings.m_ChatAppIDQA = "qa";
        m_chat->AddRoom("everybody", true);
        m_chat->AddRoom("other guild", false);
        // Has to stay the last room added, because tests reach the owls' history as
        // m_rooms.back().
        m_chat->AddRoom("owls", false);
        // Ada has no guild at this point, so the chat itself has to change this to the global type
        // once the player is known; one of the tests checks that.
        GameChat::currentChatType = ChatType::GuildChatType;
        SceneObject::Create("Chat").AddComponent<ChatSystem>();
        AuthenticationSystem::SetUserID("id of Ada");
        Player().SetNickName("Ada");
        Player().m_globalChatChannel = "everybody";
        // Frames pass here without a UserUpdateEvent, and the chat must not ask the service for
        // anything during them.
        Settle();
    }
    ~ChatSystemTest() override
    {
        // Popups, service and application state are reached through static functions and so can
        // outlast the fixture. A "Chat" window left in the stack, for example, would make SwitchTo
        // skip opening its own.
        PopupSystem::CloseAllPopups();
        ChatService::Use(nullptr);
        Application::Reset();
    }

    /// Runs enough frames for all answers to arrive.
    void Settle()
    {
        // Twelve frames of 0.04 s are 0.48 s of game time. Entering a room is a chain in which one
        // answer leads to the next call (connect, nickname, groups, history), so a single frame
        // would not complete it.
        for (int i = 0; i < 12; ++i)
            m_world.Frame(0.04);
    }
    void JoinGuild(const std::string& p_room = "owls")
    {
        // The room is found by chat_channel_url, so p_room must be a URL that was given to
        // AddRoom. Id and name stay the same, so joining with another p_room changes nothing but
        // the channel.
        const Value guild = Value::Of({{"id", "g1"}, {"name", "Owls"}, {"banner", 1}, {"symbol", 1}, {"chat_channel_url", p_room}});
        Player().SetGuild(Guild::ParseGuild(guild, true));
        NotificationSystem::Publish(UserUpdateEvent());
        Settle();
    }
    /// As the player does in the chat's window, without which the chat returns to the guild's room.
    void SwitchTo(ChatType p_room)
    {
        // The window stays in the stack after the first call, so later calls only change the room.
        if (!PopupSystem::PopupInStack("Chat"))
        {
            auto& window = SceneObject::Create("Window").AddComponent<Popup>();
            window.m_name = "Chat";
            PopupSystem::ShowPopup(&window.Owner(), BlurMode::NoBlur, false, false);
        }
        // The type has to be set first, since UpdateConnect goes to the room that it names.
        GameChat::currentChatType = p_room;
        ChatSystem::UpdateConnect();
        Settle();
    }
    // Joins the texts with commas in the order of the list, so "b, a" means that b is the newer
    // message. p_messages must not be null.
    static std::string Texts(const ChatSystem::Messages* p_messages)
    {
        std::string texts;
        for (const ChatMessagePtr& message : *p_messages)
            texts += (texts.empty() ? "" : ", ") + message->m_text;
        return texts;
    }
    static std::string GuildRoom() { return Texts(ChatSystem::GuildMessages()); }
    static std::string Everybody() { return Texts(ChatSystem::GeneralMessages()); }
    // The plan's id is what tells two challenges of one player apart; the map is the same in all
    // of them.
    static std::string ChallengeData(const std::string& p_plan)
    {
        return R"({"type": "challenge", "data": {"battle_plan_id": ")" + p_plan + R"(", "map_name_key": "MapForest"}})";
    }

    // This initializer runs before the constructor's body, so the fake is already in place when
    // the body adds rooms and creates the ChatSystem component.
    const std::shared_ptr<FakeChatService> m_chat = FakeChatService::Install();
};

TEST_F(ChatSystemTest, EntersTheGuildsRoomOnceAndHearsWhatIsSaid)
{
    EXPECT_EQ(m_chat->TakeCalls(), Calls()) << "nothing is asked before the player is known";
    m_chat->Say("owls", "Bertram", "Good evening");
    JoinGuild();
    // There is no "open" or "enter" here: a guild's room comes with the answer to "groups", and
    // its history can be asked for directly. Only the open room needs those two calls.
    const Calls entering = {"init dev", "connect id of Ada", "nickname Ada", "groups", "history owls"};
    EXPECT_EQ(m_chat->TakeCalls(), entering);
    JoinGuild();
    EXPECT_EQ(m_chat->TakeCalls(), Calls()) << "the same room is not entered twice";

    const auto heard = Counter<ChatMessageEvent>::Make();
    const auto announced = Counter<AdminChatMessageEvent>::Make();
    m_chat->Say("owls", "Bertram", "Anybody here?");
    m_chat->Notice("owls", ChatMessageType::join, "Cleo");
    m_chat->Administrate("owls", "Maintenance at noon");
    m_chat->Say("other guild", "Dora", "Not for owls");
    Settle();
    ChatSystem::SendMessage("I am", "");
    Settle();
    // The new name must not touch the message sent before it, so the third event still says "Ada".
    // The next message carries "Countess Ada", which means that the service has learnt the name by
    // then.
    Player().SetNickName("Countess Ada");
    EXPECT_EQ(GuildRoom(), R"(I am, Maintenance at noon, {"type":1,"target":"Cleo"}, Anybody here?, Good evening)");
    // Five things were said or sent, but one was for another guild's room and the administrator's
    // raises an event of its own. That leaves Bertram's, the join notice and Ada's.
    ASSERT_EQ(heard->m_events.size(), 3u);
    EXPECT_EQ(heard->m_events[0].m_type, ChatMessageType::unknown);
    EXPECT_EQ(heard->m_events[1].m_type, ChatMessageType::join);
    EXPECT_EQ(heard->m_events[2].m_message->m_senderName, "Ada");
    EXPECT_EQ(announced->Take(), 1);
    ChatSystem::SendMessage("Call me countess", "");
    Settle();
    EXPECT_EQ(ChatSystem::GuildMessages()->front()->m_senderName, "Countess Ada");
}

TEST_F(ChatSystemTest, WithoutAGuildThePlayerTalksToEverybody)
{
    // Six messages go into the open room. The replay, the challenge and the join notice are left
    // out when it is shown; the notice without a type, the administrator's message and the plain
    // one stay.
    m_chat->Say("everybody", "Bertram", "replay.chat.message", R"({"type": "shareReplay", "data": "{}"})");
    m_chat->Say("everybody", "Bertram", "challenge.chat.message", ChallengeData("p1"));
    m_chat->Notice("everybody", ChatMessageType::join, "Cleo");
    m_chat->Say("everybody", "", R"({"target": "all"})", ChatSystem::NoticeMarker());
    m_chat->Administrate("everybody", "Welcome");
    m_chat->Say("everybody", "Bertram", "Hello");
    NotificationSystem::Publish(UserUpdateEvent());
    Settle();
    EXPECT_EQ(GameChat::currentChatType, ChatType::GlobalChatType);
    EXPECT_EQ(Everybody(), R"(Hello, Welcome, {"target": "all"})") << "what belongs to guilds has no place here";
    JoinGuild();
    EXPECT_EQ(GameChat::currentChatType, ChatType::GuildChatType) << "his guild comes first";
    SwitchTo(ChatType::GlobalChatType);
    // The owls' room is not the current one, so this is not kept when it is heard. It appears
    // after the switch because the history is loaded again, and the global list is emptied by the
    // same switch.
    m_chat->Say("owls", "Dora", "Psst");
    Settle();
    EXPECT_EQ(GuildRoom(), "") << "the other room is not open";
    SwitchTo(ChatType::GuildChatType);
    EXPECT_EQ(GuildRoom(), "Psst");
    EXPECT_EQ(Everybody(), "");
}

TEST_F(ChatSystemTest, KeepsAHundredMessages)
{
    // Of 1 to 150 the newest hundred are 51 to 150, so the last entry is "51". One more message
    // pushes that out and "52" becomes the last.
    for (int i = 1; i <= 150; ++i)
        m_chat->Say("owls", "Bertram", std::to_string(i));
    JoinGuild();
    ASSERT_EQ(ChatSystem::GuildMessages()->size(), 100u);
    EXPECT_EQ(ChatSystem::GuildMessages()->back()->m_text, "51");
    m_chat->Say("owls", "Bertram", "new");
    Settle();
    ASSERT_EQ(ChatSystem::GuildMessages()->size(), 100u);
    EXPECT_EQ(ChatSystem::GuildMessages()->front()->m_text, "new");
    EXPECT_EQ(ChatSystem::GuildMessages()->back()->m_text, "52");
}

TEST_F(ChatSystemTest, ANewChallengeReplacesThePlayersOldOnes)
{
    const auto challenge = [&](const std::string& p_name, const std::string& p_plan)
    { return m_chat->Say("owls", p_name, "challenge.chat.message", ChallengeData(p_plan)); };
    // A challenge is replaced only by a newer one with the same sender and the same plan. Of these
    // four just the first is outdated: Ada repeated p1, Bertram's p1 is from another sender, and
    // p2 is another plan.
    const auto oldest = challenge("Ada", "p1");
    const auto newer = challenge("Ada", "p1");
    const auto foreign = challenge("Bertram", "p1");
    const auto other = challenge("Ada", "p2");
    JoinGuild();
    // The elements are shared pointers, so this compares the very messages and not their texts,
    // which are all the same here.
    const ChatSystem::Messages loaded = {other, foreign, newer};
    EXPECT_EQ(*ChatSystem::GuildMessages(), loaded);
    EXPECT_EQ(m_chat->TakeCalls().back(), "delete owls " + oldest->m_id);

    const auto removed = Counter<RemoveChatMessageEvent>::Make();
    ChatSystem::SendMessage("challenge.chat.message", ChallengeData("p1"));
    Settle();
    // The old challenge is deleted after the new one has been sent. The list then holds the new
    // p1, Ada's p2 and Bertram's p1, which makes three entries with p2 at index 1.
    const Calls calls = {"send owls challenge.chat.message", "delete owls " + newer->m_id};
    EXPECT_EQ(m_chat->TakeCalls(), calls);
    ASSERT_EQ(removed->m_events.size(), 1u);
    EXPECT_EQ(removed->m_events[0].m_message, newer);
    ASSERT_EQ(ChatSystem::GuildMessages()->size(), 3u);
    EXPECT_EQ((*ChatSystem::GuildMessages())[1], other);
    challenge("Bertram", "p1");
    Settle();
    EXPECT_EQ(ChatSystem::GuildMessages()->size(), 4u) << "another player's replaces nothing";
}

TEST_F(ChatSystemTest, TheNewestChallengeStaysWhenAnswersComeLate)
{
    const auto challenge = [&] { return m_chat->Say("owls", "Ada", "challenge.chat.message", ChallengeData("p1")); };
    const auto old = challenge(), newest = challenge();
    JoinGuild();
    for (const ChatMessagePtr& late : {newest, old}) // both are in the history, too
    {
        // A copy has the same id but another address. The list must still hold the original
        // pointer afterwards, so a message that is already known is not added again, and the old
        // challenge does not come back or push out the newest.
        m_chat->Tell(std::make_shared<const ChatMessage>(*late));
        Settle();
        EXPECT_EQ(*ChatSystem::GuildMessages(), ChatSystem::Messages{newest});
        EXPECT_EQ(m_chat->m_rooms.back().m_messages, ChatSystem::Messages{newest}) << "what others see";
    }
}

TEST_F(ChatSystemTest, AChallengeBeforeTheHistoryReplacesTheOldOne)
{
    JoinGuild();
    const auto old = m_chat->Say("owls", "Ada", "challenge.chat.message", ChallengeData("p1"));
    m_chat->Say("owls", "Bertram", "Too easy");
    SwitchTo(ChatType::GlobalChatType);
    m_chat->TakeCalls();
    // No Settle between these steps: the challenge is sent while the history is still on its way.
    // The old challenge is in that history and has to be dropped and deleted even though the new
    // one was sent before it was known.
    GameChat::currentChatType = ChatType::GuildChatType;
    ChatSystem::UpdateConnect();
    ChatSystem::SendMessage("challenge.chat.message", ChallengeData("p1"));
    Settle();
    EXPECT_EQ(GuildRoom(), "challenge.chat.message, Too easy");
    const Calls calls = {"history owls", "send owls challenge.chat.message", "delete owls " + old->m_id};
    EXPECT_EQ(m_chat->TakeCalls(), calls);
}

TEST_F(ChatSystemTest, CountsUnreadMessages)
{
    JoinGuild();
    const auto last = m_chat->Say("owls", "Bertram", "seen");
    // The timestamp is in whole seconds and the message's time in milliseconds. Each message is
    // one second later than the one before, so those that follow are newer than the one read.
    // Ada's own does not count, which leaves two.
    Player().m_chatTimestamp = static_cast<int>(last->m_createdAt / 1000);
    m_chat->Say("owls", "Ada", "from another device");
    m_chat->Say("owls", "Bertram", "new");
    m_chat->Administrate("owls", "new, too");
    Settle();
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 2);
    // With "groups" failing the other guild's room cannot be entered, and the count must not fall
    // back on the room that was left.
    m_chat->m_failing = {"groups"};
    JoinGuild("other guild");
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 0) << "these were the owls' messages";
    m_chat->m_failing.clear();
    JoinGuild();
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 2);
    // Neither an event nor a frame follows, so the count has to look at the player's guild at the
    // moment it is asked.
    Player().SetGuild(nullptr);
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 0) << "it is no longer his guild";
}

TEST_F(ChatSystemTest, WhoReturnsToHisGuildFindsWhatItWroteWithoutHim)
{
    JoinGuild();
    SwitchTo(ChatType::GlobalChatType);
    PopupSystem::CloseAllPopups();
    Settle();
    Player().SetGuild(nullptr);
    NotificationSystem::Publish(UserUpdateEvent());
    // Add stores the message without calling the game, so the room can show it only by loading the
    // history again after the return.
    m_chat->Add({ChatMessage::Kind::User, {}, 0, "owls", "Come back!", {}, "id of Bertram", "Bertram"}); // only members hear it
    JoinGuild();
    EXPECT_EQ(GuildRoom(), "Come back!");
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 1);
}

TEST_F(ChatSystemTest, CountsMessagesOfTheSameSecondAsTheLastReadOne)
{
    JoinGuild();
    Player().SetLoginState(LoginStatus::IsLogged);
    const auto say = [this](const char* p_name)
    {
        // Add puts 1000 on top of this, so each message gets the time 1'700'000'001'000 and only
        // their order can tell read from unread.
        m_chat->m_now = 1'700'000'000'000; // a server may tell only the second
        const auto message = m_chat->Say("owls", p_name, "Hello");
        Settle();
        return message;
    };
    const auto read = say("Bertram");
    say("Ada");
    ChatSystem::MarkAsRead();
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 0);
    say("Bertram");
    say("Cleo");
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 2);
    // With the read message gone, the reloaded history has no place from which to count. The
    // messages left are of the same second as the last read one, and by time alone none is newer.
    m_chat->Delete(m_chat->m_rooms.back().m_channel, read);
    m_chat->FailToReconnect();
    Settle();
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 0) << "only the time is left to compare";
}

TEST_F(ChatSystemTest, AMessageBeforeTheHistoryMarksNoOlderOnesAsRead)
{
    JoinGuild();
    Player().SetLoginState(LoginStatus::IsLogged);
    m_chat->Say("owls", "Bertram", "Before the call");
    Settle();
    Application::SetPaused(true);
    Application::SetPaused(false);
    // After the pause the history fails to load, so the room knows only what is said from now on.
    // MarkAsRead must not move the mark then: when the history does arrive, both messages still
    // count as unread.
    m_chat->m_failing = {"history"};
    ChatSystem::UpdateConnect(); // the player opens the chat
    Settle();
    m_chat->Say("owls", "Bertram", "After it");
    Settle();
    EXPECT_EQ(GuildRoom(), "After it");
    ChatSystem::MarkAsRead();
    m_chat->m_failing.clear();
    ChatSystem::UpdateConnect();
    Settle();
    EXPECT_EQ(ChatSystem::NewMessagesCount(), 2);
}

TEST_F(ChatSystemTest, AMessageWaitsForItsRoom)
{
    JoinGuild();
    SwitchTo(ChatType::GlobalChatType);
    m_chat->TakeCalls();
    Player().SetGuild(nullptr);
    JoinGuild("other guild");
    GameChat::currentChatType = ChatType::GuildChatType;
    ChatSystem::UpdateConnect();
    // Sent before any answer could arrive, so the message has to be held until the new guild's
    // room is entered. The order of the calls shows that it goes out after the history was asked
    // for.
    ChatSystem::SendMessage("Hello", "");
    Settle();
    const Calls calls = {"groups", "history other guild", "send other guild Hello"};
    EXPECT_EQ(m_chat->TakeCalls(), calls) << "not to the guild that he has left";
    EXPECT_EQ(GuildRoom(), "Hello");
}

TEST_F(ChatSystemTest, ComesBackAfterALostConnectionAndAPause)
{
    m_chat->Say("owls", "Bertram", "Hello");
    JoinGuild();
    m_chat->TakeCalls();
    m_chat->FailToReconnect();
    // One frame is enough to empty the room but not for the new history to arrive.
    m_world.Frame(0.04);
    EXPECT_EQ(GuildRoom(), "");
    Settle();
    EXPECT_EQ(GuildRoom(), "Hello");
    // A lost connection costs just the history: the game neither connects nor looks for the
    // guild's channel again.
    const Calls reload = {"history owls"};
    EXPECT_EQ(m_chat->TakeCalls(), reload);

    Application::SetPaused(true);
    Application::SetPaused(false);
    NotificationSystem::Publish(UserUpdateEvent());
    Settle();
    EXPECT_EQ(GuildRoom(), "Hello");
    EXPECT_EQ(m_chat->TakeCalls().back(), "history owls");
}

TEST_F(ChatSystemTest, AnotherAccountOrServerStartsAnew)
{
    JoinGuild();
    ChatSystem::SendMessage("I was Ada", "");
    Settle();
    m_chat->TakeCalls();
    AuthenticationSystem::SetUserID("id of Eve");
    Player().SetNickName("Eve");
    JoinGuild("other guild");
    // Another user means a new connection but no new "init"; that is repeated only when the
    // server, and with it the app id, changes.
    const Calls other = {"connect id of Eve", "nickname Eve", "groups", "history other guild"};
    EXPECT_EQ(m_chat->TakeCalls(), other);
    EXPECT_EQ(GuildRoom(), "");

    RequestManager::SetServer(ServerType::Staging);
    NotificationSystem::Publish(UserUpdateEvent());
    Settle();
    EXPECT_EQ(m_chat->TakeCalls().front(), "init qa");
}

TEST_F(ChatSystemTest, FailuresAreNotedAndNothingIsStored)
{
    const auto loaded = Counter<LoadPreviousMessageEvent>::Make();
    m_chat->Say("owls", "Bertram", "Hello");
    // The fake stores nothing for a failing "send", so an empty room shows that the game does not
    // display a message before the service has accepted it.
    m_chat->m_failing = {"history", "send"};
    JoinGuild();
    ChatSystem::SendMessage("Hi", "");
    Settle();
    EXPECT_EQ(GuildRoom(), "");
    EXPECT_EQ(loaded->Take(), 0);
    EXPECT_EQ(m_log.Count("The chat channel owls doesn't tell its history"), 1);
    EXPECT_EQ(m_log.Count("The chat channel owls did not take \"Hi\""), 1);
}

TEST_F(ChatSystemTest, ARoomThatCouldNotBeEnteredIsTriedAgain)
{
    m_chat->Say("owls", "Bertram", "Hello");
    // Each round lets the steps before the named one succeed, so the failure moves one step
    // further along the chain. Afterwards UpdateConnect alone, without a new event, must be enough
    // to finish the entry.
    for (const char* const step : {"connect", "nickname", "groups", "history"})
    {
        m_chat->m_failing = {step};
        JoinGuild();
        EXPECT_EQ(GuildRoom(), "") << step;
    }
    m_chat->m_failing.clear();
    ChatSystem::UpdateConnect();
    Settle();
    EXPECT_EQ(GuildRoom(), "Hello");

    m_chat->Say("everybody", "Cleo", "Welcome");
    for (const char* const step : {"open", "enter"})
    {
        m_chat->m_failing = {step};
        SwitchTo(ChatType::GlobalChatType);
        EXPECT_EQ(Everybody(), "") << step;
    }
    m_chat->m_failing.clear();
    SwitchTo(ChatType::GlobalChatType);
    EXPECT_EQ(Everybody(), "Welcome");
}

TEST_F(ChatSystemTest, IgnoresMalformedMessageData)
{
    // A type may be given as a name, a number or a number in a string. An unknown number such as
    // 8, or a value of another kind, yields unknown.
    const std::pair<const char*, ChatMessageType> types[] = {{R"({"type": "kick"})", ChatMessageType::kick},
                                                             {R"({"type": 7})", ChatMessageType::challenge},
                                                             {R"({"type": "3"})", ChatMessageType::promote},
                                                             {R"({"type": 8})", ChatMessageType::unknown},
                                                             {R"({"type": {"a": 1}})", ChatMessageType::unknown},
                                                             {R"([1])", ChatMessageType::unknown},
                                                             {"kick", ChatMessageType::unknown}};
    for (const auto& [text, type] : types)
        EXPECT_EQ(ChatSystem::ReadType(ReadJson(text).m_value), type) << text;

    std::string plan, map;
    // From no data at all to a challenge that lacks only its map: a plan without a map is refused
    // as well.
    for (const char* data : {"", "no JSON", "[]", R"({"data": "text"})", R"({"data": {"battle_plan_id": "p"}})"})
        EXPECT_FALSE(ChatSystem::ParseChallengeMessage(m_chat->Say("owls", "Eve", "challenge.chat.message", data), plan, map)) << data;
    EXPECT_TRUE(ChatSystem::ParseChallengeMessage(m_chat->Say("owls", "Eve", "challenge.chat.message", ChallengeData("p")), plan, map));
    EXPECT_EQ(plan + " " + map, "p MapForest");
}
} // namespace
