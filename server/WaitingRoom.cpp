/*
 * Runs one thread that polls all waiting sockets and collects each one's request. Add, called from
 * other threads, only queues a socket in _new under the lock and rings the eventfd _bell. The
 * thread then moves the queue into its own list, which needs no lock. A socket leaves that list by
 * being passed to _serve or by being closed.
 */
#include "server/WaitingRoom.h"

#include <algorithm>
#include <cerrno>
#include <iterator>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

namespace
{
constexpr std::size_t kMostGuests = 200;
}

// _thread is declared last, so it starts only when the bell, the lock and the queue exist.
Server::WaitingRoom::WaitingRoom(Serve p_serve, double p_patience)
    : _serve(std::move(p_serve)), _patience(p_patience), _bell(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)), _thread([this] { Run(); })
{
}

Server::WaitingRoom::~WaitingRoom()
{
    {
        const std::lock_guard lock(_lock);
        _isClosing = true;
    }
    WakeUp();
    _thread.join();
    // After the join, nobody else reads the queue. It can still hold sockets added after the
    // thread's last Welcome.
    for (const Guest& guest : _new)
        close(guest.m_socket);
    close(_bell);
}

void Server::WaitingRoom::Add(int p_socket)
{
    {
        const std::lock_guard lock(_lock);
        _new.push_back({p_socket, std::chrono::steady_clock::now(), {}});
    }
    WakeUp();
}

void Server::WaitingRoom::WakeUp() const
{
    eventfd_write(_bell, 1);
}

bool Server::WaitingRoom::Welcome(std::vector<Guest>& p_guests)
{
    // Reading resets the bell, and doesn't block when poll ended for another reason. It comes
    // before the queue is emptied: an Add in between rings again, so its socket isn't left
    // waiting.
    eventfd_t rings;
    eventfd_read(_bell, &rings);
    const std::lock_guard lock(_lock);
    std::ranges::move(_new, std::back_inserter(p_guests));
    _new.clear();
    return !_isClosing;
}

bool Server::WaitingRoom::IsLate(const Guest& p_guest) const
{
    return std::chrono::steady_clock::now() - p_guest.m_since > p_guest.m_request.Patience() * _patience;
}

bool Server::WaitingRoom::Listen(Guest& p_guest) const
{
    char bytes[1 << 16];
    const ssize_t length = recv(p_guest.m_socket, bytes, sizeof bytes, MSG_DONTWAIT);
    if (length < 0 && (errno == EAGAIN || errno == EINTR))
        return true;
    if (length > 0)
    {
        // The first byte restarts the clock, so a long idle connection doesn't shorten the time
        // for its request.
        if (!p_guest.m_request.HasBegun())
            p_guest.m_since = std::chrono::steady_clock::now();
        p_guest.m_request.Add({bytes, static_cast<std::size_t>(length)});
        if (!p_guest.m_request.IsWhole())
            return true;
    }
    // Length 0 means that the client has hung up. A request that has begun is still passed on
    // then, but a connection without one, or with an error, is closed.
    if (p_guest.m_request.HasBegun() && length >= 0)
        _serve(p_guest.m_socket, std::move(p_guest.m_request.Bytes()));
    else
        close(p_guest.m_socket);
    return false;
}

void Server::WaitingRoom::Run()
{
    std::vector<Guest> guests; // in the order in which they connected
    while (Welcome(guests))
    {
        std::vector<pollfd> waits{{_bell, POLLIN, 0}};
        for (const Guest& guest : guests)
            waits.push_back({guest.m_socket, POLLIN, 0});
        constexpr int kSecond = 1000;
        // Silent guests cause no event, so the thread wakes at least once a second to find late
        // ones.
        poll(waits.data(), waits.size(), guests.empty() ? -1 : kSecond);

        std::vector<Guest> staying;
        for (std::size_t i = 0; i < guests.size(); ++i)
        {
            const bool hasNews = waits[i + 1].revents != 0; // also when the client hangs up
            if (hasNews && !Listen(guests[i]))
                continue;
            // The oldest stand first: of 203 guests, indexes 0 to 2 are closed.
            if (IsLate(guests[i]) || i + kMostGuests < guests.size())
                close(guests[i].m_socket);
            else
                staying.push_back(std::move(guests[i]));
        }
        guests = std::move(staying);
    }
    for (const Guest& guest : guests)
        close(guest.m_socket);
}
