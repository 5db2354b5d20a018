// How the server receives requests that come in parts, slowly or incompletely.
#include "server/WaitingRoom.h"

#include <condition_variable>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace std::chrono;

namespace
{
/// A waiting room with one connection.
class WaitingRoomTest : public testing::Test
{
protected:
    WaitingRoomTest()
    {
        EXPECT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, m_line), 0);
        // The room gets this end, which the callback below closes; the test keeps the other end
        // and closes it in the destructor.
        m_room.Add(m_line[0]);
    }
    ~WaitingRoomTest() override { close(m_line[1]); }

    // Without MSG_NOSIGNAL, sending to a closed connection would end the process with SIGPIPE.
    // Here it returns false, which the test of the deadline waits for.
    bool Say(std::string_view p_bytes) { return send(m_line[1], p_bytes.data(), p_bytes.size(), MSG_NOSIGNAL) > 0; }
    /// Waits for the request that is served; empty when none comes in ten seconds.
    std::string Heard()
    {
        std::unique_lock lock(m_lock);
        // The condition is checked before waiting, so a request served earlier is not overlooked.
        m_isServed.wait_for(lock, seconds(10), [&] { return !m_request.empty(); });
        return m_request;
    }

    int m_line[2] = {};
    std::mutex m_lock;
    std::condition_variable m_isServed;
    std::string m_request;
    // Declared last and so destroyed first: its callback uses the lock, the condition and the
    // request above.
    Server::WaitingRoom m_room{[this](int p_socket, std::string p_request)
                               {
                                   // Closing this end is what makes Say fail on the other one.
                                   close(p_socket);
                                   const std::lock_guard lock(m_lock);
                                   m_request = std::move(p_request);
                                   m_isServed.notify_all();
                               },
                               0.01}; // a request has a fifth of a second instead of twenty seconds
};
} // namespace

TEST(IncomingRequestTest, IsWholeWithItsLastByte)
{
    const std::string head = "PUT /a HTTP/1.1\r\ncontent-length: 5\r\n\r\n";
    for (const std::string& bytes : {head + "12345", std::string("GET / HTTP/1.1\r\n\r\n"), std::string("POST / HTTP/1.1\r\nA: 1\r\n\r\n")})
    {
        Server::IncomingRequest request;
        // The check comes before each byte. The PUT has 38 bytes of head and 5 of body, so it must
        // be unfinished up to byte 42 and whole with byte 43. The POST without a length ends at
        // its blank line.
        for (const char& byte : bytes)
        {
            EXPECT_FALSE(request.IsWhole());
            request.Add({&byte, 1});
        }
        EXPECT_TRUE(request.IsWhole());
        EXPECT_EQ(request.Bytes(), bytes);
    }
    // 100,000 bytes without a blank line: a head that never ends must not be collected forever.
    Server::IncomingRequest endless;
    for (int i = 0; i < 100; ++i)
        endless.Add(std::string(1000, 'a'));
    EXPECT_TRUE(endless.IsWhole()) << "the library refuses it";
}

/// The recording of a large battle has 75 kB, and some connections bring 2 kB in a second.
TEST(IncomingRequestTest, MayTakeLongerTheMoreItAnnounces)
{
    const auto patience = [](const std::string& p_length)
    {
        Server::IncomingRequest request;
        request.Add("PUT /a HTTP/1.1\r\nContent-Length: " + p_length + "\r\n\r\n");
        return request.Patience();
    };
    EXPECT_EQ(patience("10"), seconds(20));
    // 75,000 bytes at 2,000 a second take 37.5 seconds. The division of integers gives 37, so the
    // limit must lie above 47 seconds.
    EXPECT_GT(patience("75000"), seconds(75 / 2 + 10));
    // A negative, an overflowing and an excessive length all fall back to the basic twenty
    // seconds, so they gain no time.
    for (const char* const odd : {"-1", "99999999999999999999999", "1000000000"})
        EXPECT_EQ(patience(odd), seconds(20)) << odd << " is refused anyway";
}

TEST(IncomingRequestTest, KeepsNothingOfAnOverlongBody)
{
    Server::IncomingRequest request;
    request.Add("PUT /a HTTP/1.1\r\nContent-Length: 100000000\r\n\r\n");
    // A hundred pieces of 1,000,000 bytes are exactly the announced length. The body is therefore
    // counted to its end although its bytes are dropped.
    for (int i = 0; i < 100; ++i)
    {
        EXPECT_FALSE(request.IsWhole());
        request.Add(std::string(1'000'000, 'a'));
    }
    EXPECT_TRUE(request.IsWhole());
    EXPECT_LT(request.Bytes().size(), 1000u);
}

TEST_F(WaitingRoomTest, AcceptsRequestsInSeveralParts)
{
    // The cuts fall inside the word HTTP, inside the blank line and inside the body.
    const std::string parts[] = {"POST / HT", "TP/1.1\r\nContent-Length: 4\r\n\r", "\nab", "cd"};
    for (const std::string& part : parts)
    {
        ASSERT_TRUE(Say(part));
        // The pauses let the parts arrive separately; 40 ms in all stay well below the 200 ms that
        // a request has.
        std::this_thread::sleep_for(milliseconds(10));
    }
    EXPECT_EQ(Heard(), parts[0] + parts[1] + parts[2] + parts[3]);
}

TEST_F(WaitingRoomTest, ARequestHasOneDeadlineHoweverItsBytesCome)
{
    const auto begin = steady_clock::now();
    // A byte comes every 10 ms, so a deadline that each byte renewed would never pass. The loop
    // ends when the room gives up and the socket is closed.
    while (Say("x"))
    {
        std::this_thread::sleep_for(milliseconds(10));
        ASSERT_LT(steady_clock::now() - begin, seconds(10));
    }
    EXPECT_GE(steady_clock::now() - begin, milliseconds(200));
}

TEST_F(WaitingRoomTest, AnIncompleteRequestIsServedWhenItsSenderHangsUp)
{
    Say("GET /");
    // Closes only the sending direction; the descriptor stays open for the destructor.
    shutdown(m_line[1], SHUT_WR);
    EXPECT_EQ(Heard(), "GET /");
}
