/*
 * Sends numbered requests to a running server and checks that a repeated number gets the answer of
 * the first time, without the work being done again. A phone carries a token, a device and a
 * number; it asks for a link code, and equal codes mean a repeated answer, different ones new
 * work. Some tests restart the server in between, so that the answer has to come back from
 * accounts.json. In the last two tests the numbers also tell the order in which saves were sent,
 * so that a late save must not undo a newer one.
 */
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "server/ServerFixture.h"

#include <fmt/format.h>
#include <future>
#include <set>

namespace
{
/// A phone that sends a request again because it has got no answer. Each code for linking a device is new, which shows whether the server
/// has done the work again.
class RepetitionTest : public ServerFixture
{
protected:
    // The initializer of m_phone runs before this body, so the phone can create its account here.
    // The tests therefore begin with Anna's account already stored.
    RepetitionTest() { m_phone.Create("Anna"); }
    static std::string AskForCode(Player& p_player)
    {
        // Gives an empty text when the request is refused or no answer arrives; the tests compare
        // with "" to see that.
        return p_player.Send("POST", "link-device/link-code")["success"]["link_code"].AsText();
    }
    /// The digest of the link code of the only account.
    std::string StoredCode() const
    {
        // Takes the first account in the file, so it suits only a test without a second one. The
        // result has to be compared with Server::Digest of a code, not with the code itself.
        return Server::ReadContentFile(m_folder / "accounts.json")[Server::kAccounts].Members().begin()->second["link_code"].AsText();
    }

    Player m_phone = NewPlayer();
};
} // namespace

TEST_F(RepetitionTest, GetsTheAnswerOfTheFirstTime)
{
    m_phone.m_number = "a1";
    const std::string code = AskForCode(m_phone);
    ASSERT_FALSE(code.empty());
    EXPECT_EQ(AskForCode(m_phone), code);
    m_phone.m_number = "a2";
    EXPECT_NE(AskForCode(m_phone), code);
    m_phone.m_number = "a1";
    EXPECT_EQ(AskForCode(m_phone), code) << "the last one but one";
    // Without a number the server can't tell a repetition from a new wish, so two equal requests
    // get two codes.
    m_phone.m_number.clear();
    EXPECT_NE(AskForCode(m_phone), AskForCode(m_phone));
}

/// The token is unknown, but the request ends a season all the same. So the file contains an answer before any account.
TEST_F(RepetitionTest, AnswersWithoutAccountsLeaveAFileThatCanBeRead)
{
    // The server has to end before the file is removed, or it could go on with the account that
    // the fixture created.
    m_server.reset();
    std::filesystem::remove(m_folder / "accounts.json");
    Restart();
    Player phone = NewPlayer();
    phone.m_token = "unknown";
    phone.m_number = "a1";
    phone.Send({Player::Entry("GET", "league/get"), Player::Entry("PUT", "army/update")});
    // The first restart reads a file with an answer and no account, the second one a file to which
    // Anna has been added. Creating an account after each shows that the server still works.
    for (const char* const nick : {"Anna", "Bert"})
    {
        Restart();
        EXPECT_FALSE(NewPlayer().Create(nick).IsNone());
    }
    Restart();
}

/// The server may be killed when a change is stored, but its answer hasn't arrived.
TEST_F(RepetitionTest, GetsTheAnswerOfAServerThatHasEnded)
{
    Player bert = NewPlayer();
    bert.m_number = "b1"; // an account without a game service, which the server can't know again
    const std::string id = bert.Create("Bert")["id"].AsText();
    m_phone.m_number = "a1";
    const std::string code = AskForCode(m_phone);
    // The second round matters: its server has to find answers that the server before it had only
    // read from the file, not given for the first time itself.
    for (int i = 0; i < 2; ++i)
    {
        Restart();
        // The thief gets the phone's number but no token, so he must be refused although the
        // answer is stored.
        Player phone = NewPlayer(), thief = NewPlayer(), bertAgain = NewPlayer();
        phone.m_token = m_phone.m_token;
        phone.m_number = thief.m_number = "a1";
        bertAgain.m_number = "b1";
        EXPECT_EQ(AskForCode(phone), code);
        EXPECT_EQ(AskForCode(thief), "");
        // The same id shows that the repeated creation returned the first account instead of
        // making another one.
        EXPECT_EQ(bertAgain.Create("Bert")["id"].AsText(), id);
    }
    // The answers can be repeated after a restart, yet neither the link code nor Bert's token may
    // stand in the file as plain text.
    const std::string file = ReadFile(m_folder / "accounts.json").value();
    for (const std::string& secret : {code, bert.m_token})
        EXPECT_EQ(file.find(secret), std::string::npos);
}

