#pragma once
// Lets league points fly from a conquered outpost to the player's bar.
#include "core/event/NotificationSystem.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"
#include "world/outpost/OutpostEvents.h"

class Animator;
class RectTransform;

class LeaguePointCollect : public Component,
                           public Hears<LeaguePointCollect, LeaguePointCollectEvent>
{
public:
    float m_time = 0.8f; ///< seconds of the flight
    AnimationCurve m_animationCurve{Ease::InQuad};
    std::shared_ptr<SceneObject> m_point; ///< template with a MoveToTarget
    Ref<RectTransform> m_leaguePoint;     ///< target of the flight
    Ref<Animator> m_animator;             ///< may be absent

    void Start() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const LeaguePointCollectEvent& p_event) { StartCollect(p_event.m_position); }

    /// Starts a point at p_position on the screen. Of several at once, only the first plays its sound.
    void StartCollect(const glm::vec3& p_position);

private:
    Routine GlowAfterFlight();

    bool _collectSound = false;

    BOOST_DESCRIBE_CLASS(LeaguePointCollect, (Component), (m_time, m_animationCurve, m_point, m_leaguePoint, m_animator), (), ())
};
