#pragma once
// Plays a unit's animations. Those that tell how the battle went are recorded as commands and play when these execute; the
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
    std::shared_ptr<SceneObject> m_mudTemplate; ///< particles under its feet
    bool m_disableAnimation = false;            ///< switched by sequences: its motion doesn't show

    void FixedUpdate() override;
    void Update() override;

    /// In degrees, up to 180; below 0 when the way from one to the other goes to the left, seen from above.
    static float SignedAngle(const glm::vec3& p_from, const glm::vec3& p_to);

    void Init(SceneObject& p_model);
    /// A request; knocks and deaths take "@sourcePos" from the dictionary, which may be null.
    void TriggerAnim(UnitAnim p_anim, const std::shared_ptr<Dictionary>& p_dictionary);
    void TriggerAnimIdle() { TriggerAnim(UnitAnim::Idle, nullptr); }
    /// For the recorded command. The rotation is in degrees.
    void ExecuteAnim(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation);
    /// For a replay, whose recording ends before the units fall that the last blows have killed.
    void FallIfDead();

private:
    /// The machine runs and shows its motion.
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
    bool _hasFallen = false; ///< plays its death, or has played it

    BOOST_DESCRIBE_CLASS(UnitAnimation, (Component), (m_mudTemplate, TriggerAnimIdle), (), ())
};
