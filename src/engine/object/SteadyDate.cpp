/*
 * Dates the boot on the first call, as clock minus time since boot, and answers each call by
 * adding the current time since boot.
 */
#include "engine/object/SteadyDate.h"

#include <chrono>
#include <ctime>

namespace
{
double SecondsSinceBoot()
{
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}
} // namespace

double SteadyDate()
{
    static const double boot =
        std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count() - SecondsSinceBoot();
    return boot + SecondsSinceBoot();
}
