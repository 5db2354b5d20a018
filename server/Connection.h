#pragma once
// One connection as the HTTP library reads and writes it. Keeps the head of the request as it came in, can end in the
// middle of the reply, and lets go at once when the server stops.
//
// The whole request has one deadline, and so has the reply: whoever sends or takes a byte now and then holds nobody up for long.
#include <atomic>
#include <chrono>
#include <cstddef>
#include <httplib.h>
#include <limits>
#include <optional>
#include <string>

namespace Server
{
class Connection : public httplib::Stream
{
public:
    using Time = std::chrono::steady_clock::time_point;
    static constexpr std::chrono::seconds kPatience{20}; ///< for all of a request, and again for its reply

    /// Closes the socket at its end. p_until: the request must be here by then.
    Connection(socket_t p_socket, const std::atomic<bool>& p_isStopping, Time p_until)
        : _socket(p_socket), _isStopping(p_isStopping), _readUntil(p_until)
    {
    }
    ~Connection() override;
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    /// Request line and headers, up to and with the empty line.
    const std::string& Head() const { return _head; }
    void CutAfter(std::size_t p_bytes) { _left = p_bytes; }

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* p_to, size_t p_size) override;
    ssize_t write(const char* p_from, size_t p_size) override;
    void get_remote_ip_and_port(std::string& p_ip, int& p_port) const override;
    void get_local_ip_and_port(std::string& p_ip, int& p_port) const override;
    socket_t socket() const override { return _socket; }

private:
    bool WaitFor(short p_event, Time p_until) const;
    bool WaitForReader() const;
    bool KeepHead(const char* p_bytes, std::size_t p_size);

    socket_t _socket;
    const std::atomic<bool>& _isStopping;
    const Time _readUntil;
    mutable std::optional<Time> _writeUntil; ///< once the reply has begun: the answer itself may take its time
    std::string _head;
    bool _hasHead = false;
    std::size_t _left = std::numeric_limits<std::size_t>::max();
    char _buffer[4096]; ///< the library asks for the head byte by byte
    std::size_t _begin = 0, _end = 0;
};
} // namespace Server
