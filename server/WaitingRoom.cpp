#include "server/WaitingRoom.h"

#include <cstdint>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>
#include <utility>

namespace
{
constexpr std::size_t kMostGuests = 200;
constexpr std::chrono::minutes kLongestStay{5};
} // namespace

Server::WaitingRoom::WaitingRoom(std::function<void(int p_socket)> p_serve)
    : _serve(std::move(p_serve)), _bell(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)), _thread([this] { Run(); })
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
    for (const Guest& guest : _new)
        close(guest.m_socket);
    close(_bell);
}

void Server::WaitingRoom::Add(int p_socket)
{
    {
        const std::lock_guard lock(_lock);
        _new.push_back({p_socket, std::chrono::steady_clock::now()});
    }
    WakeUp();
}

void Server::WaitingRoom::WakeUp() const
{
    eventfd_write(_bell, 1);
}

bool Server::WaitingRoom::Welcome(std::vector<Guest>& p_guests)
{
    eventfd_t rings;
    eventfd_read(_bell, &rings);
    const std::lock_guard lock(_lock);
    p_guests.insert(p_guests.end(), _new.begin(), _new.end());
    _new.clear();
    return !_isClosing;
}

void Server::WaitingRoom::Run()
{
    std::vector<Guest> guests; // the longest waiting first
    while (Welcome(guests))
    {
        const auto latest = std::chrono::steady_clock::now() - kLongestStay;
        while (guests.size() > kMostGuests || (!guests.empty() && guests.front().m_since < latest))
        {
            close(guests.front().m_socket);
            guests.erase(guests.begin());
        }
        std::vector<pollfd> waits{{_bell, POLLIN, 0}};
        for (const Guest& guest : guests)
            waits.push_back({guest.m_socket, POLLIN, 0});
        constexpr int kSecond = 1000;
        poll(waits.data(), waits.size(), guests.empty() ? -1 : kSecond);
        for (std::size_t i = guests.size(); i > 0; --i)
            if (waits[i].revents != 0) // also one that hangs up: reading tells
            {
                _serve(guests[i - 1].m_socket);
                guests.erase(guests.begin() + static_cast<std::ptrdiff_t>(i - 1));
            }
    }
    for (const Guest& guest : guests)
        close(guest.m_socket);
}
