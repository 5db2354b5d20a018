#pragma once
// Connections on which no request has begun. A game may connect, load a scene, and only then ask: that costs the server no more
// than an open socket, however many do so.
#include <chrono>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace Server
{
class WaitingRoom
{
public:
    /// p_serve gets each socket with its first byte, on this room's thread, and owns it from then on.
    explicit WaitingRoom(std::function<void(int p_socket)> p_serve);
    /// Closes those that still wait.
    ~WaitingRoom();
    WaitingRoom(const WaitingRoom&) = delete;
    WaitingRoom& operator=(const WaitingRoom&) = delete;

    /// From any thread.
    void Add(int p_socket);

private:
    struct Guest
    {
        int m_socket;
        std::chrono::steady_clock::time_point m_since;
    };

    void Run();
    void WakeUp() const;
    /// Also takes in who has come since the last call. False at the end.
    bool Welcome(std::vector<Guest>& p_guests);

    std::function<void(int p_socket)> _serve;
    int _bell; ///< rings when somebody comes, and at the end
    std::mutex _lock;
    std::vector<Guest> _new;
    bool _isClosing = false;
    std::thread _thread;
};
} // namespace Server
