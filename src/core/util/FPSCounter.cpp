/*
 * Runs on a scene object that is created on first use, switches itself off when the sampling time
 * is over and is switched on again by the next request.
 */
#include "core/util/FPSCounter.h"

#include "engine/object/Clock.h"

void FPSCounter::SampleFPS(float p_duration, float p_wait)
{
    if (!_instance)
        _instance = SceneObject::Create("FPSCounter").AddComponent<FPSCounter>();
    _instance->_left = p_duration;
    _instance->_wait = p_wait;
    _instance->Owner().SetActive(true);
}

float FPSCounter::FPS()
{
    // Averages the rates, not the times: frames of 0.01 and 0.03 seconds give about 67, not 50.
    return IsFPSValid() ? _instance->_sum / static_cast<float>(_instance->_frames) : 0;
}

void FPSCounter::Update()
{
    const float time = Clock::Current().UnscaledDeltaTime();
    if (time <= 0)
        return;
    // Chosen before the subtraction, so the frame that ends the wait is not counted.
    float& phase = _wait > 0 ? _wait : _left;
    phase -= time;
    if (&phase == &_wait)
        return;
    _sum += 1 / time;
    ++_frames;
    if (_left <= 0)
        Owner().SetActive(false);
}
