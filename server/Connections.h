#pragma once
// Receives one request from each connection, and sends the reply. One thread does this for all connections, so a silent or slow client
// costs an open socket and what it has sent so far. The workers only compute replies.
//
// A game may connect long before it sends a request, or send a long recording over a slow line. But a connection that waits too long for
// its client is closed, and so is the one that has waited longest when there are more than 200 of them.
#include "server/Request.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <vector>

namespace Server
{
class Connections
{
public:
    /// Returns the whole reply to a request, headers included. Several workers call it at once. It must not throw.
    using Answer = std::function<std::string(const Request& p_request)>;

    /// Takes this port of 127.0.0.1, or any free one for 0. Throws when it can't. `p_patience` is a factor for the times that clients have.
    explicit Connections(int p_port, double p_patience = 1);
    /// Finishes the replies that workers have begun, and sends them, because their changes are stored. Closes all other connections.
    ~Connections();
    Connections(const Connections&) = delete;
    Connections& operator=(const Connections&) = delete;

    int Port() const;
    /// Answers from now on. Clients can connect earlier, and wait.
    void Begin(Answer p_answer);

private:
    class Connection;

    void Accept();
    void Add(boost::asio::ip::tcp::socket p_socket);
    void WaitFor(std::shared_ptr<Connection> p_connection);

    static constexpr std::size_t kWorkers = 32; // many, because they mostly wait for each other

    double _patience;
    Answer _answer;
    boost::asio::io_context _io;
    boost::asio::ip::tcp::acceptor _acceptor;
    boost::asio::steady_timer _pause{_io};
    std::vector<std::shared_ptr<Connection>> _waiting; ///< for the rest of their requests, or for the client to hang up
    boost::asio::thread_pool _workers{kWorkers};
    std::thread _thread; ///< runs `_io`; all but `_answer` and `_workers` belongs to it
};
} // namespace Server
