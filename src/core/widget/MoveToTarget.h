#pragma once
// A picture that flies to a target on a way of its own and is gone there: harvested coins, won trophies.
//
// Code makes one from a template and sends it off with MoveToPosition. Lengths are those of its world: pixels in an overlay
// canvas, metres in a scene.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Sprite;

class MoveToTarget : public Component
{
public:
    Ease m_ease = Ease::Linear;                   ///< not used: the curve given to MoveToPosition eases the flight
    float m_pointDeviation = 5;                   ///< how far the way may bend to each side
    std::vector<std::shared_ptr<Sprite>> sprites; ///< one of them is shown

    void Awake() override;

    /// Arrives after so many seconds, near the position, and destroys the object.
    void MoveToPosition(const glm::vec3& p_position, float p_time, const AnimationCurve& p_animationCurve);

private:
    BOOST_DESCRIBE_CLASS(MoveToTarget, (Component), (m_ease, m_pointDeviation, sprites), (), ())
};
