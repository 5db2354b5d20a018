#include "server/Connection.h"

#include <algorithm>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

Server::Connection::~Connection()
{
    ::shutdown(_socket, SHUT_RDWR);
    ::close(_socket);
}

std::string Server::Connection::Head() const
{
    constexpr std::string_view kEnd = "\r\n\r\n";
    return _request.substr(0, _request.find(kEnd) + kEnd.size());
}

/// Waits until the client can receive more, the deadline is over or the server stops. Checks at least once, so that a finished reply still
/// leaves when the server stops: its changes are stored.
bool Server::Connection::WaitForReader() const
{
    constexpr std::chrono::seconds kPatience(20);
    constexpr int kSlice = 20; // milliseconds until a stop is noticed
    if (!_until)
        _until = std::chrono::steady_clock::now() + kPatience;
    pollfd wait = {_socket, POLLOUT, 0};
    do
        if (::poll(&wait, 1, kSlice) > 0)
            return true;
    while (!_isStopping && std::chrono::steady_clock::now() < *_until);
    return false;
}

bool Server::Connection::CanWrite() const
{
    return _left > 0 && WaitForReader();
}

ssize_t Server::Connection::read(char* p_to, size_t p_size)
{
    const std::size_t size = _request.copy(p_to, p_size, _read);
    _read += size;
    return static_cast<ssize_t>(size);
}

ssize_t Server::Connection::write(const char* p_from, size_t p_size)
{
    const std::size_t size = std::min(p_size, _left);
    const ssize_t written = size > 0 && WaitForReader() ? ::send(_socket, p_from, size, MSG_NOSIGNAL) : -1;
    if (written > 0)
        _left -= static_cast<std::size_t>(written);
    return written;
}

/// Only this computer can reach the server.
void Server::Connection::get_remote_ip_and_port(std::string& p_ip, int& p_port) const
{
    p_ip = "127.0.0.1";
    p_port = 0;
}

void Server::Connection::get_local_ip_and_port(std::string& p_ip, int& p_port) const
{
    get_remote_ip_and_port(p_ip, p_port);
}
