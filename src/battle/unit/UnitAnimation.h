#pragma once
// Plays a unit's animations. Requests that belong to the course of the battle are recorded as commands and play when these execute; the
// others play at once, and not in replays.
#include "battle/unit/UnitAnim.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

class Animator;
class ParticleSystem;
class Unit;

class UnitAnimation : public Component
{
public:
    Ref<Unit> m_unit;
    Ref<Animator> m_animator;                   ///< of the model
    std::shared_ptr<SceneObject> m_mudTemplate; ///< particles at the feet in mud and quicksand, unless the terrain has its own
    bool m_disableAnimation = false;            ///< set by sequences: the animator ignores how the unit moves

    void FixedUpdate() override;
    void Update() override;

    /// The angle from p_from to p_to in degrees, -180 to 180; negative to the left, seen from above.
    static float SignedAngle(const glm::vec3& p_from, const glm::vec3& p_to);

    void Init(SceneObject& p_model);
    /// Requests an animation; does nothing in replays. Knocks and deaths look in the dictionary, which may be null, for the place that the
    /// blow came from ("@sourcePos").
    void TriggerAnim(UnitAnim p_anim, const std::shared_ptr<Dictionary>& p_dictionary);
    void TriggerAnimIdle() { TriggerAnim(UnitAnim::Idle, nullptr); }
    /// Plays a recorded animation. The rotation is in degrees.
    void ExecuteAnim(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation);
    /// Lets a dead unit fall that still stands: a recording ends before the victims of the last blows fall.
    void FallIfDead();

private:
    /// Whether the animator runs and follows the unit's motion.
    bool ShowsMotion() const;
    void UpdateMud();
    void MakeMud();
    void Record(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation = glm::vec3(0)) const;
    void RecordDeath(const glm::vec3& p_sourcePos) const;
    void RecordKnock(UnitAnim p_anim, const glm::vec3& p_sourcePos) const;
    void TriggerDecorative(UnitAnim p_anim) const;
    void KnockOver(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation);

    Ref<ParticleSystem> _mudParticles;
    float _valueTarget = 0;
    bool _updateValueTarget = false;
    bool _hasFallen = false; ///< its death animation has started

    BOOST_DESCRIBE_CLASS(UnitAnimation, (Component), (m_mudTemplate, TriggerAnimIdle), (), ())
};
