#pragma once
// Samples the frame rate for a while, for the reports on battles. Stands on an object of its own in the scene that asked first;
// the next scene gets a new one.
#include "engine/object/Component.h"

class FPSCounter : public Component
{
public:
    /// Counts for so many seconds, after a wait.
    static void SampleFPS(float p_duration, float p_wait);
    /// At least one frame was counted.
    static bool IsFPSValid() { return _instance && _instance->_frames > 0; }
    static float FPS(); ///< frames in a second, on average; 0 when none was counted

    void Update() override;

private:
    static inline Ref<FPSCounter> _instance;

    float _sum = 0; ///< of the rates of all counted frames
    int _frames = 0;
    float _left = 0, _wait = 0; ///< seconds

    BOOST_DESCRIBE_CLASS(FPSCounter, (Component), (), (), ())
};
