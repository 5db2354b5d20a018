#include "server/Connections.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>
#include <chrono>
#include <fcntl.h>

namespace
{
namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using boost::system::error_code;
using std::chrono::milliseconds;

constexpr std::size_t kMostWaiting = 200;
constexpr std::size_t kLongestHead = 1 << 16, kLongestBody = 1 << 20, kPart = 1 << 14;

constexpr milliseconds kSilence = std::chrono::minutes(5); ///< until a request begins
constexpr milliseconds kLeast = std::chrono::seconds(20);  ///< for each later step; a long body gets more
constexpr std::uint64_t kSlowest = 2;                      ///< bytes of the body in a millisecond

/// A program that is started here must not hold the connection, or the port, open.
void CloseOnExec(int p_socket)
{
    fcntl(p_socket, F_SETFD, FD_CLOEXEC);
}
} // namespace

/// One connection. Each step starts the next one when it is done, and owns the connection until then. So the last one closes it.
class Server::Connections::Connection : public std::enable_shared_from_this<Connection>
{
public:
    Connection(tcp::socket p_socket, Connections& p_all) : _stream(std::move(p_socket)), _all(p_all)
    {
        _parser.header_limit(kLongestHead);
        _parser.body_limit(kLongestBody);
    }

    void AwaitRequest();
    /// The present step fails, which ends the connection.
    void Close() { _stream.close(); }

private:
    /// A handler that goes on with `p_next`, or refuses the request after a failure.
    auto Then(void (Connection::*p_next)(std::size_t p_size))
    {
        return [self = shared_from_this(), p_next](error_code p_error, std::size_t p_size)
        { p_error ? self->Refuse(p_error) : (self.get()->*p_next)(p_size); };
    }
    /// Gives the next steps this time together. After it, they fail, and the connection is closed.
    void Limit(milliseconds p_time) { _stream.expires_after(std::chrono::duration_cast<milliseconds>(p_time * _all._patience)); }

    void ReceiveHead(std::size_t);
    void ReceiveBody(std::size_t p_headSize);
    void Complete(std::size_t);
    void Refuse(error_code p_error);
    void Answer();
    void Send();
    void AwaitHangUp();

    boost::beast::tcp_stream _stream;
    Connections& _all;
    boost::beast::flat_buffer _rest{kLongestHead}; ///< unparsed bytes after the head; a chunk's header or the trailers must fit
    http::request_parser<http::string_body> _parser;
    Request _request;
    std::string _reply;
};

void Server::Connections::Connection::AwaitRequest()
{
    Limit(kSilence);
    asio::async_read(_stream, asio::dynamic_buffer(_request.m_head), asio::transfer_at_least(1), Then(&Connection::ReceiveHead));
}

void Server::Connections::Connection::ReceiveHead(std::size_t)
{
    Limit(kLeast);
    asio::async_read_until(_stream, asio::dynamic_buffer(_request.m_head, kLongestHead), "\r\n\r\n", Then(&Connection::ReceiveBody));
}

void Server::Connections::Connection::ReceiveBody(std::size_t p_headSize)
{
    const auto rest = asio::buffer(_request.m_head) + p_headSize;
    _rest.reserve(kPart); // else the body would be received in many small parts
    _rest.commit(asio::buffer_copy(_rest.prepare(rest.size()), rest));
    _request.m_head.resize(p_headSize);

    error_code error;
    _parser.put(asio::buffer(_request.m_head), error);
    if (error)
        return Refuse(error);
    Limit(kLeast + milliseconds(_parser.content_length().value_or(0) / kSlowest));
    http::async_read(_stream, _rest, _parser, Then(&Connection::Complete));
}

void Server::Connections::Connection::Complete(std::size_t)
{
    auto& received = _parser.get();
    _request.m_method = received.method_string();
    _request.m_path = received.target();
    for (const auto& header : received)
        _request.m_headers.emplace_back(header.name_string(), header.value());
    _request.m_body = std::move(received.body());
    Answer();
}

