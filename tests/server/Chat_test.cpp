// The chat's rooms: who may read and write there, what is refused, and what is kept.
#include "engine/platform/FileReplace.h"
#include "server/Member.h"
#include "server/ServerFixture.h"

#include <boost/algorithm/string/replace.hpp>
#include <fmt/format.h>

namespace
{
// Tries the chat's requests from inside and outside a guild: Ada founds it, Bert is accepted, and
// Eve stays out. Refusals arrive as a number in place of the reply, so most tests compare codes
// and then read the history to see what was really stored. Some tests restart the server to check
// what is kept. They then need a new member made from an old one, since the server has to be asked
// for its address again.
class ChatTest : public ServerFixture
{
protected:
    Member m_ada{m_server->Address(), "Ada"};
    Member m_bert{m_server->Address(), "Bert"};
    Member m_eve{m_server->Address(), "Eve"};
    Value m_room; ///< id of the room of Ada's guild, which Bert has joined

    // The order matters: Bert can only be accepted after he has asked to join. A failed ASSERT in
    // SetUp also keeps the test's body from running, which would otherwise use a room that doesn't
    // exist.
    void SetUp() override
    {
        ASSERT_EQ(m_ada.Found("The Lanterns"), 0);
        ASSERT_EQ(m_bert.Join(m_ada.Guild()["id"]), 0);
        ASSERT_EQ(m_ada.About("accept", m_bert.m_id), 0);
        m_room = m_ada.Guild()["chat_channel_url"];
    }
    /// The notices about members, the newest first, with type, target, sender and rank: "3 Bert Ada lieutenant".
    std::string Notices()
    {
        std::string notices;
        const Value marker = Server::ReadContentFile("assets/data/GlobalData.json")["m_chatNoticeMarker"];
        // Each text is parsed before its marker is compared, so ordinary messages go through
        // ReadJson too and are then skipped.
        for (const Value& message : m_ada.Chat("history", Value::Of({{"channel", m_room}, {"most", 100}}))["messages"].Items())
            if (const Value notice = ReadJson(message["text"].AsText()).m_value; message["data"] == marker)
                notices += fmt::format("{} {} {} {}\n", notice["type"].AsInt(), notice["target"].AsText(), notice["sender"].AsText(),
                                       notice["rank"].AsText());
        return notices;
    }
};
} // namespace

TEST_F(ChatTest, AGuildTalksAmongItself)
{
    // Marks the point from which "news" counts, so it has to be fetched before anybody speaks.
    const Value newest = m_ada.Chat("connect", Value::Of({{"user_id", m_ada.m_id}}))["newest"];
    EXPECT_EQ(m_ada.Say(m_room, "Welcome, <b>Bert"), 0);
    EXPECT_EQ(m_bert.Say(m_room, "Thank you"), 0);
    EXPECT_EQ(m_eve.Say("everybody", "Is anybody here?"), 0);
    EXPECT_EQ(m_bert.History(m_room, 2), "Bert: Thank you | Ada: Welcome, <b>Bert");
    // Two messages from the guild's room and Eve's one to everybody. Eve herself gets only the
    // last.
    EXPECT_EQ(m_bert.Chat("news", Value::Of({{"after", newest}}))["messages"].Size(), 3u);
    EXPECT_EQ(m_eve.Chat("news", Value::Of({{"after", newest}}))["messages"].Size(), 1u) << "she is no member";
    // Only the guild's room is listed, though Bert can also read "everybody".
    EXPECT_EQ(m_bert.Chat("groups")["channels"], Value(Value::List{m_room}));
    EXPECT_EQ(m_eve.Chat("groups")["channels"].Size(), 0u);

    const std::string before = m_ada.History(m_room);
    Restart();
    Member ada(m_server->Address(), m_ada);
    EXPECT_EQ(ada.History(m_room), before);
    EXPECT_EQ(ada.Chat("news", Value::Of({{"after", newest}}))["messages"].Size(), 3u) << "what was said before she came back";
}

