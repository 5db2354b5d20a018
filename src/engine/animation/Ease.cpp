#include "engine/animation/Ease.h"

#include <cmath>
#include <numbers>

namespace
{
constexpr float kPi = std::numbers::pi_v<float>;

// Every family is written once, as its "in" half; "out" and "in-out" mirror it.
float Sine(float p_u)
{
    return 1 - std::cos(p_u * kPi / 2);
}
float Quad(float p_u)
{
    return p_u * p_u;
}
float Cubic(float p_u)
{
    return p_u * p_u * p_u;
}
float Expo(float p_u)
{
    return std::exp2(10 * (p_u - 1));
}
float Back(float p_u)
{
    constexpr float overshoot = 1.70158f; // leaves the range by a tenth
    return p_u * p_u * ((overshoot + 1) * p_u - overshoot);
}
float Elastic(float p_u)
{
    return -std::exp2(10 * (p_u - 1)) * std::sin((p_u - 1.075f) * 2 * kPi / 0.3f);
}
float Bounce(float p_u)
{
    // The "out" bounce is four parabolas; this is its mirror image.
    const float v = 1 - p_u;
    constexpr float n = 7.5625f, d = 2.75f;
    const auto arc = [&](float p_middle, float p_floor) { return 1 - (n * (v - p_middle / d) * (v - p_middle / d) + p_floor); };
    return v < 1 / d ? arc(0, 0) : v < 2 / d ? arc(1.5f, 0.75f) : v < 2.5f / d ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

using Shape = float (*)(float);
constexpr Shape kShapes[] = {&Sine, &Quad, &Cubic, &Expo, &Back, &Elastic, &Bounce};
} // namespace

float Apply(Ease p_ease, float p_progress)
{
    // Exact ends: some shapes only come close to 0 and 1.
    if (p_progress <= 0)
        return 0;
    if (p_progress >= 1)
        return 1;
    switch (p_ease)
    {
    case Ease::Linear:
        return p_progress;
    case Ease::Step:
        return 0;
    case Ease::Smooth:
        return p_progress * p_progress * (3 - 2 * p_progress);
    default:
        break;
    }
    const int index = static_cast<int>(p_ease) - static_cast<int>(Ease::InSine);
    const Shape in = kShapes[index / 3];
    switch (index % 3)
    {
    case 0:
        return in(p_progress);
    case 1:
        return 1 - in(1 - p_progress);
    default:
        return p_progress < 0.5f ? in(2 * p_progress) / 2 : 1 - in(2 - 2 * p_progress) / 2;
    }
}
