/*
 * Sets a pip's sprite at once, or waits in a routine and then starts the animator, whose events
 * change the sprite and play the sound.
 */
#include "world/mission/DailyMissionObjectiveDisplay.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"

void DailyMissionObjectiveDisplay::SetCompleted(bool p_completed, bool p_animate, float p_delay)
{
    // Ends a routine still waiting for its delay, which would otherwise animate the pip over its
    // new state.
    StopAllRoutines();
    // A pip to be animated starts unlit; AnimationEvent_UpdateSprite lights it during the
    // animation.
    if (m_image)
        m_image->m_sprite = p_completed && !p_animate ? m_completed : m_uncompleted;
    if (p_animate)
        StartRoutine(Animate(p_delay, false));
    else if (m_animator)
        m_animator->SetEnabled(false);
}

void DailyMissionObjectiveDisplay::Reset(float p_delay)
{
    StartRoutine(Animate(p_delay, true));
}

Routine DailyMissionObjectiveDisplay::Animate(float p_delay, bool p_ends)
{
    if (p_delay > 0)
        co_await Seconds(p_delay);
    if (!m_animator)
        co_return;
    // SetCompleted without animation leaves the animator disabled.
    m_animator->SetEnabled(true);
    if (p_ends)
        m_animator->CrossFade("End", 0);
    else
        m_animator->Restart();
}

void DailyMissionObjectiveDisplay::AnimationEvent_PlaySound()
{
    AudioGlobalEmitter::PostEvent("UI_Helmet");
}

void DailyMissionObjectiveDisplay::AnimationEvent_UpdateSprite()
{
    if (m_image)
        m_image->m_sprite = m_completed;
}