TEST_F(RepetitionTest, OnlyTheLastTwentyAnswersAreStored)
{
    std::string code;
    // The numbers run from a0 to a29, ten more than are kept. After the loop, code and m_number
    // both belong to a29, the newest, which must still be answered after the restart.
    for (int i = 0; i < 30; ++i)
    {
        m_phone.m_number = "a" + std::to_string(i);
        code = AskForCode(m_phone);
    }
    EXPECT_EQ(Server::ReadContentFile(m_folder / "accounts.json")[Server::kAnswers].Size(), 20u);
    Restart();
    Player phone = NewPlayer();
    phone.m_token = m_phone.m_token;
    phone.m_number = m_phone.m_number;
    EXPECT_EQ(AskForCode(phone), code);
}

TEST_F(RepetitionTest, AnotherPlayerOrDeviceDoesNotGetTheAnswer)
{
    m_phone.m_device = "phone";
    m_phone.m_number = "a1";
    const std::string code = AskForCode(m_phone);
    Player thief = NewPlayer();
    thief.m_device = "phone";
    thief.m_number = "a1";
    EXPECT_EQ(AskForCode(thief), "") << "he has no session";
    // The thief's number is still a1, for this creation as well as for the refused request before
    // it. Neither may get in the way of his next request for a code, so a number alone doesn't
    // identify a request.
    thief.Create("Berta");
    EXPECT_FALSE(AskForCode(thief).empty());
    EXPECT_NE(AskForCode(thief), code);
    // Now token and number are those of the phone, and only the device differs.
    thief.m_token = m_phone.m_token;
    thief.m_device = "tablet";
    EXPECT_NE(AskForCode(thief), code) << "another device";
    // Token, device, number and path are the same here; the additional body alone makes it another
    // request.
    const Value other = m_phone.Send("POST", "link-device/link-code", Value::Of({{"more", 1}}));
    EXPECT_NE(other["success"]["link_code"].AsText(), code) << "other bytes";
    EXPECT_EQ(AskForCode(m_phone), code);
}

TEST_F(RepetitionTest, WaitsForTheFirstThatIsStillAtWork)
{
    // Twenty threads send the same request with the same token and number, each from a Player of
    // its own. Those that come while the first is still being worked on must get its code, too.
    std::vector<std::future<std::string>> answers;
    for (int i = 0; i < 20; ++i)
        answers.push_back(std::async(std::launch::async,
                                     [this, token = m_phone.m_token]
                                     {
                                         Player phone = NewPlayer();
                                         phone.m_token = token;
                                         phone.m_number = "a1";
                                         return AskForCode(phone);
                                     }));
    std::set<std::string> codes;
    for (auto& answer : answers)
        codes.insert(answer.get());
    EXPECT_EQ(codes.size(), 1u);
    // If all requests had failed, the set would also hold exactly one element, the empty text.
    EXPECT_FALSE(codes.contains(""));
}

