// How the server receives requests that come in parts, slowly, incompletely or broken, and how it ends.
#include "server/Connections.h"

#include "server/RawClient.h"

#include <chrono>
#include <future>
#include <gtest/gtest.h>
#include <latch>

using namespace std::chrono;

namespace
{
/// Replies with all that was received of a request.
std::string Repeat(const Server::Request& p_request)
{
    if (p_request.m_refusal != 0)
        return std::to_string(p_request.m_refusal);
    return p_request.m_method + "|" + p_request.m_path + "|" + p_request.m_head + "|" + p_request.m_body;
}
} // namespace

TEST(ConnectionsTest, AcceptRequestsInSeveralParts)
{
    Server::Connections connections(0);
    connections.Begin(Repeat);
    const RawClient client(connections.Port());
    for (const char* const part : {"POST /a HT", "TP/1.1\r\nX_B: %41 \r\nContent-Length: 4\r\n\r", "\nab", "cd"})
    {
        ASSERT_TRUE(client.Send(part));
        std::this_thread::sleep_for(milliseconds(10));
    }
    EXPECT_EQ(client.Receive(), "POST|/a|POST /a HTTP/1.1\r\nX_B: %41 \r\nContent-Length: 4\r\n\r\n|abcd");
}

TEST(ConnectionsTest, AnswerWhateverHasBegun)
{
    Server::Connections connections(0);
    connections.Begin(Repeat);
    const struct
    {
        std::string m_bytes, m_reply;
    } cases[] = {{"", ""},
                 {"GET /", "400"},
                 {"\r\n\r\n", "400"},
                 {std::string("\0\xff\r\n\r\n", 6), "400"},
                 {"POST / HTTP/1.1\r\nContent-Length: 99\r\n\r\nshort", "400"},
                 {"POST / HTTP/1.1\r\nContent-Length: -1\r\n\r\n", "400"},
                 {"POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\nzz\r\n", "400"},
                 {"GET /" + std::string(100'000, 'a'), "400"},
                 {"POST / HTTP/1.1\r\nContent-Length: 1048577\r\n\r\n", "413"},
                 {"POST / HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n" + std::string(5 << 20, 'a'), "413"}};
    for (const auto& each : cases)
    {
        const RawClient client(connections.Port(), each.m_bytes);
        client.StopSending();
        EXPECT_EQ(client.Receive(), each.m_reply) << each.m_bytes.substr(0, 80);
    }
}

/// Such a header could fill the memory before the client's time is over.
TEST(ConnectionsTest, RefuseAChunkHeaderWithoutAnEndWhileItIsSent)
{
    Server::Connections connections(0);
    connections.Begin(Repeat);
    const RawClient client(connections.Port(), "POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n" + std::string(5 << 20, '1'));
    EXPECT_EQ(client.Receive(), "400");
}

/// They would use up all files that the server may open.
TEST(ConnectionsTest, CloseTheOldestWhenManyWait)
{
    Server::Connections connections(0);
    connections.Begin(Repeat);
    const RawClient refused(connections.Port(), "\r\n\r\n"); // but it doesn't hang up
    refused.Receive();
    std::vector<RawClient> silent;
    for (int i = 0; i < 201; ++i)
        silent.emplace_back(connections.Port());
    EXPECT_EQ(silent.front().Receive(), "");
    EXPECT_FALSE(refused.Send("a") && refused.Send("a"));
    silent.back().Send("GET / HTTP/1.1\r\n\r\n");
    EXPECT_NE(silent.back().Receive(), "");
}

/// The recording of a large battle has 75 kB, and some connections bring 2 kB in a second.
TEST(ConnectionsTest, GiveLongRequestsMoreTimeAndNoneForever)
{
    Server::Connections connections(0, 0.01); // a fifth of a second instead of twenty seconds
    connections.Begin(Repeat);
    for (const auto& [begin, least] :
         {std::pair("x", milliseconds(200)), std::pair("PUT / HTTP/1.1\r\nContent-Length: 75000\r\n\r\n", milliseconds(200 + 375)),
          std::pair("PUT / HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n", milliseconds(200))}) // refused at once
    {
        const auto since = steady_clock::now();
        const RawClient client(connections.Port(), begin);
        while (client.Send("x")) // until the server has hung up
        {
            std::this_thread::sleep_for(milliseconds(10));
            ASSERT_LT(steady_clock::now() - since, seconds(10)) << begin;
        }
        EXPECT_GE(steady_clock::now() - since, least) << begin;
    }
}

/// The changes behind these replies are stored.
TEST(ConnectionsTest, SendRepliesThatWereBegunBeforeTheEnd)
{
    std::promise<void> begun;
    auto connections = std::make_unique<Server::Connections>(0);
    connections->Begin(
        [&](const Server::Request&)
        {
            begun.set_value();
            std::this_thread::sleep_for(milliseconds(100));
            return std::string(10'000, 'a');
        });
    const RawClient silent(connections->Port()), client(connections->Port(), "GET / HTTP/1.1\r\n\r\n");
    begun.get_future().wait();
    auto reply = std::async(std::launch::async, [&] { return client.Receive().size(); });
    connections.reset();
    EXPECT_EQ(reply.get(), 10'000u);
    EXPECT_EQ(silent.Receive(), "");
}

/// Else the server would end only when their 20 seconds are over.
TEST(ConnectionsTest, EndAlthoughRefusedClientsSendOn)
{
    constexpr int kClients = 8; // so many that one is always sending when the server ends
    std::latch begun(kClients);
    auto connections = std::make_unique<Server::Connections>(0);
    connections->Begin(
        [&](const Server::Request&)
        {
            begun.count_down();
            std::this_thread::sleep_for(milliseconds(100));
            return std::string("refused");
        });
    // Whether the server hangs up while the client still sends.
    const auto sendOn = [port = connections->Port()]
    {
        const RawClient client(port, "\r\n\r\n");
        const std::string part(1 << 20, 'a');
        for (const auto end = steady_clock::now() + seconds(15); steady_clock::now() < end;)
            if (!client.Send(part))
                return true;
        return false;
    };
    std::vector<std::future<bool>> clients;
    for (int i = 0; i < kClients; ++i)
        clients.push_back(std::async(std::launch::async, sendOn));
    begun.wait();
    connections.reset();
    for (auto& isCut : clients)
        EXPECT_TRUE(isCut.get());
}

TEST(ConnectionsTest, APortIsFreeAgainAlthoughAnotherProgramWasStarted)
{
    const auto isFree = []
    {
        auto connections = std::make_unique<Server::Connections>(0);
        const int port = connections->Port();
        std::FILE* const program = popen("read line", "w");
        connections.reset();
        bool isTaken = false;
        try
        {
            const Server::Connections again(port);
        }
        catch (const std::exception&)
        {
            isTaken = true;
        }
        pclose(program);
        return !isTaken;
    };
    EXPECT_TRUE(isFree() || isFree() || isFree()) << "a test beside this one may take the port";
}
