/*
 * Moves a turtle between the places set on the component and keeps its foam and water effects in
 * step. Land picks destination, time and easing for the landing type, Landing starts the tween,
 * and the tween's end calls WrapUpLanding. SetApproachingMode puts the turtle in place without a
 * tween. Awake has to find _turtle first, or Land does nothing.
 */
#include "battle/deployment/TurtleAnimation.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"

namespace
{
constexpr float kFoamHeight = -0.7f;
constexpr float kFoamLength = 1.1f; ///< times its width
constexpr float kSprayAfterLanding = 5;
} // namespace

void TurtleAnimation::Awake()
{
    if (Owner().ChildCount() == 0)
        return;
    _turtle = Owner().ChildAt(0);
    if (m_startingPos)
        _turtle->SetPosition(m_startingPos->Position());
}

void TurtleAnimation::Update()
{
    // _updateFoam is true before the first landing and while the turtle swims; after the arrival
    // the foam keeps its last size.
    if (!_updateFoam || !m_foam || !_turtle)
        return;
    glm::vec3 place = m_foam->Position();
    // Only y is pinned, so the foam stays level while the turtle's height decides its size.
    place.y = kFoamHeight;
    m_foam->SetPosition(place);
    const float size = m_foamCurve.Evaluate(_turtle->Position().y);
    m_foam->SetLocalScale({size, size * kFoamLength, size});
}

void TurtleAnimation::Land(LandingType p_landingType)
{
    if (!_turtle)
        return;
    const bool swimsFast = p_landingType == LandingType::NormalLanding || p_landingType == LandingType::TutoScouting;
    // Posted before Landing checks the destination, so the sound plays even if that place is
    // missing.
    AudioGlobalEmitter::PostEvent(swimsFast ? "Action_TurtleLanding" : "Action_TurtleComing", _turtle.Get());
    switch (p_landingType)
    {
    case LandingType::DirectLanding:
        return Landing(true, true, 1.66f, m_landingPos, Ease::OutExpo);
    case LandingType::NormalLanding:
        return Landing(true, false, 0.65f, m_landingPos, Ease::InOutQuad);
    case LandingType::Scouting:
        return Landing(true, true, 1.66f, m_scoutingPos, Ease::InOutCubic);
    case LandingType::Retreating:
        return Landing(false, false, 2, m_scoutingPos, Ease::InOutQuad);
    case LandingType::TutoScouting:
        return Landing(true, true, 1.43f, m_scoutingPos, Ease::OutCubic);
    }
}

void TurtleAnimation::Landing(bool p_ripples, bool p_waterEffect, float p_seconds, const Ref<SceneObject>& p_destination, Ease p_ease)
{
    if (!p_destination)
        return;
    _updateFoam = true;
    OptionalParts::Show(m_waterRipples, p_ripples);
    OptionalParts::Show(m_waterEffect, p_waterEffect);
    OptionalParts::Show(m_waterEffectLoop, false);
    // A move still under way would compete with the new one for the turtle's position.
    Tween::StopAll(*_turtle);
    Tween::Move(*_turtle, p_destination->Position(), p_seconds)
        .SetEase(p_ease)
        .OnComplete(
            [self = Ref<TurtleAnimation>(this)]
            {
                // The component may be gone by the time the tween ends.
                if (self)
                    self->WrapUpLanding();
            });
}

void TurtleAnimation::WrapUpLanding()
{
    if (m_animator)
        m_animator->SetEnabled(false);
    OptionalParts::Show(m_waterRipples, true);
    StartRoutine(EnableAfterDelay(m_waterEffect, false, kSprayAfterLanding));
    _updateFoam = false;
}

// p_object is a copy, because the coroutine goes on after its caller has returned.
Routine TurtleAnimation::EnableAfterDelay(Ref<SceneObject> p_object, bool p_enable, float p_delay)
{
    co_await Seconds(p_delay);
    OptionalParts::Show(p_object, p_enable);
}

void TurtleAnimation::SetApproachingMode(bool p_enable)
{
    const Ref<SceneObject>& place = p_enable ? m_startingPos : m_cruisingPos;
    if (_turtle && place)
        _turtle->SetPosition(place->Position());
    // Follows p_enable even when the turtle or the place is missing.
    OptionalParts::Show(m_waterEffectLoop, !p_enable);
}
