// Two players on one server: Ann plays the whole game, Bert only sends requests.
#include "app/popups/CampVisit.h"
#include "engine/object/Json.h"
#include "engine/platform/Application.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "server/Member.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/GameChat.h"

#include <gmock/gmock.h>

namespace
{
using Quorvel::RequestManager;
using testing::ElementsAre;

// Tests the guild chat against a server, with Ann in the running game and Bert as a bare Member
// who sends requests. FoundGuild and MeetBert set up the guild and its room, Say and OpenChat act
// as Ann, and Heard and Number read back what her game knows. The stories cover a restart of the
// game, the unread count after each way of leaving the window, and the limit on fast writing.
// Requests need time to be answered, so the helpers let the game live a little after each step.
class ChatStory : public CampVisit
{
protected:
    // The chat type is static; a test that ends in the global room would pass that on to the next
    // one.
    ~ChatStory() override { GameChat::currentChatType = ChatType::GuildChatType; }

    void Ask(const char* p_request, const Value& p_data)
    {
        RequestManager::BatchEvent(p_request, p_data);
        RequestManager::BatchSend();
        Live(0.2);
    }
    void FoundGuild()
    {
        Ask("team_create",
            Value::Of({{"name", "The Lanterns"}, {"banner", 1}, {"symbol", 2}, {"language", "english"}, {"complete_with_premium", true}}));
        ASSERT_TRUE(Session::IsGuildChatAvailable());
        ChatSystem::DisplayChat(true);
        EXPECT_EQ(GameChat::currentChatType, ChatType::GuildChatType) << "a founder talks to his guild";
        Live(1);
    }
    /// Founds a guild with Bert. Returns its room.
    std::string MeetBert()
    {
        FoundGuild();
        // Join returns 0 on success; Say on a Member does too, and gives 403 when he isn't in the
        // guild.
        EXPECT_EQ(m_bert.Join(Session::UserCurrent()->Guild()->ID()), 0);
        Ask("team_accept", Value::Of({{"user_id", m_bert.m_id}}));
        Live(2);
        // FoundGuild leaves the chat open, and messages seen there wouldn't count as unread.
        PopupSystem::CloseAllPopups();
        Live(0.5);
        return Session::UserCurrent()->Guild()->ChatChannelURL();
    }
    void OpenChat(const char* p_room)
    {
        Tap(*m_world->Find("Interface/Chat"));
        Live(1);
        Tap(PopupPart(std::string("Window/Frame/Tabs/") + p_room));
        Live(1.5);
    }
    /// The unread messages, once the news has come. The button itself may show "!" instead: neighbours ask to join the guild.
    int Number()
    {
        // With the window closed, messages are fetched within ten seconds, so eleven are sure to
        // include a fetch.
        Live(11);
        return ChatSystem::NewMessagesCount();
    }
    void Say(const std::string& p_text)
    {
        ChatSystem::SendMessage(p_text, "");
        Live(0.2);
    }
    /// The guild's messages, the newest first. A notice is given as its kind and the member.
    static std::vector<std::string> Heard()
    {
        std::vector<std::string> heard;
        for (const ChatMessagePtr& message : *ChatSystem::GuildMessages())
        {
            // Plain messages pass through the parser too, but its result is used only for notices.
            // A notice of type 1 about Bert becomes "1 Bert", anything else "Ann: Welcome".
            const Value notice = ReadJson(message->m_text).m_value;
            heard.push_back(message->m_data == ChatSystem::NoticeMarker() ? notice["type"].ToText() + " " + notice["target"].AsText()
                                                                          : message->m_senderName + ": " + message->m_text);
        }
        return heard;
    }

