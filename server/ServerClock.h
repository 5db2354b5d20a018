#pragma once
// The server's time: the computer's date at the start plus the time since then, so later corrections of its clock don't count. Tests can
// move or set it. BringBack corrects times that were stored while the computer's clock ran ahead.
#include "engine/object/SteadyDate.h"

#include <atomic>
#include <cstdint>

namespace Server
{
class ServerClock
{
public:
    /// Whole seconds since 1970, UTC.
    std::int64_t Now() const
    {
        if (const std::int64_t set = _set; set != 0)
            return set;
        return static_cast<std::int64_t>(SteadyDate()) + _moved;
    }
    void Move(std::int64_t p_seconds) { _moved += p_seconds; }
    /// Stops the clock at this time.
    void Set(std::int64_t p_now) { _set = p_now; }

private:
    std::atomic<std::int64_t> _moved = 0;
    std::atomic<std::int64_t> _set = 0; ///< 0: not set
};
} // namespace Server
