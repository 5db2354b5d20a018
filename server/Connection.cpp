#include "server/Connection.h"

#include <algorithm>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{
constexpr int kSlice = 20; ///< milliseconds until a stop is noticed
constexpr std::size_t kLongestHead = 65536;
} // namespace

Server::Connection::~Connection()
{
    ::shutdown(_socket, SHUT_RDWR);
    ::close(_socket);
}

bool Server::Connection::WaitFor(short p_event, Time p_until) const
{
    pollfd wait = {_socket, p_event, 0};
    while (!_isStopping && std::chrono::steady_clock::now() < p_until)
        if (::poll(&wait, 1, kSlice) > 0)
            return true;
    return false;
}

bool Server::Connection::WaitForReader() const
{
    if (!_writeUntil)
        _writeUntil = std::chrono::steady_clock::now() + kPatience;
    return WaitFor(POLLOUT, *_writeUntil);
}

bool Server::Connection::is_readable() const
{
    return _begin < _end || WaitFor(POLLIN, _readUntil);
}

bool Server::Connection::is_writable() const
{
    return _left > 0 && WaitForReader();
}

ssize_t Server::Connection::read(char* p_to, size_t p_size)
{
    if (_begin == _end)
    {
        const ssize_t length = WaitFor(POLLIN, _readUntil) ? ::recv(_socket, _buffer, sizeof _buffer, 0) : -1;
        if (length <= 0)
            return length;
        _begin = 0;
        _end = static_cast<std::size_t>(length);
    }
    const std::size_t size = std::min(p_size, _end - _begin);
    std::copy_n(_buffer + _begin, size, p_to);
    _begin += size;
    return KeepHead(p_to, size) ? static_cast<ssize_t>(size) : -1;
}

/// False when the head has no end.
bool Server::Connection::KeepHead(const char* p_bytes, std::size_t p_size)
{
    if (_hasHead)
        return true;
    _head.append(p_bytes, p_size);
    _hasHead = _head.ends_with("\r\n\r\n");
    return _head.size() <= kLongestHead;
}

ssize_t Server::Connection::write(const char* p_from, size_t p_size)
{
    const std::size_t size = std::min(p_size, _left);
    const ssize_t written = size > 0 && WaitForReader() ? ::send(_socket, p_from, size, MSG_NOSIGNAL) : -1;
    if (written > 0)
        _left -= static_cast<std::size_t>(written);
    return written;
}

/// Everybody who can reach the server is this computer.
void Server::Connection::get_remote_ip_and_port(std::string& p_ip, int& p_port) const
{
    p_ip = "127.0.0.1";
    p_port = 0;
}

void Server::Connection::get_local_ip_and_port(std::string& p_ip, int& p_port) const
{
    get_remote_ip_and_port(p_ip, p_port);
}
