#pragma once
// The time that all rules go by: this computer's, moved by what tests ask for.
#include <atomic>
#include <chrono>
#include <cstdint>

namespace Server
{
class ServerClock
{
public:
    /// Whole seconds since 1970, UTC.
    std::int64_t Now() const
    {
        const auto date = std::chrono::system_clock::now().time_since_epoch();
        return std::chrono::duration_cast<std::chrono::seconds>(date).count() + _moved;
    }
    void Move(std::int64_t p_seconds) { _moved += p_seconds; }

private:
    std::atomic<std::int64_t> _moved = 0;
};
} // namespace Server
