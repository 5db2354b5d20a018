#pragma once
// The HTTP library's stream and server, as our Connection and GameServer extend them. The functions that they override are the library's
// own business, so it renames and changes them: Debian 12 has version 0.11, Debian 13 has 0.18, and its successor 0.41. Everything that
// depends on the version is here.
#include <ctime>
#include <functional>
#include <httplib.h>
#include <string>
#include <utility>

namespace Server
{
class HttpStream : public httplib::Stream
{
public:
    /// Whether the next bytes of the reply can be sent. May wait.
    virtual bool CanWrite() const = 0;

    // A version has either the first of these functions or the others. So none of them can say "override".
    bool is_writable() const { return CanWrite(); }
    bool wait_writable() const { return CanWrite(); }
    bool wait_readable() const { return is_readable(); }
    std::time_t duration() const { return 0; } // only for time limits of the library's own streams
};

class HttpServer : public httplib::Server
{
protected:
    /// Runs tasks on the library's own thread, which only accepts connections.
    struct AtOnce : httplib::TaskQueue
    {
        using IsTaken = decltype(std::declval<httplib::TaskQueue&>().enqueue({})); // a bool, but void in 0.11
        IsTaken enqueue(std::function<void()> p_task) override
        {
            p_task();
            return IsTaken(true);
        }
        void shutdown() override {}
    };

    /// Reads the request of a connection, and answers it. A template, because only a template may name functions that a version lacks.
    template <class Connection>
    void Process(Connection& p_connection)
    {
        bool isClosed = false;
        std::string address;
        int port = 0;
        p_connection.get_remote_ip_and_port(address, port);
        if constexpr (requires { this->process_request(p_connection, address, port, address, port, true, isClosed, nullptr); })
            this->process_request(p_connection, address, port, address, port, true, isClosed, nullptr);
        else
            this->process_request(p_connection, true, isClosed, nullptr); // 0.11
    }
};
} // namespace Server