    // The base class is built before this member, so m_server is there to give its address.
    Member m_bert{m_server->Address(), "Bert"};
};

TEST_F(ChatStory, AGuildOfTwoTalksAndRemembers)
{
    FoundGuild();
    const auto guild = Session::UserCurrent()->Guild();
    const std::string room = guild->ChatChannelURL();
    Say("Is anybody here?");
    EXPECT_EQ(m_bert.Say(room, "Me!"), 403) << "he is no member yet";
    EXPECT_EQ(m_bert.Join(guild->ID()), 0);
    Ask("team_accept", Value::Of({{"user_id", m_bert.m_id}}));
    EXPECT_EQ(m_bert.Say(room, "Me!"), 0);
    Live(1.5);
    Say("Welcome");
    // Newest first. Bert's refused "Me!" is missing, and the notice of his joining stands between
    // Ann's first message and his own.
    const auto all = ElementsAre("Ann: Welcome", "Bert: Me!", "1 Bert", "Ann: Is anybody here?");
    EXPECT_THAT(Heard(), all) << "each once";
    // The member list may lag behind: either the guild knows that it needs an update, or it
    // already counts two.
    EXPECT_TRUE(Session::UserCurrent()->Guild()->NeedMemberUpdate() || Session::UserCurrent()->Guild()->Size() == 2);

    PopupSystem::CloseAllPopups();
    // Ends the program and starts it again. The installation and the scene source have to be set
    // up anew before the camp can be reached.
    EndGame();
    Restart();
    StartGame();
    InstallEverything();
    m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
    ASSERT_TRUE(ReachCamp());
    Live(2);
    EXPECT_THAT(Heard(), all);
    const int unread = ChatSystem::NewMessagesCount();
    // Built from the first Member, so the server still knows him as Bert of this guild, but with
    // the address asked for again after the restart.
    Member bert(m_server->Address(), m_bert);
    EXPECT_EQ(bert.Say(room, "You are back"), 0);
    Live(11);
    EXPECT_EQ(Heard().front(), "Bert: You are back") << "the window is closed, so it comes within ten seconds";
    EXPECT_EQ(ChatSystem::NewMessagesCount(), unread + 1);
    EXPECT_EQ(m_log.Count("chat"), 0);
}

TEST_F(ChatStory, TheButtonCountsTheUnseenMessagesWhicheverWayTheWindowEnds)
{
    const std::string room = MeetBert();
    const auto write = [&](int p_count)
    {
        for (int i = 0; i < p_count; ++i)
            EXPECT_EQ(m_bert.Say(room, "Hello"), 0);
    };
    // The message is written and the server's clock moved while the game is paused, so on its
    // return the game finds both at once.
    const auto leaveFor = [&](double p_seconds)
    {
        Application::SetPaused(true);
        write(1);
        SetServerDate(ServerDate() + p_seconds);
        Application::SetPaused(false);
        Live(1);
        ASSERT_TRUE(ReachCamp());
        Live(2);
    };
    struct Way
    {
        const char* m_name;
        std::function<void()> m_leave;
        int m_written = 0; ///< messages that come on this way
    };
    const std::vector<Way> ways{
        {"the X", [&] { Tap(PopupPart("Window/Close")); }},
        {"the back key", [&] { PressBackKey(); }},
        {"a tap beside the window", [&] { Tap(glm::vec2(100, 100)); }},
        {"a harvest", [&] { ChatSystem::DisplayChat(false); }},
        {"another window in its place", [&] { PopupSystem::CloseAllPopups(); }},
        {"another scene",
         [&]
         {
             Session::LoadUserOutpost(Session::FindMap("MapMeadow"));
             ASSERT_TRUE(WaitFor("Interface/Practice"));
             Session::LoadUserCamp();
             Live(1);
             ASSERT_TRUE(ReachCamp());
             Live(2);
         }},
        {"a short stay away", [&] { leaveFor(20); }, 1},
        {"a long stay away", [&] { leaveFor(200); }, 1},
        {"the end of the program", [&] { ComeBack(); }},
    };
    EXPECT_EQ(Number(), 0) << "she has seen Bert come in";
    // Nine ways with two tabs make eighteen rounds. Each one starts from a count of 0 and must
    // leave it at 0 for the next.
    for (const auto& [name, leave, written] : ways)
        for (const char* const tab : {"Guild", "Everybody"})
        {
            SCOPED_TRACE(std::string(name) + ", " + tab);
            write(1);
            EXPECT_EQ(Number(), 1);
            OpenChat(tab);
            write(2);
            Live(1.5);
            Say("I see");
            leave();
            // The two messages written while the window was open are unseen only if the other tab
            // was shown. A long stay away from "Everybody" gives 1 + 2 = 3, from "Guild" 1 + 0 =
            // 1; one more message then makes 4 or 2.
            const int unseen = written + (tab == std::string("Guild") ? 0 : 2);
            EXPECT_EQ(Number(), unseen);
            write(1);
            EXPECT_EQ(Number(), unseen + 1);
            // Looking at the guild's room marks everything as seen.
            OpenChat("Guild");
            PopupSystem::CloseAllPopups();
            EXPECT_EQ(Number(), 0);
        }
}

TEST_F(ChatStory, WritingTooFastShowsAWarningAndKeepsTheText)
{
    FoundGuild();
    const auto isTold = [this]
    {
        const auto labels = m_world->FindComponents<Text>();
        return std::ranges::any_of(labels, [](const auto& p_label) { return p_label->m_text.starts_with("Not so fast!"); });
    };
    // Ten messages, 0.2 seconds apart, are still allowed; the eleventh is refused.
    for (int i = 0; i < 10; ++i)
        Say(std::to_string(i));
    EXPECT_FALSE(isTold());
    Say("And one more");
    EXPECT_TRUE(isTold());
    // The refused text is back in the field, and the newest message in the room is still the
    // tenth, "9".
    EXPECT_EQ(PopupSystem::CurrentPopup()->GetComponentInChildren<InputField>()->m_text, "And one more");
    EXPECT_EQ(Heard().front(), "Ann: 9");
    EXPECT_EQ(m_log.Count("chat"), 0);
}
} // namespace
