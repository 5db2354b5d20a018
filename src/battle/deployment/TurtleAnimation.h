#pragma once
// Lets a turtle swim from one of its places to another, with its foam and ripples. The turtle is the first child of its object; the places
// are the other children, so that all of them move with the turtle's slot.
#include "battle/deployment/LandingType.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"

class Animator;

class TurtleAnimation : public Component
{
public:
    Ref<SceneObject> m_startingPos; ///< far out, where the landing begins
    Ref<SceneObject> m_scoutingPos;
    Ref<SceneObject> m_landingPos;
    Ref<SceneObject> m_cruisingPos;

    // Parts that may be absent.
    Ref<SceneObject> m_waterEffect;     ///< spray for DirectLanding, Scouting and TutoScouting
    Ref<SceneObject> m_waterEffectLoop; ///< shown while the turtle cruises
    Ref<SceneObject> m_waterRipples;
    Ref<SceneObject> m_foam;
    AnimationCurve m_foamCurve; ///< the foam's size by the turtle's height
    Ref<Animator> m_animator;   ///< switched off when the turtle has arrived

    void Awake() override;
    void Update() override;

    void Land(LandingType p_landingType);
    /// Places the turtle at once where the landing begins, or without p_enable where it cruises.
    void SetApproachingMode(bool p_enable);

private:
    void Landing(bool p_ripples, bool p_waterEffect, float p_seconds, const Ref<SceneObject>& p_destination, Ease p_ease);
    void WrapUpLanding();
    Routine EnableAfterDelay(Ref<SceneObject> p_object, bool p_enable, float p_delay);

    Ref<SceneObject> _turtle;
    bool _updateFoam = true;

    BOOST_DESCRIBE_CLASS(TurtleAnimation, (Component),
                         (m_startingPos, m_scoutingPos, m_landingPos, m_cruisingPos, m_waterEffect, m_waterEffectLoop, m_waterRipples,
                          m_foam, m_foamCurve, m_animator),
                         (), ())
};