TEST_F(RepetitionTest, BringsAnAnswerThatWasLostOrIsLate)
{
    int number = 0;
    // Each round takes a number of its own, a1 to a3, so that it can't get the answer of the round
    // before.
    for (const Server::Fault& fault : {Server::Fault{.m_cut = 0}, Server::Fault{.m_cut = 20}, Server::Fault{.m_late = 1000}})
    {
        Player phone = NewPlayer();
        // The phone gives up after 0.3 seconds, so that an answer that is late counts as lost,
        // like one that was cut off.
        phone.m_http.set_read_timeout(0, 300'000);
        phone.m_token = m_phone.m_token;
        phone.m_number = "a" + std::to_string(++number);
        const std::string before = StoredCode();
        m_server->Control().Add(fault);
        EXPECT_EQ(AskForCode(phone), "");
        phone.m_http.set_read_timeout(std::chrono::minutes(2)); // the next answer comes, but a busy machine may need longer for it
        // The phone may have given up before the server has stored the new code. This waits until
        // the digest in the file changes, for 1000 times 10 ms, about ten seconds, at most.
        for (int i = 0; i < 1000 && StoredCode() == before; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        const std::string first = StoredCode();
        // The repetition must bring the code whose digest is stored already, and the file must
        // stay as it is afterwards. A code made anew would change both.
        EXPECT_EQ(Server::Digest(AskForCode(phone)), first);
        EXPECT_EQ(StoredCode(), first);
    }
}

/// The failed request changed nothing, so there is no answer to keep.
TEST_F(RepetitionTest, IsTriedAnewWhenTheServerCouldNotStoreTheFirst)
{
    m_phone.m_number = "a1";
    // A directory with this name keeps the server from writing a file there, so the change can't
    // be stored.
    std::filesystem::create_directory(m_folder / "accounts.json.new"); // stands for a full disk
    {
        const LogCapture log;
        EXPECT_EQ(AskForCode(m_phone), "");
    }
    std::filesystem::remove(m_folder / "accounts.json.new");
    // The number is still a1: a failure that was kept as its answer would come back here as an
    // empty text.
    EXPECT_NE(AskForCode(m_phone), "");
}

// --- Saves that are repeated without a number, or come late ---

namespace
{
// Map and index give the plan its place in the list; p_data stands for the drawing and lets a test
// see which save was stored.
Value DrawnPlan(const char* p_map, int p_index, const char* p_data = "")
{
    return Value::Of({{"outpost_name_key", p_map}, {"index", p_index}, {"squads", Value::NewList()}, {"data", p_data}});
}
} // namespace

/// The game may give up and create the plan again later, with what the player has drawn since.
TEST_F(RepetitionTest, APlaceInTheListHasOnePlan)
{
    const auto create = [&](const Value& p_plan)
    { return m_phone.Send("POST", "user-zerkavons/new", p_plan)["success"]["battle_plan_id"].AsText(); };
    const auto plans = [&] { return m_phone.Send("GET", "user-zerkavons/get")["success"]["battle_plans"]; };
    const std::size_t before = plans().Size();
    const std::string first = create(DrawnPlan("MapFord", 0)), second = create(DrawnPlan("MapFord", 1));
    EXPECT_NE(first, second);
    // The same map and index again: the plan keeps its id and takes the newer data, and the list
    // doesn't grow.
    EXPECT_EQ(create(DrawnPlan("MapFord", 1, "newer")), second);
    ASSERT_EQ(plans().Size(), before + 2);
    EXPECT_EQ(plans()[before + 1]["data"].AsText(), "newer");
    // The second deletion finds nothing to delete and must succeed all the same, since the game
    // may repeat it when the first answer was lost.
    for (int i = 0; i < 2; ++i)
        EXPECT_TRUE(m_phone.Send("DELETE", "user-zerkavons/delete", Value::Of({{"id", first}})).Has("success"));
    ASSERT_EQ(plans().Size(), before + 1);
    EXPECT_EQ(plans()[before]["id"].AsText(), second);
}

/// With a gap, the next new plan would take the place of an existing one.
TEST_F(RepetitionTest, ASaveFromBeforeADeletionLeavesNoGapInTheList)
{
    // Builds numbers of 32 characters: twenty that are the same for the whole run of the game,
    // then a counter of twelve hexadecimal digits. For 4 that is twenty times "a" and
    // 000000000004.
    const auto send = [&](int p_number, const char* p_method, const char* p_path, int p_index, const Value& p_id = {})
    {
        Value plan = DrawnPlan("MapFord", p_index);
        plan.Set("id", p_id);
        m_phone.m_number = fmt::format("{}{:012x}", std::string(20, 'a'), p_number);
        return m_phone.Send(p_method, std::string("user-zerkavons/") + p_path, plan)["success"]["battle_plan_id"];
    };
    // The declarators are evaluated from left to right, so the plan for index 1 arrives before the
    // one for index 0, against the order of their counters.
    const Value second = send(2, "POST", "new", 1), first = send(1, "POST", "new", 0);
    EXPECT_NE(first, second) << "they may come in any order";
    const Value plans = m_phone.Send("GET", "user-zerkavons/get")["success"]["battle_plans"];
    EXPECT_EQ(plans[plans.Size() - 1]["id"], second) << "the game lists them as they stand here";
    send(4, "DELETE", "delete", 0, first);
    // Sent before the deletion but arriving after it, this still names index 1. The deletion has
    // moved the plan up to index 0; if it went back to 1, the new plan below would hit its place
    // and get its id.
    send(3, "PUT", "update", 1, second);
    EXPECT_NE(send(5, "POST", "new", 1), second);
}

TEST_F(RepetitionTest, ASaveThatWasHeldUpDoesNotReplaceANewerOne)
{
    const std::string run(20, 'a'), otherRun(20, 'b');
    const Value id = m_phone.Send("POST", "user-zerkavons/new", DrawnPlan("MapFord", 0))["success"]["battle_plan_id"];
    struct Save
    {
        const char *m_method, *m_path, *m_list;
    };
    for (const Save& save : {Save{"PUT", "army/update", "army"}, Save{"PUT", "user-zerkavons/update", "battle_plans"},
                             Save{"POST", "user-zerkavons/new", "battle_plans"}})
    {
        const auto storedAfter = [&](const std::string& p_number, const char* p_data)
        {
            Value body = DrawnPlan("MapFord", 0, p_data);
            body.Set("id", id);
            m_phone.m_number = p_number;
            EXPECT_TRUE(m_phone.Send(save.m_method, save.m_path, body).Has("success"));
            m_phone.m_number.clear();
            // The std::string makes this compare the texts; two const char* would compare
            // addresses.
            const bool isArmy = save.m_list == std::string("army");
            // The army comes as a single object, the plans as a list in which the plan of this
            // test is the last.
            const Value stored = m_phone.Send("GET", isArmy ? "army/get" : "user-zerkavons/get")["success"][save.m_list];
            return (isArmy ? stored : stored[stored.Size() - 1])["data"].AsText();
        };
        const std::string path = save.m_path;
        EXPECT_EQ(storedAfter(run + "00000000000f", "first"), "first") << path;
        // The counters are hexadecimal: f is 15, 11 is 17 and 10 is 16. So 16 arrives after 17 and
        // must be answered with success, but not stored.
        EXPECT_EQ(storedAfter(run + "000000000011", "third"), "third") << path;
        EXPECT_EQ(storedAfter(run + "000000000010", "second"), "third") << path;
        // The counter is lower, but it belongs to another run, with which it can't be compared. So
        // the save counts as new.
        EXPECT_EQ(storedAfter(otherRun + "000000000001", "next day"), "next day") << path;
        EXPECT_EQ(storedAfter("", "no number"), "no number") << path;
    }

    const auto code = [&](const char* p_method, const char* p_path, const char* p_count, int p_index = 0)
    {
        Value body = DrawnPlan("MapFord", p_index);
        body.Set("id", id);
        m_phone.m_number = run + "00000000000" + p_count;
        return m_phone.Send(p_method, p_path, body)["code"].AsInt();
    };
    // The counters 4 and 3 are older than this deletion and are refused as late. An update with 6
    // is newer but finds no plan, while 7 may create one at the same place again. Code 0 stands
    // for an answer without an error.
    EXPECT_EQ(code("DELETE", "user-zerkavons/delete", "5"), 0);
    EXPECT_EQ(code("POST", "user-zerkavons/new", "4"), 417) << "it would come back";
    EXPECT_EQ(code("PUT", "user-zerkavons/update", "3"), 417);
    EXPECT_EQ(code("PUT", "user-zerkavons/update", "6"), 400) << "the game still has it: it is to load everything anew";
    EXPECT_EQ(code("POST", "user-zerkavons/new", "7"), 0);
}
