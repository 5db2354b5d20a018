#pragma once
// Holds connections while their requests arrive. Closes those that take too long, and the oldest when there are too many. A game may
// connect long before it sends a request, or send a long recording over a slow line. That costs only an open socket and the bytes received
// so far.
#include "server/IncomingRequest.h"

#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Server
{
class WaitingRoom
{
public:
    using Serve = std::function<void(int p_socket, std::string p_request)>;

    /// `p_serve` gets each socket with its request, on this room's thread, and owns the socket from then on. A request is incomplete when
    /// it is too long, or when the client has hung up early. `p_patience` is a factor for the usual waiting times.
    explicit WaitingRoom(Serve p_serve, double p_patience = 1);
    /// Closes the connections that still wait.
    ~WaitingRoom();
    WaitingRoom(const WaitingRoom&) = delete;
    WaitingRoom& operator=(const WaitingRoom&) = delete;

    /// Can be called from any thread.
    void Add(int p_socket);

private:
    using Time = std::chrono::steady_clock::time_point;
    struct Guest
    {
        int m_socket;
        Time m_since; ///< time of the connection, or of the request's first byte
        IncomingRequest m_request;
    };

    void Run();
    void WakeUp() const;
    /// Moves the new connections to `p_guests`. False when the room is closing.
    bool Welcome(std::vector<Guest>& p_guests);
    bool IsLate(const Guest& p_guest) const;
    /// Receives more bytes. False when the connection has left the room: its request was passed on, or it was closed.
    bool Listen(Guest& p_guest) const;

    Serve _serve;
    double _patience;
    int _bell; ///< wakes the thread for a new connection, and at the end
    std::mutex _lock;
    std::vector<Guest> _new;
    bool _isClosing = false;
    std::thread _thread;
};
} // namespace Server
