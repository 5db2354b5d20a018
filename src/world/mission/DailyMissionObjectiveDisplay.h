#pragma once
// One pip of the daily mission: a point of its goal. Its animation lights it up, or shrinks it away when the mission is completed.
#include "engine/object/Component.h"

#include <memory>

class Animator;
class Image;
class Sprite;

class DailyMissionObjectiveDisplay : public Component
{
public:
    Ref<Image> m_image;
    std::shared_ptr<Sprite> m_completed;
    std::shared_ptr<Sprite> m_uncompleted;
    Ref<Animator> m_animator; ///< its first state lights the pip up, its state "End" shrinks it away

    /// With p_animate, the pip lights up after p_delay seconds.
    void SetCompleted(bool p_completed, bool p_animate, float p_delay);
    /// Plays the animation "End" after p_delay seconds.
    void Reset(float p_delay);

    // Called by the animation.
    void AnimationEvent_PlaySound();
    void AnimationEvent_UpdateSprite();

private:
    Routine Animate(float p_delay, bool p_ends);

    BOOST_DESCRIBE_CLASS(DailyMissionObjectiveDisplay, (Component),
                         (m_image, m_completed, m_uncompleted, m_animator, AnimationEvent_PlaySound, AnimationEvent_UpdateSprite), (), ())
};
