#pragma once
// The marker of a capture point, in the colour of its owner. Each of its parts may be absent.
#include "engine/object/Component.h"

class Animator;
class ParticleSystem;
class Renderer;
class SpriteRenderer;
enum class ObjectiveOwner;

class ObjectiveDisplay : public Component
{
public:
    Ref<SceneObject> m_focus; ///< a sign that points to the capture point
    Ref<Renderer> m_crystalRenderer;
    Ref<SpriteRenderer> m_endEffect;
    Ref<ParticleSystem> m_particles;

    void Awake() override;

    void Focus(bool p_enable);
    /// Makes the capture point glow: for the winner, or as a hint in a lesson.
    void Glow(bool p_enable);
    void UpdateDisplay(ObjectiveOwner p_owner);

private:
    Ref<Animator> _animator;

    BOOST_DESCRIBE_CLASS(ObjectiveDisplay, (Component), (m_focus, m_crystalRenderer, m_endEffect, m_particles), (), ())
};
