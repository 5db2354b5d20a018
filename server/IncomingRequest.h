#pragma once
// One request while it comes in: knows when it is whole, and how long it may take. Keeps no more of it than anybody reads.
#include <chrono>
#include <cstddef>
#include <string>
#include <string_view>

namespace Server
{
/// The value of the first header of this name; empty without one.
std::string FindHeader(std::string_view p_head, std::string_view p_name);

class IncomingRequest
{
public:
    static constexpr std::size_t kLongestHead = 1 << 16, kLongestBody = 1 << 20;

    void Add(std::string_view p_bytes);

    bool HasBegun() const { return !_bytes.empty(); }
    bool IsWhole() const { return _isWhole; }
    /// From its first byte to its last: the more it announces, the longer. Before that: until the first one comes.
    std::chrono::seconds Patience() const;
    /// Head and body. A body that is too long is left out.
    std::string& Bytes() { return _bytes; }

private:
    std::string _bytes;
    bool _hasHead = false, _isWhole = false;
    std::size_t _length = 0, _received = 0; ///< of the body
};
} // namespace Server
