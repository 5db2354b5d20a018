#pragma once
// One pip of the daily mission: a point of its goal. Its animation lights it up, or lets it go when the chest has taken it.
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
    Ref<Animator> m_animator; ///< begins with the light going up; its state "End" lets the pip go

    /// Animated, it lights up after so many seconds.
    void SetCompleted(bool p_completed, bool p_animate, float p_delay);
    /// Lets it go after so many seconds.
    void Reset(float p_delay);

    // Called by the animation.
    void AnimationEvent_PlaySound();
    void AnimationEvent_UpdateSprite();

private:
    Routine Animate(float p_delay, bool p_ends);

    BOOST_DESCRIBE_CLASS(DailyMissionObjectiveDisplay, (Component),
                         (m_image, m_completed, m_uncompleted, m_animator, AnimationEvent_PlaySound, AnimationEvent_UpdateSprite), (), ())
};
