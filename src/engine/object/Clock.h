#pragma once
// The game's time and the device's date. The frame loop advances the clock; tests set it and step it.
//
// Scaled time feeds the game (updates, fixed steps, delayed calls); unscaled time runs on while the scale is 0. Nothing advances while the
// application is paused, except the device's date.
#include <cstdint>
#include <optional>

class Clock
{
public:
    /// The most unscaled seconds by which one frame advances the clock.
    static constexpr double kLongestFrame = 0.25;

    /// The clock of the running World; without a World, one that no frame advances.
    static Clock& Current();

    double Time() const { return _time; }                 ///< scaled seconds since the start
    float DeltaTime() const { return _deltaTime; }        ///< scaled length of this frame, or of the running fixed step
    double UnscaledTime() const { return _unscaledTime; } ///< unscaled seconds since the start: the sum of all frames
    float UnscaledDeltaTime() const { return _unscaledDeltaTime; }
    std::int64_t FrameCount() const { return _frameCount; }

    float TimeScale() const { return _timeScale; }
    void SetTimeScale(float p_scale); ///< 0 stops the game's time; below 0 counts as 0
    float FixedStep() const { return _fixedStep; }
    void SetFixedStep(float p_seconds); ///< above 0, default 0.04

    /// Seconds since 1970, UTC, from SteadyDate(). Once a test has set the date, only frames advance it.
    double DeviceDate() const;
    void SetDeviceDate(double p_secondsSince1970);

    // Only for the World.
    void Advance(double p_realSeconds);
    bool TakeFixedStep(); ///< true when one more fixed step is due; DeltaTime() is then its length
    void EndFixedSteps(); ///< DeltaTime() is the frame's length again

private:
    double _time = 0, _unscaledTime = 0, _accumulator = 0;
    float _deltaTime = 0, _frameDelta = 0, _unscaledDeltaTime = 0;
    float _timeScale = 1, _fixedStep = 0.04f;
    std::int64_t _frameCount = 0;
    std::optional<double> _dateAtStart; ///< the date at unscaled time 0; none until SetDeviceDate is called
};
