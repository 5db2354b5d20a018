#pragma once
// A request that is arriving: knows when it is complete and how long it may take.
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
    /// How long the client may take to begin or, once it has begun, to send the whole request. Depends on the body's length.
    std::chrono::seconds Patience() const;
    /// The head and the body. A body that is too long is cut.
    std::string& Bytes() { return _bytes; }

private:
    std::string _bytes;
    bool _hasHead = false, _isWhole = false;
    std::size_t _length = 0, _received = 0; ///< bytes of the body: announced, received so far
};
} // namespace Server
