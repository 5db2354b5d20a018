/*
 * Derives scaled and unscaled time from one clamped frame length. Advance comes first, then
 * TakeFixedStep until it returns false, then EndFixedSteps, because each step overwrites the delta
 * time of the frame.
 */
#include "engine/object/Clock.h"

#include "engine/object/SteadyDate.h"
#include "engine/object/World.h"

#include <algorithm>

namespace
{
/// Summed frame times can miss a whole step by a rounding error; the step must not wait for another frame.
constexpr double kStepHair = 1e-7;
} // namespace

Clock& Clock::Current()
{
    static Clock idle;
    return World::Exists() ? World::Current().GetClock() : idle;
}

void Clock::SetTimeScale(float p_scale)
{
    _timeScale = std::max(p_scale, 0.0f);
}

void Clock::SetFixedStep(float p_seconds)
{
    // A step of 0 would make TakeFixedStep return true forever.
    if (p_seconds > 0)
        _fixedStep = p_seconds;
}

double Clock::DeviceDate() const
{
    if (_dateAtStart)
        return *_dateAtStart + _unscaledTime;
    return SteadyDate();
}

void Clock::SetDeviceDate(double p_secondsSince1970)
{
    // Set to 1000 at unscaled time 5, this keeps 995; two unscaled seconds later the date is 1002.
    _dateAtStart = p_secondsSince1970 - _unscaledTime;
}

void Clock::Advance(double p_realSeconds)
{
    const double real = std::clamp(p_realSeconds, 0.0, kLongestFrame);
    const double scaled = real * _timeScale;
    _unscaledTime += real;
    _time += scaled;
    _accumulator += scaled;
    _unscaledDeltaTime = static_cast<float>(real);
    _deltaTime = _frameDelta = static_cast<float>(scaled);
    ++_frameCount;
}

bool Clock::TakeFixedStep()
{
    // A scaled frame of 0.1 with a step of 0.04 gives two steps, and 0.02 stays for the next
    // frame.
    if (_accumulator + kStepHair < _fixedStep)
        return false;
    _accumulator -= _fixedStep;
    _deltaTime = _fixedStep;
    return true;
}

void Clock::EndFixedSteps()
{
    _deltaTime = _frameDelta;
}
