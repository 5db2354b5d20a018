#pragma once
// Samples the frame rate for the reports on battles. Each scene that uses it gets an object with a new counter.
#include "engine/object/Component.h"

class FPSCounter : public Component
{
public:
    /// Counts frames for p_duration seconds, after p_wait seconds. Adds them to earlier counts.
    static void SampleFPS(float p_duration, float p_wait);
    /// Whether at least one frame was counted.
    static bool IsFPSValid() { return _instance && _instance->_frames > 0; }
    static float FPS(); ///< average frame rate; 0 when no frame was counted

    void Update() override;

private:
    static inline Ref<FPSCounter> _instance;

    float _sum = 0; ///< sum of the frame rates of all counted frames
    int _frames = 0;
    float _left = 0, _wait = 0; ///< seconds left to count, and to wait before

    BOOST_DESCRIBE_CLASS(FPSCounter, (Component), (), (), ())
};
