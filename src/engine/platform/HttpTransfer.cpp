#include "engine/platform/HttpTransfer.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <linux/sockios.h>
#include <netinet/in.h>
#include <set>
#include <string_view>
#include <sys/ioctl.h>
#include <unistd.h>

namespace
{
/// The sockets of all connections, also of idle ones. Never destroyed: a connection may still close while the program ends.
std::set<curl_socket_t>& OpenSockets()
{
    static std::set<curl_socket_t>& sockets = *new std::set<curl_socket_t>;
    return sockets;
}

int NoteSocket(void*, curl_socket_t p_socket, curlsocktype)
{
    OpenSockets().insert(p_socket);
    return CURL_SOCKOPT_OK;
}

int CloseSocket(void*, curl_socket_t p_socket)
{
    OpenSockets().erase(p_socket);
    return ::close(p_socket);
}

long PortOf(curl_socket_t p_socket)
{
    sockaddr_in6 address = {}; // an IPv4 address has its port in the same place
    socklen_t size = sizeof address;
    return getsockname(p_socket, reinterpret_cast<sockaddr*>(&address), &size) == 0 ? ntohs(address.sin6_port) : 0;
}

/// Whether another try can succeed after this result.
bool IsBroken(CURLcode p_result)
{
    switch (p_result)
    {
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_CONNECT:
    case CURLE_OPERATION_TIMEDOUT:
    case CURLE_SSL_CONNECT_ERROR:
    case CURLE_SEND_ERROR:
    case CURLE_RECV_ERROR:
    case CURLE_GOT_NOTHING:
    case CURLE_PARTIAL_FILE:
        return true;
    default:
        return false;
    }
}
} // namespace

HttpTransfer::HttpTransfer(CURLM* p_multi, HttpRequest p_request) : _multi(p_multi), _request(std::move(p_request))
{
    SetHeaders();
    SetOptions();
    BeginTry();
}

HttpTransfer::~HttpTransfer()
{
    curl_multi_remove_handle(_multi, _curl);
    curl_easy_cleanup(_curl);
    curl_slist_free_all(_headers);
}

// --- What is sent ---

void HttpTransfer::SetHeaders()
{
    const auto add = [&](const std::string& p_line) { _headers = curl_slist_append(_headers, p_line.c_str()); };
    // Without these two lines, the library adds a content type of its own and waits before it sends large bodies.
    add("Expect:");
    add("Content-Type:");
    for (const auto& [name, value] : _request.m_headers)
    {
        std::string line = name + (value.empty() ? ";" : ": " + value);
        // Some values come from outside: none of them may begin another header.
        std::erase_if(line, [](char p_each) { return p_each == '\r' || p_each == '\n' || p_each == '\0'; });
        add(line);
    }
}

