#pragma once
// The time that all rules go by: this computer's as it was at the start, moved or set by tests. What was written down while its clock
// ran ahead is brought back by BringBack.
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
    /// It stands still from then on.
    void Set(std::int64_t p_now) { _set = p_now; }

private:
    std::atomic<std::int64_t> _moved = 0;
    std::atomic<std::int64_t> _set = 0; ///< 0: not set
};
} // namespace Server
