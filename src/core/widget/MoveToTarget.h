#pragma once
// A picture that flies to a target on a random path and disappears there: harvested coins, won league points.
//
// Code creates it from a template and calls MoveToPosition. Lengths are pixels in an overlay canvas, metres in a scene.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Sprite;

class MoveToTarget : public Component
{
public:
    Ease m_ease = Ease::Linear;                   ///< not used: the curve given to MoveToPosition eases the flight
    float m_pointDeviation = 5;                   ///< how far it may first fly from the start, in x and y
    std::vector<std::shared_ptr<Sprite>> sprites; ///< one of them is shown, at random

    void Awake() override;

    /// Arrives near p_position after p_time seconds, and destroys the object.
    void MoveToPosition(const glm::vec3& p_position, float p_time, const AnimationCurve& p_animationCurve);

private:
    BOOST_DESCRIBE_CLASS(MoveToTarget, (Component), (m_ease, m_pointDeviation, sprites), (), ())
};