TEST_F(ChatTest, TellsOfItsMembers)
{
    EXPECT_EQ(m_ada.About("promote", m_bert.m_id, "lieutenant"), 0);
    EXPECT_EQ(m_ada.About("promote", m_bert.m_id, "lieutenant"), 417) << "nothing has changed";
    EXPECT_EQ(m_ada.About("demote", m_bert.m_id, "knight"), 0);
    EXPECT_EQ(m_ada.About("kick", m_bert.m_id), 0);
    // Newest first: kicked (5), demoted (4), promoted (3) and accepted (1), the last from SetUp.
    // The refused second promotion leaves no notice. Types 5 and 1 carry no rank, hence the space
    // before their line ends.
    EXPECT_EQ(Notices(), "5 Bert Ada \n4 Bert Ada knight\n3 Bert Ada lieutenant\n1 Bert Ada \n");
    EXPECT_EQ(m_bert.Say(m_room, "Why?"), 403);
}

TEST_F(ChatTest, TakesTheSenderOnlyFromTheSession)
{
    const Value message =
        m_ada.Chat("send", Value::Of({{"channel", m_room}, {"text", "Hi"}, {"sender", "Bert"}, {"sender_id", "x"}}))["message"];
    EXPECT_EQ(message["sender"].AsText(), "Ada");
    EXPECT_EQ(m_eve.Chat("connect", Value::Of({{"user_id", m_ada.m_id}})).AsInt(), 403);
    // The body holds the fields for all four requests, so that none is refused merely because
    // something is missing.
    for (const char* request : {"open", "history", "send", "delete"})
        EXPECT_EQ(m_eve.Chat(request, Value::Of({{"channel", m_room}, {"text", "Hi"}, {"id", message["id"]}})).AsInt(), 403) << request;
    const Value which = Value::Of({{"channel", m_room}, {"id", message["id"]}});
    EXPECT_EQ(m_bert.Chat("delete", which).AsInt(), 403) << "only the author";
    EXPECT_TRUE(m_ada.Chat("delete", which).IsDictionary());
    EXPECT_EQ(m_ada.History(m_room).find("Hi"), std::string::npos);
    // An unknown session gives 401, while a known player without the right gets 403.
    m_eve.m_token = "no token";
    EXPECT_EQ(m_eve.Say("everybody", "Hi"), 401);
}

TEST_F(ChatTest, RefusesForgedNoticesAndInvisibleOrLongTexts)
{
    const std::string before = m_ada.History("everybody");
    const std::string marker = Server::ReadContentFile("assets/data/GlobalData.json")["m_chatNoticeMarker"].AsText();
    // Makes sure that a marker was really read. Without one, the next line would send an ordinary
    // message and test nothing.
    EXPECT_EQ(marker.size(), 30u);
    EXPECT_EQ(m_ada.Say("everybody", R"({"type":5,"target":"Bert"})", marker), 403);
    EXPECT_EQ(m_ada.Say("everybody", " "), 400);
    // A filler letter, a wide space and a space without width: a check for ASCII blanks alone
    // would let them pass.
    EXPECT_EQ(m_ada.Say("everybody", "\u3164\u3000\u200B"), 400) << "nobody could see it";
    EXPECT_EQ(m_ada.Say("everybody", "a\x1B[31mb"), 400);
    // The first is refused for its text, the second for its attached data, although its text is
    // short.
    EXPECT_EQ(m_ada.Say("everybody", std::string(501, 'a')), 413);
    EXPECT_EQ(m_ada.Say("everybody", "a", std::string(8001, 'a')), 413);
    EXPECT_EQ(m_ada.History("everybody"), before);
}

TEST_F(ChatTest, KeepsTheNewestHundred)
{
    for (int i = 0; i < 103; ++i)
    {
        // A second passes between messages, so that the limit on fast writing doesn't refuse them.
        m_server->Clock().Move(1);
        ASSERT_EQ(m_ada.Say("everybody", std::to_string(i)), 0);
    }
    // Of the messages "0" to "102", the newest hundred remain, whatever number is asked for.
    // Newest first, index 0 is "102" and index 99 is "3".
    const Value messages = m_bert.Chat("history", Value::Of({{"channel", "everybody"}, {"most", 1000}}))["messages"];
    ASSERT_EQ(messages.Size(), 100u);
    EXPECT_EQ(messages[99]["text"].AsText(), "3");
}

