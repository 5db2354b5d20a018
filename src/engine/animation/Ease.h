#pragma once
// How a change spreads over its time: the shape between two keys of a curve or from a tween's start to its end.
#include <boost/describe/enum.hpp>

enum class Ease
{
    Linear,
    Step,   ///< the old value until the very end
    Smooth, ///< 3u² − 2u³
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InExpo,
    OutExpo,
    InOutExpo,
    // Back, Elastic and Bounce leave the range from 0 to 1, or touch an end of it several times.
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};
BOOST_DESCRIBE_ENUM(Ease, Linear, Step, Smooth, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
                    InExpo, OutExpo, InOutExpo, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce,
                    InOutBounce)

/// The eased progress for a progress from 0 to 1; 0 gives exactly 0 and 1 exactly 1.
float Apply(Ease p_ease, float p_progress);
