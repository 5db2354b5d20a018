#pragma once
// Connections whose request is not whole yet. A game may connect, load a scene, and only then ask, or send a long recording over a
// slow line: that costs the server no more than an open socket and what has come, however many do so.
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

    /// p_serve gets each socket with its whole request, or with what has come when no more will, on this room's thread. It owns
    /// the socket from then on. p_patience: what requests may take, in parts of the usual; tests have less.
    explicit WaitingRoom(Serve p_serve, double p_patience = 1);
    /// Closes those that still wait.
    ~WaitingRoom();
    WaitingRoom(const WaitingRoom&) = delete;
    WaitingRoom& operator=(const WaitingRoom&) = delete;

    /// From any thread.
    void Add(int p_socket);

private:
    using Time = std::chrono::steady_clock::time_point;
    struct Guest
    {
        int m_socket;
        Time m_since; ///< he came, or began to speak
        IncomingRequest m_request;
    };

    void Run();
    void WakeUp() const;
    /// Also takes in who has come since the last call. False at the end.
    bool Welcome(std::vector<Guest>& p_guests);
    bool IsLate(const Guest& p_guest) const;
    /// False when he needs no place here any more.
    bool Listen(Guest& p_guest) const;

    Serve _serve;
    double _patience;
    int _bell; ///< rings when somebody comes, and at the end
    std::mutex _lock;
    std::vector<Guest> _new;
    bool _isClosing = false;
    std::thread _thread;
};
} // namespace Server