TEST_F(ChatTest, LimitsHowFastAPlayerWrites)
{
    // Sets the time to a fixed second, so that the loop below earns no new allowance while it
    // runs.
    m_server->Clock().Set(1'800'000'000);
    EXPECT_EQ(m_eve.Say("everybody", "Good evening"), 0);
    int taken = 0;
    // Alternates between two rooms: the ten messages that are taken count for the player, not for
    // each room.
    for (int i = 0; i < 200; ++i)
        taken += m_ada.Say(i % 2 ? "everybody" : m_room, "spam") == 0 ? 1 : 0;
    EXPECT_EQ(taken, 10);
    EXPECT_EQ(m_ada.Say("everybody", "spam"), 429);
    EXPECT_EQ(m_eve.Say("everybody", "Ada?"), 0) << "others go on";
    m_server->Clock().Set(1'800'000'010);
    EXPECT_EQ(m_ada.Say("everybody", "Sorry"), 0);
    // The history ends with its oldest message, so the spam hasn't pushed out Eve's first one.
    EXPECT_TRUE(m_ada.History("everybody").ends_with("Eve: Good evening"));
}

TEST_F(ChatTest, ASharedReplayCanBeWatchedAsLongAsItsMessageExists)
{
    // Starts a battle, uploads its recording and reports a defeat, which leaves stage 0 open for
    // the second call. Returns the address that the server gave for the upload.
    const auto fight = [&]
    {
        const Value begun = m_bert.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", 0}}))["success"];
        const std::string address = begun["upload_url"].AsText();
        m_bert.m_http.Put(address.substr(address.find("/replays/")), "a battle", "application/octet-stream");
        m_bert.Send("POST", "campaign/battle-result", Value::Of({{"game_id", begun["game_id"]}, {"control_points_secured", 0}}));
        return address;
    };
    const std::string address = fight(), path = address.substr(address.find("/replays/"));
    const std::string summary = WriteJson(Value::Of({{"url", address}}));
    ASSERT_EQ(m_bert.Say(m_room, "replay.chat.message", WriteJson(Value::Of({{"type", "shareReplay"}, {"data", summary}}))), 0);
    fight(); // replaces Bert's last attack, whose recording only the chat needs now
    Restart();
    Member ada(m_server->Address(), m_ada);
    const Value shared = ada.Chat("history", Value::Of({{"channel", m_room}, {"most", 1}}))["messages"][0];
    // The data is JSON whose "data" is again JSON in a text, as built above, so it has to be read
    // twice to reach the address.
    const Value told = ReadJson(ReadJson(shared["data"].AsText()).m_value["data"].AsText()).m_value["url"];
    EXPECT_EQ(told.AsText(), m_server->Address() + path) << "where the server is now";
    EXPECT_EQ(ada.m_http.Get(path)->body, "a battle");
}

TEST_F(ChatTest, ADamagedFileIsSetAsideAndTheChatGoesOn)
{
    ASSERT_EQ(m_ada.Say("everybody", "Is anybody here?"), 0);
    const auto read = [&](const char* p_name) { return ReadFile(m_folder / p_name).value_or(""); };
    const std::string good = read("chat.json");
    // Still valid JSON, but the room "lost" is a number instead of a dictionary.
    const std::string oneBadRoom = boost::replace_first_copy(good, "\"rooms\":{", "\"rooms\":{\"lost\":7,");
    const std::pair<const char*, std::string> cases[] = {
        {"chat.json.unreadable", good.substr(0, good.size() / 2)}, {"chat.json.unreadable2", "[]"}, {"chat.json.unreadable3", oneBadRoom}};
    for (const auto& [name, damaged] : cases)
    {
        // The temporary stream is closed at the end of this statement, so the damage is on the
        // disk before the restart.
        std::ofstream(m_folder / "chat.json") << damaged;
        Restart();
        EXPECT_EQ(read(name), damaged);
        Member ada(m_server->Address(), m_ada);
        EXPECT_EQ(ada.Say("everybody", "Hello"), 0);
    }
    for (const auto& [name, damaged] : cases)
        EXPECT_EQ(read(name), damaged) << "nothing replaces what was set aside";
    Restart();
    // The third file was damaged in one room only, so its other messages survive: the first
    // question and one "Hello". The greetings of the earlier rounds went with the files that were
    // set aside or overwritten.
    EXPECT_EQ(Member(m_server->Address(), m_ada).History("everybody"), "Ada: Hello | Ada: Is anybody here?");
}
