/*
 * Checks ServerChat against a local HTTP server: how often it asks for news, which messages it
 * passes on, and how it reports errors. Connect brings the chat into the owls' room, Answer sets
 * what the server replies from then on, and Live lets game time pass and returns what the
 * callbacks have collected in m_heard. One reply serves all requests, so a message in it can be
 * delivered again with each request until Answer is called anew.
 */
#include "engine/platform/ServerChat.h"

#include "net/NetFixture.h"

#include <gmock/gmock.h>

namespace
{
/// The game's chat service without the rest of the game.
class ServerChatTest : public NetFixture
{
public:
    ServerChatTest()
    {
        // Evaluated again for each session that is asked for, so a test signs the player out just
        // by clearing m_token.
        ServerChat::m_session = [this] { return ServerChat::Session{m_server.Address(), m_token}; };
        m_chat->m_onMessage = [this](const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message)
        { m_heard.push_back((p_channel == m_owls ? "" : "elsewhere: ") + p_message->m_text); };
        m_chat->m_isOpen = true;
        m_chat->m_onReconnectFailed = [this] { m_heard.emplace_back("lost"); };
    }
    /// Sets one answer for all requests.
    void Answer(int p_newest, const std::string& p_messages = "")
    {
        // p_newest is the server's latest position. It comes back as "after" in the next request,
        // and a smaller number than before means that the server has lost its messages.
        m_server.SetAnswer(R"({"channels": ["owls"], "newest": )" + std::to_string(p_newest) + R"(, "messages": [)" + p_messages + "]}");
    }
    static std::string Message(const std::string& p_text, const std::string& p_room = "owls", const std::string& p_sender = "bert")
    {
        return R"({"text": ")" + p_text + R"(", "channel": ")" + p_room + R"(", "sender_id": ")" + p_sender + R"("})";
    }
    void Connect()
    {
        // Starts at position 7, so tests use 8 or 9 for news and 2 for a server that has
        // forgotten.
        Answer(7);
        m_chat->Init("any");
        m_chat->Connect("ada", [this](const std::string& p_error) { m_errors.push_back(p_error); });
        m_chat->GroupChannels([this](const std::vector<ChatChannelPtr>& p_channels, const std::string&)
                              { m_owls = p_channels.empty() ? nullptr : p_channels[0]; });
        Settle();
    }
    void Settle()
    {
        m_world.Frame(0);
        // ASSERT_TRUE needs a function that returns void, so this check could not stand in Live
        // itself.
        ASSERT_TRUE(Await([] { return !HttpClient::IsBusy(); }));
    }
    /// Runs the game for p_seconds, and returns the messages since the last call; "lost" stands for m_onReconnectFailed.
    std::vector<std::string> Live(int p_seconds)
    {
        // Five frames of 0.2 s make a second. Waiting for the server after each frame keeps the
        // result independent of its real speed.
        for (int i = 0; i < p_seconds * 5; ++i)
        {
            m_world.Frame(0.2);
            m_chat->Update();
            Settle();
        }
        return std::exchange(m_heard, {});
    }

    const std::shared_ptr<ServerChat> m_chat = std::make_shared<ServerChat>();
    std::string m_token = "a token";
    ChatChannelPtr m_owls;
    std::vector<std::string> m_heard, m_errors;
};
} // namespace

TEST_F(ServerChatTest, AsksForNewsOnceASecondWhileItIsInARoom)
{
    Live(3);
    EXPECT_TRUE(m_server.Calls().empty());
    Connect();
    ASSERT_TRUE(m_owls);
    const auto before = m_server.Calls().size();
    // Three messages arrive but one is heard: the player's own and the one from a room that was
    // not entered are dropped.
    Answer(9, Message("Hello") + "," + Message("My own", "owls", "ada") + "," + Message("Not entered", "everybody"));
    EXPECT_THAT(Live(1), testing::ElementsAre("Hello"));
    Answer(9);
    Live(9);
    const auto calls = m_server.Calls();
    // One second with Hello and nine without make ten requests, give or take one for where the
    // interval began.
    EXPECT_NEAR(static_cast<double>(calls.size() - before), 10, 1);
    EXPECT_EQ(calls.back().path, "/chat/news");
    EXPECT_EQ(calls.back().body, R"({"after":9})");
    EXPECT_EQ(calls.back().get_header_value("X_API_TOKEN"), "a token");

    m_token.clear();
    Live(3);
    EXPECT_EQ(m_server.Calls().size(), calls.size()) << "nobody is signed in";
}

TEST_F(ServerChatTest, AsksRarelyWhileItIsClosedAndAtOnceWhenItOpens)
{
    m_chat->m_isOpen = false;
    Connect();
    const auto before = m_server.Calls().size();
    Live(30);
    // Thirty seconds bring about three requests, so a closed chat asks roughly every ten seconds.
    EXPECT_NEAR(static_cast<double>(m_server.Calls().size() - before), 3, 1);
    // Leads into the middle of such an interval, so that the message within the next second can be
    // put down to the opening.
    Live(5);
    Answer(9, Message("Hello"));
    m_chat->m_isOpen = true;
    EXPECT_THAT(Live(1), testing::Contains("Hello"));
}

TEST_F(ServerChatTest, OutlivesAServerThatIsAwayOrHasForgotten)
{
    Connect();
    m_server.SetAnswer("", 503);
    // An error reply is not a lost connection: nothing is reported, and the chat goes on asking.
    EXPECT_THAT(Live(8), testing::ElementsAre());
    Answer(8, Message("While you were away"));
    // Only the first is checked, as the same reply may be delivered several times in six seconds.
    EXPECT_THAT(Live(6).front(), "While you were away");
    // The position falls from 8 to 2. It is reported once although several requests get this
    // reply, so the chat must take over the smaller number.
    Answer(2);
    EXPECT_THAT(Live(3), testing::ElementsAre("lost")) << "the histories have to be loaded again, once";
}

TEST_F(ServerChatTest, EveryCallIsAnsweredOnceAndLater)
{
    // Init was not called, so this has to fail, but not before the call has returned.
    m_chat->Connect("ada", [this](const std::string& p_error) { m_errors.push_back(p_error); });
    EXPECT_TRUE(m_errors.empty());
    Settle();
    EXPECT_THAT(m_errors, testing::ElementsAre("nobody is signed in")) << "it was not initialised";
    Connect();
    EXPECT_THAT(m_errors, testing::ElementsAre("nobody is signed in", ""));
    // The text in the reply's "error" is handed on as it is, and no message comes with it.
    m_server.SetAnswer(R"({"error": "the message is too long"})", 413);
    std::vector<std::string> errors;
    m_chat->Send(m_owls, "Hi", "",
                 [&](const ChatMessagePtr& p_message, const std::string& p_error)
                 { errors.push_back(p_error + (p_message ? " with a message" : "")); });
    Settle();
    EXPECT_THAT(errors, testing::ElementsAre("the message is too long"));
}
