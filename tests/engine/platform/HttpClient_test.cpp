/*
 * Sends requests to servers on loopback and checks what the handlers of HttpClient receive. A test
 * sets an answer on a server, sends a request for an owner, and runs frames of a World, whose
 * Network phase calls HttpClient::Update, until the handler has run. Finish completes requests
 * without frames. The servers answer on threads of their own, so an answer that stays silent waits
 * for a latch, which the test must release before the server is destroyed. The patience of
 * HttpClient is static and is put back after each test.
 */
#include "engine/platform/HttpClient.h"

#include "engine/object/World.h"
#include "engine/platform/ScriptedServer.h"

#include <chrono>
#include <gtest/gtest.h>
#include <latch>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>
#include <poll.h>

namespace
{
class HttpClientTest : public testing::Test
{
protected:
    // Replies reach their handlers through this system, so nothing arrives in Ask() unless frames
    // run.
    HttpClientTest() { m_world.AddSystem(Phase::Network, &HttpClient::Update); }
    // Tests shorten these waits. Without the reset, the next test would inherit them.
    ~HttpClientTest() override { HttpClient::m_patience = {}; }

    // Runs one frame of 10 ms game time, then sleeps for a real millisecond, so that the network
    // and the server's threads get on between frames.
    void Step()
    {
        m_world.Frame(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // Turns the asynchronous send into a blocking call by running frames until the handler has
    // stored the reply. It gives up after 20,000 steps, which is at least 20 seconds of real time,
    // so a lost handler fails the test instead of hanging it.
    HttpReply Ask(HttpRequest p_request)
    {
        std::optional<HttpReply> reply;
        HttpClient::Send(m_owner, std::move(p_request), [&](HttpReply& p_reply) { reply = std::move(p_reply); });
        for (int i = 0; i < 20'000 && !reply; ++i)
            Step();
        if (!reply)
            throw std::runtime_error("no answer");
        return *reply;
    }

    // Members are destroyed in reverse order. The server goes first and waits for its running
    // answers while the owner and the world still exist.
    World m_world;
    std::shared_ptr<Object> m_owner = std::make_shared<Object>();
    ScriptedServer m_server;
};

TEST_F(HttpClientTest, CarriesRequestsAndReplies)
{
    m_server.SetAnswer(
        [](const httplib::Request& p_request, httplib::Response& p_response)
        {
            p_response.status = 404;
            p_response.headers.emplace("x-Time_Stamp", " 12 "); // set_header refuses blanks around a value
            p_response.set_content(p_request.method + p_request.body, "text/plain");
        });
    // The length is given because the text holds a zero byte. Without it the string would end
    // after "a", and the test could not tell whether bodies pass through unshortened.
    const std::string body("a\0b", 3);
    for (const std::string method : {"GET", "POST", "PUT"})
    {
        // The line break in the value would begin a second header if it were sent as it is. The
        // client drops it, so the server sees the single value "valueX_FORGED: 1".
        const HttpReply reply =
            Ask({method, m_server.Address() + "/some/file", {{"X_NAME", "value\r\nX_FORGED: 1"}}, method == "GET" ? "" : body});
        EXPECT_FALSE(reply.m_error) << *reply.m_error;
        EXPECT_EQ(reply.m_body, method == "GET" ? method : method + body);
        // The status line is filed among the headers under STATUS, and a 404 is a reply with a
        // body, not an error.
        EXPECT_EQ(reply.m_headers.at("STATUS"), "HTTP/1.1 404 Not Found");
        // Names are changed to upper case and blanks around values are cut, so "x-Time_Stamp" with
        // " 12 " is found as X-TIME_STAMP with "12".
        EXPECT_EQ(reply.m_headers.at("X-TIME_STAMP"), "12");

        const httplib::Request call = m_server.Calls().back();
        EXPECT_EQ(call.path, "/some/file");
        EXPECT_EQ(call.get_header_value("X_NAME"), "valueX_FORGED: 1");
        EXPECT_FALSE(call.has_header("X_FORGED"));
        EXPECT_FALSE(call.has_header("Content-Type"));
    }
}

TEST_F(HttpClientTest, AsksAServerOnThisMachineWithoutTheProxy)
{
    m_server.SetAnswer("direct");
    // The environment belongs to the whole process, so the old exceptions are kept and put back.
    // The list is emptied meanwhile, so that no entry in it can be the reason why loopback is
    // asked directly.
    const std::string exceptions = getenv("no_proxy") ? getenv("no_proxy") : "";
    setenv("http_proxy", "http://127.0.0.1:1", 1); // nobody answers there
    setenv("no_proxy", "", 1);
    const HttpReply direct = Ask({"GET", m_server.Address()}), other = Ask({"GET", "http://nowhere.invalid/"});
    setenv("no_proxy", exceptions.c_str(), 1);
    unsetenv("http_proxy");
    EXPECT_EQ(direct.m_body, "direct");
    // With a proxy it is the proxy that looks up the host, so a failure to resolve it here would
    // mean that the client had gone past the proxy.
    EXPECT_EQ(other.m_error.value_or("").find("resolve host"), std::string::npos) << "all others go through the proxy";
}

TEST_F(HttpClientTest, FailuresAreNamed)
{
    // Three addresses that must fail: one without a host, one whose port refuses connections, and
    // one with a scheme other than the web's, even if the file exists.
    EXPECT_TRUE(Ask({"GET", "/batch"}).m_error);
    EXPECT_TRUE(Ask({"GET", "http://127.0.0.1:1/"}).m_error);
    EXPECT_TRUE(Ask({"GET", "file:///etc/hostname"}).m_error);
    EXPECT_NE(Ask({"GET", "http://nowhere.invalid/"}).m_error.value_or("").find("resolve host"), std::string::npos);
    // The reply promises 1000 bytes and ends after 12, so the part that did arrive must not pass
    // for a whole reply.
    m_server.SetAnswer(&ScriptedServer::CutOff);
    EXPECT_TRUE(Ask({"GET", m_server.Address()}).m_error);
    // This reply grows by a megabyte at a time and never ends. Only a limit on its size lets the
    // request finish.
    m_server.SetAnswer(&ScriptedServer::Endless);
    EXPECT_EQ(Ask({"GET", m_server.Address()}).m_error, "The reply is too large");
}

// A handler that answers a failure by sending again must not recurse, nor run inside the frame of its send.
TEST_F(HttpClientTest, HandlersRunOnALaterFrame)
{
    std::vector<std::int64_t> frames;
    std::function<void()> send = [&]
    {
        // An address that cannot work can fail at once, which is where a handler could be tempted
        // to run inside Send. The handler compares the frame it runs in with the frame of its
        // send, and then sends again.
        HttpClient::Send(m_owner, {"GET", "no address"},
                         [&, sent = m_world.GetClock().FrameCount()](HttpReply&)
                         {
                             EXPECT_GT(m_world.GetClock().FrameCount(), sent);
                             frames.push_back(sent);
                             send();
                         });
    };
    bool sent = false;
    // The first send comes from within a frame, and only once. An answer in that same frame would
    // show an equal frame count and fail the comparison.
    m_world.AddSystem(Phase::Input,
                      [&]
                      {
                          if (!std::exchange(sent, true))
                              send();
                      });
    for (int i = 0; i < 1000 && frames.size() < 5; ++i)
        Step();
    EXPECT_EQ(frames.size(), 5u);
    // The chain of sends has no end of its own, and its handlers refer to variables of this test.
    // The last one must be dropped before they go out of scope.
    HttpClient::Abort(m_owner);
}

TEST_F(HttpClientTest, FinishCompletesAllSendsWithoutFrames)
{
    int answers = 0;
    HttpClient::Handler count = [&](HttpReply&) { ++answers; };
    // The first handler sends a second request while Finish is running. Finish has to complete
    // that one too, which makes two answers without a single Step().
    HttpClient::Send(m_owner, {"GET", m_server.Address()},
                     [&](HttpReply&)
                     {
                         ++answers;
                         HttpClient::Send(m_owner, {"GET", m_server.Address()}, count);
                     });
    HttpClient::Finish(m_owner, 10);
    EXPECT_EQ(answers, 2);

    // One pause allows one repetition.
    HttpClient::m_patience.m_pauses = {0.01};
    m_server.SetAnswer(
        [&](const httplib::Request& p_request, httplib::Response& p_response)
        {
            // The answer replaces itself and then loses the reply, so the first POST is cut off
            // and the second gets "saved". Calling SetAnswer from an answer works because the
            // server runs a copy, after it has released its lock.
            m_server.SetAnswer("saved");
            ScriptedServer::CutOff(p_request, p_response);
        });
    HttpClient::Send(m_owner, {"POST", m_server.Address(), {}, "army", true},
                     [](HttpReply& p_reply) { EXPECT_EQ(p_reply.m_body, "saved"); });
    HttpClient::Finish(m_owner, 10);
    EXPECT_FALSE(HttpClient::IsBusy()) << "a closing game asks again, too";

    // The latch is shared with the answer, because the server's thread can still be using it when
    // the test ends.
    const auto isOver = std::make_shared<std::latch>(1);
    m_server.SetAnswer([isOver](const auto&, auto&) { isOver->wait(); });
    HttpClient::Send(m_owner, {"GET", m_server.Address()}, count);
    HttpClient::Finish(m_owner, 0.05);
    EXPECT_EQ(answers, 2) << "a server that says nothing holds nobody up";
    // The server waits for its answers when it is destroyed, so it would hang if the latch stayed
    // closed.
    isOver->count_down();
    // Its handler refers to the local counter and must not run later.
    HttpClient::Abort(m_owner);
}

TEST_F(HttpClientTest, SendsEndWithTheirOwner)
{
    int calls = 0;
    const auto count = [&](HttpReply&) { ++calls; };
    const auto aborted = std::make_shared<Object>();
    auto gone = std::make_shared<Object>();
    const auto isOver = std::make_shared<std::latch>(1);
    m_server.SetAnswer([isOver](const auto&, auto&) { isOver->wait(); });
    HttpClient::Send(aborted, {"GET", m_server.Address()}, count);
    HttpClient::Send(gone, {"GET", m_server.Address()}, count);
    Step();
    // The two ways in which a send can end early: its owner aborts it, or its owner is destroyed.
    // Both happen while the server still holds back the answers.
    HttpClient::Abort(aborted);
    gone.reset();
    isOver->count_down();
    // A whole further request gives the two released answers time to arrive, so a handler that was
    // wrongly kept would be counted by now.
    Ask({"GET", m_server.Address()});
    EXPECT_EQ(calls, 0);
}

/// A server that keeps its connections open and answers each GET. It hangs up on all other requests without an answer.
class KeepingServer
{
public:
    KeepingServer()
    {
        sockaddr_in address = {};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        // The port is still zero, which lets the system choose a free one. getsockname then reads
        // it back for the address. The socket listens before the thread starts, so a client can
        // connect as soon as the constructor is done.
        bind(_sockets[0].fd, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(_sockets[0].fd, reinterpret_cast<sockaddr*>(&address), &size);
        listen(_sockets[0].fd, SOMAXCONN);
        m_address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        _thread = std::thread([this] { Run(); });
    }
    ~KeepingServer()
    {
        // Shutting down the listening socket wakes poll(), and the accept() that follows fails,
        // which ends Run(). The descriptors are closed only after the join, because the thread
        // uses them until then.
        shutdown(_sockets[0].fd, SHUT_RDWR);
        _thread.join();
        for (const pollfd& each : _sockets)
            close(each.fd);
    }

    std::string m_address;
    // Atomic because the server's thread counts while the test reads.
    std::atomic<int> m_others = 0; ///< requests that were no GET

private:
    // Serves all connections on one thread. A new connection is added with no events, so it is
    // first answered after the next poll().
    void Run()
    {
        while (poll(_sockets.data(), _sockets.size(), -1) > 0)
        {
            if (_sockets[0].revents != 0)
            {
                const int connection = accept(_sockets[0].fd, nullptr, nullptr);
                if (connection < 0)
                    return;
                _sockets.push_back({connection, POLLIN, 0});
            }
            // Goes backwards, so that erasing an entry moves only those already visited. Entry 0
            // is the listening socket and is left out.
            for (std::size_t i = _sockets.size() - 1; i > 0; --i)
                if (_sockets[i].revents != 0 && !Answer(_sockets[i].fd))
                {
                    close(_sockets[i].fd);
                    _sockets.erase(_sockets.begin() + static_cast<std::ptrdiff_t>(i));
                }
        }
    }
    // Returns whether the connection stays open. A size of 0 means that the client has hung up,
    // which closes this end without counting a request.
    bool Answer(int p_connection)
    {
        // The length of zero tells the client that the reply is complete, although the connection
        // stays open.
        constexpr std::string_view kAnswer = "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n";
        char request[1000]; // the request arrives in one piece
        const ssize_t size = recv(p_connection, request, sizeof request, 0);
        const bool isGet = size > 0 && request[0] == 'G';
        m_others += size > 0 && !isGet ? 1 : 0;
        // Without MSG_NOSIGNAL, writing to a connection that the client has closed would raise
        // SIGPIPE and end the test program.
        return isGet && send(p_connection, kAnswer.data(), kAnswer.size(), MSG_NOSIGNAL) > 0;
    }

    std::vector<pollfd> _sockets = {{socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0), POLLIN, 0}}; ///< the first one accepts connections
    std::thread _thread;
};

TEST_F(HttpClientTest, RequestsAreNotRepeatedUnlessAllowed)
{
    KeepingServer server;
    // The GET leaves an open connection that the POST can use again. When such a connection breaks
    // before a reply, an HTTP library may repeat the request by itself. A count of 1 shows that
    // the POST was sent only once.
    EXPECT_FALSE(Ask({"GET", server.m_address}).m_error);
    EXPECT_TRUE(Ask({"POST", server.m_address}).m_error);
    EXPECT_EQ(server.m_others, 1);
}

/// A request that may be sent again.
HttpRequest Repeatable(const std::string& p_address, const std::string& p_body = "refill")
{
    return {"POST", p_address, {{"X_NUMBER", "1234"}}, p_body, true};
}

TEST_F(HttpClientTest, ARepeatableRequestIsSentAgainWithTheSameBytes)
{
    const auto isOver = std::make_shared<std::latch>(1);
    const ScriptedServer::Answer silence = [isOver](const auto&, auto&) { isOver->wait(); };
    // Two ways to lose a reply, each with the patience to go with it. A cut connection is asked
    // again after a pause of 0.01. Silence is given up after 0.2, and the repetition may then take
    // 10.
    const std::pair<ScriptedServer::Answer, HttpPatience> losses[] = {{&ScriptedServer::CutOff, {{0.01}, {10}}},
                                                                      {silence, {{}, {0.2, 10}}}};
    for (const auto& [loss, patience] : losses)
    {
        HttpClient::m_patience = patience;
        // The server keeps its calls over both rounds, so each round looks only at the two that it
        // adds.
        const std::size_t before = m_server.Calls().size();
        m_server.SetAnswer(
            [&, lose = loss](const httplib::Request& p_request, httplib::Response& p_response)
            {
                m_server.SetAnswer("done");
                lose(p_request, p_response);
            });
        const HttpReply reply = Ask(Repeatable(m_server.Address()));
        EXPECT_FALSE(reply.m_error) << *reply.m_error;
        EXPECT_EQ(reply.m_body, "done");
        const auto calls = m_server.Calls();
        ASSERT_EQ(calls.size(), before + 2);
        for (std::size_t i = before; i < calls.size(); ++i)
            EXPECT_EQ(calls[i].body + calls[i].get_header_value("X_NUMBER"), "refill1234");
    }
    // The silent answer of the second round is still waiting for this.
    isOver->count_down();
}

TEST_F(HttpClientTest, GivesUpAfterTheLastRepetition)
{
    // Two pauses allow two repetitions, so the server sees 1 + 2 = 3 calls. The plain POST after
    // that adds just one.
    HttpClient::m_patience.m_pauses = {0.01, 0.01};
    m_server.SetAnswer(&ScriptedServer::CutOff);
    EXPECT_TRUE(Ask(Repeatable(m_server.Address())).m_error);
    EXPECT_EQ(m_server.Calls().size(), 3u);
    EXPECT_TRUE(Ask({"POST", m_server.Address()}).m_error);
    EXPECT_EQ(m_server.Calls().size(), 4u) << "nobody asked for a repetition";

    HttpClient::m_patience.m_silences = {0.02, 0.02};
    const auto isOver = std::make_shared<std::latch>(1);
    m_server.SetAnswer([isOver](const auto&, auto&) { isOver->wait(); });
    // Silence ends both kinds of request with the same error. The repeatable one gets it after its
    // repetition has met silence as well.
    for (const bool isRepeatable : {true, false})
        EXPECT_EQ(Ask({"GET", m_server.Address(), {}, "", isRepeatable}).m_error, "Nothing has come for too long");
    isOver->count_down();
}

// Half a second of silence counts as a failure here. The system's buffers take the whole body at once, but the server reads it slowly.
TEST_F(HttpClientTest, ASlowLineIsNotCutOff)
{
    using namespace std::chrono_literals;
    HttpClient::m_patience = {{}, {0.5}};
    auto slow = std::make_unique<httplib::Server>();
    slow->set_socket_options(
        [](int p_socket)
        {
            // A small receive buffer keeps most of the body on the sender's side, so that it
            // drains only as fast as the server reads.
            constexpr int kSmall = 4096;
            setsockopt(p_socket, SOL_SOCKET, SO_RCVBUF, &kSmall, sizeof kSmall);
        });
    // Declared before the server, which is therefore destroyed first and waits for the handler
    // that writes here.
    std::size_t arrived = 0;
    slow->Post("/slow",
               [&](const httplib::Request&, httplib::Response& p_response, const httplib::ContentReader& p_reader)
               {
                   p_reader(
                       [&](const char*, std::size_t p_size)
                       {
                           arrived += p_size;
                           std::this_thread::sleep_for(10ms);
                           return true;
                       });
                   // Sends a dot every 100 ms, for offsets 0 to 7. The eight dots take about 0.8
                   // seconds, longer than the limit of 0.5, but no single gap comes near it.
                   p_response.set_chunked_content_provider("text/plain",
                                                           [](std::size_t p_offset, httplib::DataSink& p_sink)
                                                           {
                                                               std::this_thread::sleep_for(100ms);
                                                               p_sink.write(".", 1);
                                                               if (p_offset == 7)
                                                                   p_sink.done();
                                                               return true;
                                                           });
               });
    const ScriptedServer server(std::move(slow));
    const HttpReply reply = Ask(Repeatable(server.Address() + "/slow", std::string(400'000, 'x')));
    EXPECT_FALSE(reply.m_error) << *reply.m_error;
    EXPECT_EQ(reply.m_body, "........");
    EXPECT_EQ(arrived, 400'000u);
}

TEST_F(HttpClientTest, TimeWithoutFramesIsNoSilenceOfTheServer)
{
    HttpClient::m_patience = {{}, {0.5, 10}};
    const auto isOver = std::make_shared<std::latch>(1);
    m_server.SetAnswer([isOver](const auto&, auto&) { isOver->wait(); });
    bool isAnswered = false;
    HttpClient::Send(m_owner, Repeatable(m_server.Address()), [&](const HttpReply&) { isAnswered = true; });
    Step();
    // No frame runs for longer than the first limit of 0.5. If the next frames took this gap for
    // silence of the server, they would send the request again and the server would count two
    // calls.
    std::this_thread::sleep_for(std::chrono::milliseconds(600));
    Step();
    Step();
    isOver->count_down();
    for (int i = 0; i < 20'000 && !isAnswered; ++i)
        Step();
    EXPECT_EQ(m_server.Calls().size(), 1u);
}

TEST_F(HttpClientTest, FinishRepeatsALostRequestAtOnce)
{
    // The pause is far longer than the test, so "done" can arrive only if Finish skips it.
    HttpClient::m_patience = {{1000}, {10}};
    m_server.SetAnswer(
        [&](const httplib::Request& p_request, httplib::Response& p_response)
        {
            m_server.SetAnswer("done");
            ScriptedServer::CutOff(p_request, p_response);
        });
    std::string answer;
    HttpClient::Send(m_owner, Repeatable(m_server.Address()), [&](const HttpReply& p_reply) { answer = p_reply.m_body; });
    // Each call waits briefly and may return before the reply is there, so it is repeated. No
    // frame runs here.
    for (int i = 0; i < 1000 && answer.empty(); ++i)
        HttpClient::Finish(m_owner, 0.01);
    EXPECT_EQ(answer, "done");
    HttpClient::Abort(m_owner);
}

TEST_F(HttpClientTest, RequestsOfADestroyedOwnerAreNotRepeated)
{
    m_server.SetAnswer(&ScriptedServer::CutOff);
    const auto aborted = std::make_shared<Object>();
    auto gone = std::make_shared<Object>();
    // The list holds copies of both pointers only until the loop ends, so the reset below really
    // destroys the owner.
    for (const auto& owner : {aborted, gone})
        HttpClient::Send(owner, Repeatable(m_server.Address()), [](const HttpReply&) { ADD_FAILURE(); });
    // Waits until both requests have reached the server and been cut off. After that they can only
    // be waiting for their repetition.
    for (int i = 0; i < 20'000 && m_server.Calls().size() < 2; ++i)
        Step();
    for (int i = 0; i < 20; ++i) // time for the connections to end
        Step();
    HttpClient::Abort(aborted);
    gone.reset();
    // A frame lets the client notice that the owner is gone. Nothing may be left waiting after it.
    Step();
    EXPECT_FALSE(HttpClient::IsBusy());
}

TEST_F(HttpClientTest, RefusesAnUnknownCertificate)
{
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_RSA_gen(2048), EVP_PKEY_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
    // The certificate is valid now and carries the name of the host that is asked. The only thing
    // wrong with it is that it is signed by itself, so nobody known vouches for it.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -1000);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 1000);
    X509_set_pubkey(certificate.get(), key.get());
    X509_NAME* const name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    ScriptedServer server(std::make_unique<httplib::SSLServer>(certificate.get(), key.get()));
    // Asks by name, since Address() gives a plain http address with a number, which would not
    // match the certificate.
    const HttpReply reply = Ask({"GET", "https://localhost:" + std::to_string(server.Port())});
    EXPECT_NE(reply.m_error.value_or("").find("certificate"), std::string::npos) << reply.m_error.value_or("no error");
    // The connection must end before the request is sent, so the server learns nothing of it.
    EXPECT_TRUE(server.Calls().empty());
}
} // namespace
