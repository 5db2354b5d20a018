/*
 * Drives the request client against a scripted server and checks what it sends and what its
 * callers hear. BatchEvent queues requests and BatchSend sends them together; the tests then run
 * frames with Await until the handlers have left their notes. What went over the wire is read from
 * the server's list of calls. The fixture fixes the address, the version and the device's date,
 * which is why whole bodies and checksums can be compared.
 */
#include "net/RequestManager.h"

#include "engine/platform/PlayerPrefs.h"
#include "net/NetFixture.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;

class RequestManagerTest : public NetFixture
{
protected:
    /// Sends two requests without a parser, and returns what their handlers "a" and "b" have noted.
    std::vector<std::string> SendTwo()
    {
        m_notes.clear();
        RequestManager::BatchEvent("world_ranking_top", {}, Note("a"));
        RequestManager::BatchEvent("team_kick", {}, Note("b"));
        RequestManager::BatchSend();
        // Waits for two or more, so that a surplus note reaches the caller's comparison. EXPECT is
        // used because ASSERT can't stand in a function that returns a value.
        EXPECT_TRUE(Await([&] { return m_notes.size() >= 2; }));
        return m_notes;
    }
};

TEST_F(RequestManagerTest, SendsOneSignedBatch)
{
    // The second success is no object, so its handler gets null, but still as a success.
    m_server.SetAnswer(R"([{"success":{"money":5}},{"success":true}])");
    RequestManager::Instance().SetToken("token-1");
    const Value data = Value::Of({{"name_key", "archer"}});
    RequestManager::BatchEvent("heroes_buy", data, Note("a"));
    RequestManager::BatchEvent("world_ranking_top", {}, Note("b"));
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return m_notes.size() == 2; }));
    EXPECT_THAT(m_notes, ElementsAre(R"(a+{"money":5})", "b+null"));
    // The time is written into the caller's own object, not into a copy: "data" is const and has
    // the new member all the same.
    EXPECT_EQ(data["now"].AsInt(), kNow);

    const httplib::Request call = m_server.Calls().at(0);
    EXPECT_EQ(call.method + " " + call.path, "POST /batch");
    // Methods and paths come from the catalogue: "world_ranking_top" turns into a GET of
    // "world-ranking/top". The text must match to the byte, order of members included, because the
    // checksum covers it.
    EXPECT_EQ(call.body, R"({"requests":[{"method":"POST","path":"/api/v1/heroes/buy","body":{"name_key":"archer","now":1700000000}},)"
                         R"({"method":"GET","path":"/api/v1/world-ranking/top","body":{"now":1700000000}}]})");
    // Computed by: printf 'request%s' "$body" | sha256sum
    EXPECT_EQ(call.get_header_value("X_APP_CHECKSUM"), "C0B1F79757E1E084A2F95B2D6DBAA2FA1BFB365BF2252AE1AE708B7F4077F0E4");
    EXPECT_EQ(call.get_header_value("Content-Type"), "application/json");
    EXPECT_EQ(call.get_header_value("X_API_TOKEN"), "token-1");
    EXPECT_EQ(call.get_header_value("X_APP_PLATFORM"), "android");
    EXPECT_EQ(call.get_header_value("X_APP_VERSION"), "7");
    EXPECT_THAT(call.get_header_value("X_APP_DEVICE_OS"), testing::MatchesRegex("[A-Za-z0-9,. ]+"));
    EXPECT_THAT(call.get_header_value("X_APP_DEVICE_ID"), testing::MatchesRegex("NOADVEID(-[0-9]{4}){3}-[0-9]{12}"));
    // The made-up identifier is stored, so that later starts can send the same one.
    EXPECT_EQ(call.get_header_value("X_APP_DEVICE_ID"), PlayerPrefs::GetString("AdvertisingID"));
    EXPECT_THAT(call.get_header_value("X_APP_REQUEST_NUMBER"), testing::MatchesRegex("[0-9a-f]{32}"));
    // Neither the token nor the content of a request may get into the log.
    EXPECT_EQ(m_log.Count("token-1") + m_log.Count("archer"), 0);
}

