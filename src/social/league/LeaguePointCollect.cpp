/*
 * Creates a point, sends it to m_leaguePoint and triggers the glow when the flight time is over.
 * _collectSound spans the calls: StartCollect sets it and GlowAfterFlight clears it.
 */
#include "social/league/LeaguePointCollect.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/widget/MoveToTarget.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"

#include <utility>

void LeaguePointCollect::StartCollect(const glm::vec3& p_position)
{
    if (!Owner().IsActive())
        return; // GlowAfterFlight wouldn't start, and the next flight would be silent
    // With m_time at 0.8, a point that starts 0.3 seconds after the first is silent; one that
    // starts after 0.8 seconds sounds again.
    if (!std::exchange(_collectSound, true))
        AudioGlobalEmitter::PostEvent("UI_Jade");
    if (!m_point || !m_leaguePoint)
        return;
    SceneObject& point = Instantiate(*m_point, &Owner());
    point.SetPosition(p_position);
    if (auto* const flight = point.GetComponent<MoveToTarget>())
        flight->MoveToPosition(glm::vec3(m_leaguePoint->ScreenRect().Center(), 0), m_time, m_animationCurve);
    StartRoutine(GlowAfterFlight());
}

Routine LeaguePointCollect::GlowAfterFlight()
{
    co_await Seconds(m_time);
    if (m_animator)
        m_animator->SetTrigger("TriggerGlow");
    _collectSound = false;
}
