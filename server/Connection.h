#pragma once
// A connection with the request that it has received, as the HTTP library reads and writes it. Keeps the head of the request unchanged, and
// can cut the reply for tests.
//
// The whole reply has one deadline, so that a very slow client doesn't hold up others for long.
#include "server/HttpLibrary.h"

#include <atomic>
#include <chrono>
#include <cstddef>
#include <limits>
#include <optional>
#include <string>

namespace Server
{
class Connection : public HttpStream
{
public:
    /// The destructor closes the socket.
    Connection(socket_t p_socket, std::string p_request, const std::atomic<bool>& p_isStopping)
        : _socket(p_socket), _request(std::move(p_request)), _isStopping(p_isStopping)
    {
    }
    ~Connection() override;
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    /// The request line and the headers, with the empty line after them.
    std::string Head() const;
    void CutAfter(std::size_t p_bytes) { _left = p_bytes; }

    bool is_readable() const override { return _read < _request.size(); }
    bool CanWrite() const override;
    ssize_t read(char* p_to, size_t p_size) override;
    ssize_t write(const char* p_from, size_t p_size) override;
    void get_remote_ip_and_port(std::string& p_ip, int& p_port) const override;
    void get_local_ip_and_port(std::string& p_ip, int& p_port) const override;
    socket_t socket() const override { return _socket; }

private:
    bool WaitForReader() const;

    const socket_t _socket;
    const std::string _request;
    const std::atomic<bool>& _isStopping;
    std::size_t _read = 0; ///< bytes of the request that were read
    std::size_t _left = std::numeric_limits<std::size_t>::max();
    mutable std::optional<std::chrono::steady_clock::time_point> _until; ///< the reply's deadline; none until it begins
};
} // namespace Server
