/*
 * Gathers the bytes of one request as they arrive and tells from the head's Content-Length when it
 * is complete. Add looks for the empty line after the head first; from then on it counts the
 * body's bytes and keeps them unless the body is too long. Patience uses the length that Add has
 * read, so the time allowed can grow once the head is complete.
 */
#include "server/IncomingRequest.h"

#include <algorithm>
#include <cstdlib>
#include <strings.h>

std::string Server::FindHeader(std::string_view p_head, std::string_view p_name)
{
    while (!p_head.empty())
    {
        const std::string_view line = p_head.substr(0, p_head.find("\r\n"));
        p_head.remove_prefix(std::min(p_head.size(), line.size() + 2));
        if (line.size() > p_name.size() && line[p_name.size()] == ':' && strncasecmp(line.data(), p_name.data(), p_name.size()) == 0)
            return std::string(line.substr(std::min(line.size(), line.find_first_not_of(' ', p_name.size() + 1))));
    }
    return {};
}

void Server::IncomingRequest::Add(std::string_view p_bytes)
{
    if (_hasHead)
    {
        _received += p_bytes.size();
        if (_length <= kLongestBody)
            _bytes += p_bytes;
    }
    else
    {
        constexpr std::string_view kEnd = "\r\n\r\n";
        // The end mark may be split between two pieces, so the search goes back three bytes: with
        // 100 bytes stored, it starts at 97.
        const std::size_t from = _bytes.size() - std::min(_bytes.size(), kEnd.size() - 1);
        _bytes += p_bytes;
        const std::size_t end = _bytes.find(kEnd, from);
        // A head that is too long counts as complete with length 0, so the request is whole at
        // once and nobody waits for more.
        _hasHead = end != std::string::npos || _bytes.size() > kLongestHead;
        if (end != std::string::npos)
        {
            _received = _bytes.size() - end - kEnd.size();
            _length = std::strtoull(FindHeader({_bytes.data(), end}, "Content-Length").c_str(), nullptr, 10);
        }
    }
    _isWhole = _hasHead && _received >= _length;
}

std::chrono::seconds Server::IncomingRequest::Patience() const
{
    constexpr std::chrono::seconds kSilence = std::chrono::minutes(5), kLeast(20);
    constexpr std::size_t kSlowest = 2000; // bytes per second
    if (!HasBegun())
        return kSilence;
    // A body of 100,000 bytes gets 20 + 50 = 70 seconds.
    return kLeast + std::chrono::seconds(_length <= kLongestBody ? _length / kSlowest : 0); // a longer body is refused anyway
}