/// The client has made a mistake, or has closed its sending side too early.
void Server::Connections::Connection::Refuse(error_code p_error)
{
    constexpr int kBadRequest = 400, kTooLong = 413;
    _request.m_refusal = p_error == http::error::body_limit ? kTooLong : kBadRequest;
    Answer();
}

/// Does nothing when no request has begun, or when the connection was closed here: nobody would get the answer.
void Server::Connections::Connection::Answer()
{
    std::erase(_all._waiting, shared_from_this());
    if (_request.m_head.empty() || !_stream.socket().is_open())
        return;
    asio::post(_all._workers,
               [self = shared_from_this()]() mutable
               {
                   self->_reply = self->_all._answer(self->_request);
                   auto& io = self->_all._io;
                   asio::post(io, [self = std::move(self)] { self->Send(); });
               });
}

void Server::Connections::Connection::Send()
{
    Limit(kLeast);
    asio::async_write(_stream, asio::buffer(_reply),
                      [self = shared_from_this()](error_code p_error, std::size_t)
                      {
                          const bool isEnding = !self->_all._acceptor.is_open();
                          if (p_error || self->_request.m_refusal == 0 || isEnding)
                              return;
                          error_code ignored;
                          self->_stream.socket().shutdown(tcp::socket::shutdown_send, ignored);
                          self->Limit(kLeast);
                          self->_all.WaitFor(self);
                          self->AwaitHangUp();
                      });
}

/// Reads on until the client hangs up. A refused client may still be sending: if the connection closed now, it would lose the reply.
void Server::Connections::Connection::AwaitHangUp()
{
    _rest.clear(); // a full one can't take more
    _stream.async_read_some(_rest.prepare(kPart),
                            [self = shared_from_this()](error_code p_error, std::size_t)
                            {
                                if (!p_error)
                                    self->AwaitHangUp();
                                else
                                    std::erase(self->_all._waiting, self);
                            });
}

// --- All connections ---

Server::Connections::Connections(int p_port, double p_patience)
    : _patience(p_patience), _acceptor(_io, {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(p_port)})
{
    CloseOnExec(_acceptor.native_handle());
}

Server::Connections::~Connections()
{
    _io.stop();
    if (_thread.joinable())
        _thread.join();
    _acceptor.close();
    for (const auto& connection : _waiting)
        connection->Close();
    _workers.stop(); // begins no more replies
    _workers.join();
    constexpr milliseconds kLastReplies(100);
    _io.restart();
    _io.poll(); // on a busy machine, the time below can be over before the first reply is sent
    _io.run_for(kLastReplies);
}

int Server::Connections::Port() const
{
    return _acceptor.local_endpoint().port();
}

void Server::Connections::Begin(Answer p_answer)
{
    _answer = std::move(p_answer);
    Accept();
    _thread = std::thread([this] { _io.run(); });
}

void Server::Connections::Accept()
{
    _acceptor.async_accept(
        [this](error_code p_error, tcp::socket p_socket)
        {
            if (!_acceptor.is_open())
                return;
            if (!p_error)
            {
                Add(std::move(p_socket));
                return Accept();
            }
            // All files of this process are open. Some will soon be closed.
            constexpr milliseconds kPause(10);
            _pause.expires_after(kPause);
            _pause.async_wait([this](error_code) { Accept(); });
        });
}

void Server::Connections::Add(tcp::socket p_socket)
{
    CloseOnExec(p_socket.native_handle());
    error_code ignored;
    p_socket.set_option(tcp::no_delay(true), ignored);
    const auto connection = std::make_shared<Connection>(std::move(p_socket), *this);
    WaitFor(connection);
    connection->AwaitRequest();
}

void Server::Connections::WaitFor(std::shared_ptr<Connection> p_connection)
{
    _waiting.push_back(std::move(p_connection));
    if (_waiting.size() <= kMostWaiting)
        return;
    _waiting.front()->Close();
    _waiting.erase(_waiting.begin());
}
