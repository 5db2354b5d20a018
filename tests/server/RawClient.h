#pragma once
// A client for tests that sends bytes as they are, in parts or incompletely.
#include <arpa/inet.h>
#include <string>
#include <string_view>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

class RawClient
{
public:
    /// Connects to this port of this computer, and sends the bytes.
    explicit RawClient(int p_port, std::string_view p_bytes = "") : _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
    {
        sockaddr_in to = {};
        to.sin_family = AF_INET;
        to.sin_port = htons(static_cast<std::uint16_t>(p_port));
        to.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        if (connect(_socket, reinterpret_cast<const sockaddr*>(&to), sizeof to) == 0)
            Send(p_bytes);
    }
    explicit RawClient(const std::string& p_address, std::string_view p_bytes = "")
        : RawClient(std::stoi(p_address.substr(p_address.rfind(':') + 1)), p_bytes)
    {
    }
    RawClient(RawClient&& p_other) noexcept : _socket(std::exchange(p_other._socket, -1)) {}
    ~RawClient() { close(_socket); }

    /// False when the connection has ended.
    bool Send(std::string_view p_bytes) const
    {
        return send(_socket, p_bytes.data(), p_bytes.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(p_bytes.size());
    }
    void StopSending() const { shutdown(_socket, SHUT_WR); }
    /// All that the server sends until it ends the connection.
    std::string Receive() const
    {
        std::string reply;
        char part[4096];
        for (ssize_t length = 0; (length = recv(_socket, part, sizeof part, 0)) > 0;)
            reply.append(part, static_cast<std::size_t>(length));
        return reply;
    }

private:
    int _socket;
};