// Two requests fail with each reply, but only one failure is published for the whole send.
TEST_F(RequestManagerTest, EveryBadReplyIsItsOwnFailure)
{
    const auto listener = FailureListener::Make();
    struct Case
    {
        int m_status;
        std::string m_body;
        std::string m_failure; ///< the reply for both handlers
    };
    // There are three kinds. A status other than 200, or a body that can't be read, gives the
    // status as a text and no error. JSON without a usable answer gives null, even a part that has
    // a code but no error. An object with both is handed on unchanged, its code still a number.
    // The 100,000 brackets must end as an unreadable body, however deep a parser would have to go
    // for them.
    const Case cases[] = {
        {503, "{}", R"({"code":"503","error":null})"},
        {302, "{}", R"({"code":"302","error":null})"},
        {200, "", R"({"code":"200","error":null})"},
        {200, "<html>", R"({"code":"200","error":null})"},
        {200, "null", R"({"code":"200","error":null})"},
        {200, R"([{"success":{}})", R"({"code":"200","error":null})"},
        {200, std::string(100'000, '['), R"({"code":"200","error":null})"},
        {200, "5", "null"},
        {200, "{}", "null"},
        {200, "[]", "null"},
        {200, "[5]", "null"},
        {200, R"([{"code":401}])", "null"},
        {200, R"([{"error":"no","code":604}])", R"({"error":"no","code":604})"},
        {200, R"({"error":"no","code":400})", R"({"error":"no","code":400})"},
    };
    for (const Case& each : cases)
    {
        // The listener lives through all cases, so the count has to start again for each.
        listener->m_failures.clear();
        m_server.SetAnswer(each.m_body, each.m_status);
        // Only the start of the body is shown, as one of them has 100,000 characters.
        EXPECT_THAT(SendTwo(), ElementsAre("a-" + each.m_failure, "b-" + each.m_failure)) << each.m_body.substr(0, 50);
        EXPECT_EQ(listener->m_failures.size(), 1u);
    }
}

// No reply was received, so there is no status to report, and the code is "500" for all of these.
TEST_F(RequestManagerTest, TransportFailuresHaveACode)
{
    m_server.SetAnswer(&ScriptedServer::CutOff);
    // The rest of the message depends on the kind of failure, so only its beginning is compared.
    EXPECT_THAT(SendTwo()[1], testing::StartsWith(R"(b-{"code":"500","error":")"));
    m_server.SetAnswer(&ScriptedServer::Endless);
    EXPECT_EQ(SendTwo()[1], R"(b-{"code":"500","error":"The reply is too large"})");
    // If the request reached the server in spite of the missing network, the code would be "404"
    // instead of "500".
    m_server.SetAnswer("", 404);
    HttpClient::PretendNetwork(false);
    EXPECT_EQ(SendTwo()[1], R"(b-{"code":"500","error":null})");
    // Has to be on again for the addresses below: without a network the error is null, and here a
    // text is expected.
    HttpClient::PretendNetwork(true);
    // No address at all, a port where no server is expected, and a host name that can't exist,
    // since "invalid" is reserved.
    for (const char* address : {"", "http://127.0.0.1:1", "http://nowhere.invalid"})
    {
        RequestManager::Instance().SetApiUrl(address, ServerType::Dev);
        EXPECT_THAT(SendTwo()[1], testing::StartsWith(R"(b-{"code":"500","error":")")) << address;
    }
}

TEST_F(RequestManagerTest, ChangesAreRepeatedOnlyToServersThatKnowRequestNumbers)
{
    // Sends one request whose answer is cut off, and returns how many times it reached the server.
    // The difference is taken because the list of calls grows through the whole test.
    const auto tries = [&](const char* p_request)
    {
        const std::size_t before = m_server.Calls().size();
        m_notes.clear();
        m_server.SetAnswer(&ScriptedServer::CutOff);
        RequestManager::BatchEvent(p_request, {}, Note("a"));
        RequestManager::BatchSend();
        EXPECT_TRUE(Await([&] { return m_notes.size() == 1; }));
        return m_server.Calls().size() - before;
    };
    // After a lost answer the client can't know whether the purchase was made, so a POST is not
    // sent again.
    EXPECT_EQ(tries("heroes_buy"), 1u) << "it would be paid again";
    // A GET changes nothing and may be repeated. The fixture allows one pause, which makes two
    // tries.
    EXPECT_EQ(tries("world_ranking_top"), 2u);
    // With this header the server says that it recognises a repeated request by its number, so
    // that changes can be repeated as well.
    m_server.SetAnswer([](const httplib::Request&, httplib::Response& p_response) { p_response.set_header("REQUEST_NUMBERS", "known"); });
    // The empty body makes both requests fail, but the header is read nevertheless.
    SendTwo();
    EXPECT_TRUE(RequestManager::KnowsNumbers());
    EXPECT_EQ(tries("heroes_buy"), 2u);
    // What was learnt holds for one server only and is forgotten with a new address.
    RequestManager::Instance().SetApiUrl("http://127.0.0.1:1", ServerType::Dev);
    EXPECT_FALSE(RequestManager::KnowsNumbers()) << "this one has said nothing";
}

TEST_F(RequestManagerTest, EachBatchKeepsItsOwnHandlers)
{
    m_server.SetAnswer(R"([{"success":{"n":1}},{"success":{"n":2}}])");
    // Within a batch, handlers are kept by name: "last" takes the place of "first" and gets both
    // answers.
    RequestManager::BatchEvent("world_ranking_top", {}, Note("first"));
    // A name that the catalogue lacks is logged and takes no place in the batch, so the two
    // answers still fit the two other requests.
    RequestManager::BatchEvent("no_such_request", {}, Note("unknown"));
    RequestManager::BatchEvent("world_ranking_top", {}, Note("last"));
    RequestManager::BatchSend();
    // Queued after the send and under the same name, this handler must not replace the one that is
    // already waiting.
    RequestManager::BatchEvent("world_ranking_top", {}, Note("next"));
    ASSERT_TRUE(Await([&] { return m_notes.size() == 2; }));
    EXPECT_THAT(m_notes, ElementsAre(R"(last+{"n":1})", R"(last+{"n":2})"));
    EXPECT_EQ(m_log.Count("no_such_request"), 1);

    // What is queued survives a cancel; what is under way does not.
    RequestManager::BatchSend();
    RequestManager::BatchEvent("world_ranking_top", {}, Note("queued"));
    // "next" is under way and is dropped without a note; "queued" has not been sent yet and stays.
    RequestManager::CancelAllRequests();
    RequestManager::BatchSend();
    // The queue is empty now, and yet a batch without requests is sent.
    RequestManager::BatchSend();
    const auto isEmptyBatch = [](const httplib::Request& p_call) { return p_call.body == R"({"requests":[]})"; };
    // Three notes are the two of "last" and the one of "queued".
    ASSERT_TRUE(Await([&] { return m_notes.size() == 3 && std::ranges::any_of(m_server.Calls(), isEmptyBatch); }));
    EXPECT_EQ(m_notes.back(), R"(queued+{"n":1})");
}

// A handler that starts the session over cancels every other send, but the rest of this reply still arrives.
TEST_F(RequestManagerTest, HandlersMayCancelAndSendAgain)
{
    m_server.SetAnswer(R"([{"success":{"n":1}},{"success":{"n":2}}])");
    RequestManager::BatchEvent("world_ranking_top", {},
                               [&](const Value& p_reply, bool)
                               {
                                   // Called while the reply is still being shared out: "b" has not
                                   // had its part yet and must get it all the same.
                                   RequestManager::CancelAllRequests();
                                   // The new request has the name of the one being answered. It
                                   // belongs to another batch, so its handler doesn't disturb this
                                   // one. Its own handler only takes a note, which keeps the test
                                   // from sending for ever.
                                   RequestManager::BatchEvent("world_ranking_top", {}, Note("again"));
                                   RequestManager::BatchSend();
                                   Note("a")(p_reply, true);
                               });
    RequestManager::BatchEvent("team_kick", {}, Note("b"));
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return m_notes.size() == 3; }));
    // "b" comes before "again" because the rest of this reply is shared out before the new one
    // arrives.
    EXPECT_THAT(m_notes, ElementsAre(R"(a+{"n":1})", R"(b+{"n":2})", R"(again+{"n":1})"));
}

TEST_F(RequestManagerTest, VersionCheckGoesAlone)
{
    m_server.SetAnswer(R"({"env":"qa"})");
    RequestManager::SendRequest(m_server.Address() + "/check", "client", {}, Note("a"));
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    const httplib::Request call = m_server.Calls().at(0);
    // Nothing follows the path, so this also shows that the body is empty. The name of the request
    // is appended to the address.
    EXPECT_EQ(call.method + " " + call.path + call.body, "GET /check/client");
    // Computed by: printf 'requestnull' | sha256sum
    EXPECT_EQ(call.get_header_value("X_APP_CHECKSUM"), "A46768B0B4D05F64CE1C445E0AAE0BBD5EFA39E5A80EB6AD6C26FCBDDF8EF1D3");
}

// The catalogue decides the way: "user_update" goes to its own path with its bare data, while
// "news" travels in a batch even when sent by SendEvent.
TEST_F(RequestManagerTest, DirectSendsFollowTheCatalogue)
{
    m_server.SetAnswer("{}");
    RequestManager::SendEvent("user_update", Value::Of({{"nick", "Ann"}}), Note("a"));
    // The second request waits for the first answer, so that the order of the calls below is
    // certain.
    ASSERT_TRUE(Await([&] { return m_notes.size() == 1; }));
    RequestManager::SendEvent("news", {}, Note("b"));
    ASSERT_TRUE(Await([&] { return m_notes.size() == 2; }));
    EXPECT_EQ(m_server.Calls()[0].path + m_server.Calls()[0].body, R"(/api/v1/user/update{"nick":"Ann","now":1700000000})");
    EXPECT_EQ(m_server.Calls()[1].path, "/batch");
}

TEST_F(RequestManagerTest, FollowsTheServersClock)
{
    // The cases build on each other. The first moves the clock by 1000 seconds; "soon" is no
    // number and "99999999999" is too large for 32 bits, so both leave it there; "5" is accepted,
    // even though it lies far in the past.
    for (const auto& [header, now] : {std::pair("1700001000", kNow + 1000), {"soon", kNow + 1000}, {"99999999999", kNow + 1000}, {"5", 5}})
    {
        m_server.SetAnswer([time = header](const auto&, auto& p_response) { p_response.set_header("TIMESTAMP", time); });
        // The bodies are empty and the requests fail, but the time is taken from the header
        // anyway.
        SendTwo();
        EXPECT_EQ(Quorvel::Utils::Timestamp(true), now) << header;
    }
}

TEST_F(RequestManagerTest, ThereIsOnlyOne)
{
    RequestManager& first = RequestManager::Instance();
    SceneObject& second = SceneObject::Create("Second");
    // The second component gives way by destroying the whole object that it was added to.
    second.AddComponent<RequestManager>();
    EXPECT_TRUE(second.IsDestroyed());
    EXPECT_EQ(&RequestManager::Instance(), &first);
    EXPECT_TRUE(m_world.IsKept(first.Owner()));
}

class ServerListener : public Object,
                       public Hears<ServerListener, Quorvel::RequestServerUpdateEvent, Quorvel::EnvironnementConfigUpdatedEvent>
{
public:
    void HandleEvent(const Quorvel::RequestServerUpdateEvent&) { ++m_changes; }
    void HandleEvent(const Quorvel::EnvironnementConfigUpdatedEvent&) { ++m_loads; }
    int m_changes = 0, m_loads = 0;
};

// The address and the kind of server are stored in a file by SetApiUrl and read back by LoadLocal.
// A change is published only when a server was chosen before and either of the two differs.
TEST_F(RequestManagerTest, RemembersTheServer)
{
    RequestManager& manager = RequestManager::Instance();
    const auto file = m_folder / "serv.dat";
    std::filesystem::remove(file);
    manager.SetApiUrl("", ServerType::Dev);
    EXPECT_FALSE(RequestManager::LoadLocal()) << "without an address";
    // A load that fails leaves no server chosen, which makes the next choice a first one.
    EXPECT_EQ(RequestManager::Server(), ServerType::Undefined);

    const auto listener = std::make_shared<ServerListener>();
    NotificationSystem::Subscribe(listener.get());
    EXPECT_FALSE(manager.SetApiUrl("https://a", ServerType::Prod)) << "the first choice is no change";
    EXPECT_FALSE(manager.SetApiUrl("https://a", ServerType::Prod));
    EXPECT_TRUE(manager.SetApiUrl("https://a", ServerType::Staging));
    EXPECT_TRUE(manager.SetApiUrl("https://b", ServerType::Staging));
    EXPECT_EQ(listener->m_changes, 2);

    // Forgets the choice in memory, so that Staging can only come back from the file.
    RequestManager::SetServer(ServerType::Undefined);
    EXPECT_TRUE(RequestManager::LoadLocal());
    EXPECT_EQ(RequestManager::Url(), "https://b");
    EXPECT_EQ(RequestManager::Server(), ServerType::Staging);
    EXPECT_EQ(listener->m_loads, 1);

    WriteBytes(file, "damaged");
    EXPECT_FALSE(RequestManager::LoadLocal());
    // A damaged file resets the kind of server, but the address in use stays.
    EXPECT_EQ(RequestManager::Url(), "https://b");
    EXPECT_EQ(RequestManager::Server(), ServerType::Undefined);
}

TEST_F(RequestManagerTest, NamesTheEnvironment)
{
    // Production has an empty name, and an environment that isn't known is shown as it is.
    for (const auto& [environment, name] : {std::pair("production", ""),
                                            {"pc_beta", "Beta"},
                                            {"staging", "Staging"},
                                            {"qa", "QA"},
                                            {"development", "Dev"},
                                            {"other", "other"}})
    {
        RequestManager::SetEnvironmentName(environment);
        EXPECT_EQ(RequestManager::EnvironmentName(), name);
    }
}
} // namespace