void HttpTransfer::SetOptions()
{
    constexpr long kNever = 24 * 24 * 3600; // 24 days, near the library's limit; above that, it uses its default of 5 minutes
    curl_easy_setopt(_curl, CURLOPT_URL, _request.m_address.c_str());
    curl_easy_setopt(_curl, CURLOPT_PROTOCOLS_STR, "http,https");
    if (_request.m_address.starts_with("http://127.0.0.1:"))
        curl_easy_setopt(_curl, CURLOPT_PROXY, ""); // a proxy can't reach a server on this machine
    curl_easy_setopt(_curl, CURLOPT_CONNECTTIMEOUT, kNever);
    curl_easy_setopt(_curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(_curl, CURLOPT_QUICK_EXIT, 1L); // else ending a try blocks the game while a name server is silent
    curl_easy_setopt(_curl, CURLOPT_HTTPHEADER, _headers);
    curl_easy_setopt(_curl, CURLOPT_ERRORBUFFER, _error);
    curl_easy_setopt(_curl, CURLOPT_WRITEFUNCTION, &TakeBody);
    curl_easy_setopt(_curl, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(_curl, CURLOPT_HEADERFUNCTION, &TakeHeader);
    curl_easy_setopt(_curl, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(_curl, CURLOPT_SOCKOPTFUNCTION, &NoteSocket);
    curl_easy_setopt(_curl, CURLOPT_CLOSESOCKETFUNCTION, &CloseSocket);
    curl_easy_setopt(_curl, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1); // HTTP/2 shares connections, which misleads UnderWay()
    if (_request.m_method == "GET")
        return;
    if (!_request.m_isRepeatable)
        curl_easy_setopt(_curl, CURLOPT_FRESH_CONNECT, 1L); // if a kept connection has died, the library would send the request twice
    curl_easy_setopt(_curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.m_body.size()));
    curl_easy_setopt(_curl, CURLOPT_POSTFIELDS, _request.m_body.data());
    if (_request.m_method != "POST")
        curl_easy_setopt(_curl, CURLOPT_CUSTOMREQUEST, _request.m_method.c_str());
}

// --- What comes ---

bool HttpTransfer::TakesMore(std::size_t p_size)
{
    return (_received += p_size) <= HttpClient::kLargestReply;
}

std::size_t HttpTransfer::TakeBody(const char* p_data, std::size_t, std::size_t p_size, HttpTransfer* p_transfer)
{
    if (!p_transfer->TakesMore(p_size))
        return 0;
    p_transfer->_reply.m_body.append(p_data, p_size);
    return p_size;
}

std::size_t HttpTransfer::TakeHeader(const char* p_data, std::size_t, std::size_t p_size, HttpTransfer* p_transfer)
{
    if (!p_transfer->TakesMore(p_size))
        return 0;
    const auto blanks = boost::algorithm::is_any_of(" \t\r\n");
    const std::string_view line = boost::algorithm::trim_copy_if(std::string_view(p_data, p_size), blanks);
    auto& headers = p_transfer->_reply.m_headers;
    if (const auto colon = line.find(':'); line.starts_with("HTTP/"))
    {
        headers = {{"STATUS", std::string(line)}}; // an interim reply may have come before this one
        p_transfer->_hasHead = false;
    }
    else if (line.empty())
        p_transfer->_hasHead = true;
    else if (colon != std::string_view::npos)
    {
        const std::string name = boost::algorithm::to_upper_copy(std::string(line.substr(0, colon)));
        if (name != "STATUS")
            headers[name] = boost::algorithm::trim_copy_if(line.substr(colon + 1), blanks);
    }
    return p_size;
}

// --- The tries ---

void HttpTransfer::BeginTry()
{
    _reply = {};
    _received = 0;
    _hasHead = false;
    *_error = '\0';
    _progress = {};
    _waited = 0;
    _isPausing = false;
    const auto& silences = HttpClient::m_patience.m_silences;
    _longestWait = _request.m_isRepeatable ? silences.at(_silences) : silences.back();
    curl_multi_add_handle(_multi, _curl);
}

/// Ends a try. The next one gets a new connection, because the kept ones may have died, too.
void HttpTransfer::GiveUpTry()
{
    curl_multi_remove_handle(_multi, _curl);
    curl_easy_setopt(_curl, CURLOPT_FRESH_CONNECT, 1L);
    _waited = 0;
}

bool HttpTransfer::EndTry(CURLcode p_result)
{
    if (p_result == CURLE_OK && !_hasHead)
        p_result = CURLE_PARTIAL_FILE; // the library notices only a cut-off body
    const auto& pauses = HttpClient::m_patience.m_pauses;
    if (_request.m_isRepeatable && IsBroken(p_result) && _breaks < pauses.size())
    {
        GiveUpTry();
        _isPausing = true;
        _longestWait = pauses[_breaks++];
        return false;
    }
    if (_received > HttpClient::kLargestReply)
        _reply.m_error = "The reply is too large";
    else if (p_result != CURLE_OK)
        _reply.m_error = *_error ? _error : curl_easy_strerror(p_result);
    return true;
}

bool HttpTransfer::Watch(double p_passed)
{
    _waited += p_passed;
    if (const Progress now = Look(); !_isPausing && now != _progress)
    {
        _progress = now;
        _waited = 0;
    }
    if (_waited < _longestWait)
        return true;
    if (!_isPausing)
    {
        GiveUpTry();
        if (!_request.m_isRepeatable || ++_silences >= HttpClient::m_patience.m_silences.size())
        {
            _reply.m_error = "Nothing has come for too long";
            return false;
        }
    }
    BeginTry();
    return true;
}

HttpTransfer::Progress HttpTransfer::Look() const
{
    curl_off_t sent = 0;
    curl_easy_getinfo(_curl, CURLINFO_SIZE_UPLOAD_T, &sent);
    return {_received, sent, UnderWay()};
}

int HttpTransfer::UnderWay() const
{
    long port = 0;
    curl_easy_getinfo(_curl, CURLINFO_LOCAL_PORT, &port);
    int bytes = 0;
    for (const curl_socket_t socket : OpenSockets())
        if (port != 0 && PortOf(socket) == port)
            ioctl(socket, SIOCOUTQ, &bytes);
    return bytes;
}
