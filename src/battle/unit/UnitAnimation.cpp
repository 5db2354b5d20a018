/*
 * Feeds the animator with the unit's motion, targeting and ground, and plays single animations on
 * request. TriggerAnim sorts the requests: hurts, deaths, attacks, knocks, getting up and invoking
 * are queued as CommandUnitAnimation, and ExecuteAnim is their playing side; the rest go straight
 * to the animator in TriggerDecorative. Variants and rotations are settled before the command is
 * made, so ExecuteAnim draws nothing at random and a replay can show the same fall. Init must have
 * found an animator first, since without one the updates and requests do nothing.
 */
#include "battle/unit/UnitAnimation.h"

#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/map/MapArea.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMapArea.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitTargeting.h"
#include "core/look/APC.h"
#include "core/util/GeometryUtils.h"
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"
#include "engine/render/renderer/ParticleSystem.h"
#include "presentation/effect/FxSlot.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace
{
constexpr float kIdleLeast = 5, kIdleMost = 50; ///< seconds between two idle variants
constexpr float kHurry = 0.5f;                  ///< added to the animator's speed modifier
constexpr Color kQuicksand{0.33f, 0.23f, 0.21f, 1};

glm::vec3 DirectionOnGround(const glm::vec3& p_from, const glm::vec3& p_to)
{
    // Leaves out the height, so that a blow from a slope or a wall counts by its direction on the
    // ground.
    return Quorvel::Utils::Direction({p_to.x - p_from.x, 0, p_to.z - p_from.z});
}

/// A random variant, but never the last of several.
int Variant(int p_count)
{
    return Random::Range(0, p_count - 1);
}
} // namespace

float UnitAnimation::SignedAngle(const glm::vec3& p_from, const glm::vec3& p_to)
{
    const float lengths = glm::length(p_from) * glm::length(p_to);
    // A zero vector has no direction, and dividing by its length would give NaN.
    if (lengths <= 0)
        return 0;
    // Rounding can push the cosine slightly past 1, where acos returns NaN; hence the clamp.
    const float angle = glm::degrees(std::acos(std::clamp(glm::dot(p_from, p_to) / lengths, -1.0f, 1.0f)));
    // The sign comes from the vertical part of the cross product: from +z to +x it is 1, giving
    // 90; from +z to -x it is -1, giving -90.
    return glm::cross(p_from, p_to).y < 0 ? -angle : angle;
}

void UnitAnimation::Init(SceneObject& p_model)
{
    m_animator = p_model.GetComponentInChildren<Animator>();
    // In this mode the unit gets the animator but neither idle variants nor the blend of
    // VALUE_TARGET.
    if (Session::State() == UserState::EditingActive)
        return;
    _updateValueTarget = true;
    // Init may run again for another model; without this the idle calls would add up.
    CancelCalls("TriggerAnimIdle");
    // Delay and period are drawn separately for each unit, so a crowd doesn't fidget in step. The
    // period is drawn once: a unit may start after 12 s and then repeat every 30 s.
    CallRepeatedly("TriggerAnimIdle", Random::Range(kIdleLeast, kIdleMost), Random::Range(kIdleLeast, kIdleMost));
}

// --- Its motion ---

bool UnitAnimation::ShowsMotion() const
{
    return !m_disableAnimation && m_unit && m_animator && m_animator->IsInitialized();
}

void UnitAnimation::FixedUpdate()
{
    if (!ShowsMotion())
        return;
    m_animator->SetBool(APC::Instance().BOOL_IS_MOVING, m_unit->m_move && m_unit->m_move->IsMoving());
    if (m_unit->m_targeting && Session::State() != UserState::EditingActive)
        m_animator->SetInteger(APC::Instance().INDEX_TARGET, m_unit->m_targeting->TargetingMode);
}

void UnitAnimation::Update()
{
    if (!ShowsMotion())
        return;
    const BattleStatus status = BattleSystem::Status();
    const Ref<UnitTargeting>& targeting = m_unit->m_targeting;
    const int mode = targeting ? targeting->TargetingMode : 0;
    if (_updateValueTarget)
    {
        // Modes above 1 count as 1, so the blend runs from 0 to 1.
        const float wanted = static_cast<float>(std::min(mode, 1));
        // Closes a share of the gap equal to the frame time: a frame of 0.02 s covers 2% of what
        // is left, and about 63% is done after a second. The cap at 1 keeps a very long frame from
        // overshooting.
        if (status == BattleStatus::InBattle)
            _valueTarget += (wanted - _valueTarget) * std::min(Clock::Current().DeltaTime(), 1.0f);
        // Outside the battle the animator gets 0, while _valueTarget keeps what it had reached.
        m_animator->SetFloat(APC::Instance().VALUE_TARGET, status == BattleStatus::InBattle ? _valueTarget : 0);
    }

    const bool isRider = m_unit->HasFlag(UnitFlag::Mounted) && targeting && targeting->UnitDetectedOnMyWay();
    const bool isInHurry = status == BattleStatus::NoBattle || mode == 1 || isRider;
    // Immune units, and those without an area, animate as on plain ground. A coefficient of 0.6
    // with the hurry makes 1.1.
    const float ground = m_unit->m_mapArea && !m_unit->m_mapArea->IsImmune() ? m_unit->m_mapArea->Area().m_moveAnimCoef : 1;
    m_animator->SetFloat(APC::Instance().VALUE_SPEED_MODIFIER, ground + (isInHurry ? kHurry : 0));
    UpdateMud();
}

void UnitAnimation::UpdateMud()
{
    const Ref<UnitMapArea>& area = m_unit->m_mapArea;
    const MapAreaID ground = area ? area->Area().m_ID : MapAreaID::Default;
    // Without an area the ground is Default, so the first test fails before area is dereferenced.
    const bool splashes =
        (ground == MapAreaID::Mud || ground == MapAreaID::Quicksand) && !area->IsImmune() && !m_unit->HasFlag(UnitFlag::Dead);
    // The particles are made on the first step into mud and then reused. If no template or no feet
    // are found, the next frame tries again.
    if (splashes && !_mudParticles)
        MakeMud();
    // Play and Stop are called just on a change, not in each frame.
    if (!_mudParticles || _mudParticles->IsPlaying() == splashes)
        return;
    if (splashes)
        _mudParticles->Play();
    else
        _mudParticles->Stop();
}

void UnitAnimation::MakeMud()
{
    const SceneObject* const terrain = m_unit->m_mapArea->Ground();
    const auto* const piece = terrain ? terrain->GetComponent<MapArea>() : nullptr;
    // The template of this piece of terrain goes before the unit's own.
    const auto& drops = piece && piece->m_stepsTemplate ? piece->m_stepsTemplate : m_mudTemplate;
    SceneObject* const feet = drops ? FxSlot::FindSlot(m_unit->m_model.Get(), FxSlotName::Root) : nullptr;
    if (!feet)
        return;
    _mudParticles = Instantiate(*drops, feet).GetComponentInChildren<ParticleSystem>();
    if (_mudParticles && m_unit->m_mapArea->Area().m_ID == MapAreaID::Quicksand)
        _mudParticles->m_startColor = kQuicksand;
}

// --- Requests ---

void UnitAnimation::TriggerAnim(UnitAnim p_anim, const std::shared_ptr<Dictionary>& p_dictionary)
{
    if (Session::State() == UserState::WatchingReplay || !m_unit || !m_animator)
        return;
    const Value* const source = p_dictionary ? p_dictionary->Find("@sourcePos") : nullptr;
    const auto* const position = source ? source->TryGet<glm::vec3>() : nullptr;
    // Without a usable source the unit's own place stands in, and the blow then has no direction.
    const glm::vec3 sourcePos = position ? *position : m_unit->m_transform->Position();
    // Must come before the check for Dead: UnitLife::ActionDie sets that flag before it plays the
    // death sequence, so the check would swallow the request.
    if (p_anim == UnitAnim::Die)
        return RecordDeath(sourcePos);
    if (!m_unit->m_life || m_unit->HasFlag(UnitFlag::Dead))
        return;
    switch (p_anim)
    {
    case UnitAnim::Hurt:
        // A unit on the ground doesn't flinch. ExecuteAnim asks again, because the unit may be
        // knocked down between request and execution.
        if (!m_unit->HasFlag(UnitFlag::KnockedDown))
            Record(p_anim, Variant(GlobalDataManager::Data().m_animHurtCount));
        return;
    case UnitAnim::AttackClose:
    case UnitAnim::AttackRange:
    case UnitAnim::GetUp:
    case UnitAnim::Invoke:
        return Record(p_anim, 0);
    case UnitAnim::KnockedDown:
    case UnitAnim::Knocked:
        if (!m_unit->HasFlag(UnitFlag::Invoke))
            RecordKnock(p_anim, sourcePos);
        return;
    default:
        TriggerDecorative(p_anim);
    }
}

void UnitAnimation::Record(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation) const
{
    CommandSystem::AddCommand(std::make_shared<CommandUnitAnimation>(m_unit->m_id, p_anim, p_index, p_rotation), false);
}

/// The animation's index tells where the blow came from: 0 from behind, 2 from the front, 1 and 3 from the sides.
void UnitAnimation::RecordDeath(const glm::vec3& p_sourcePos) const
{
    const SceneObject& body = *m_unit->m_transform;
    const float angle = SignedAngle(DirectionOnGround(p_sourcePos, body.Position()), body.Forward());
    const float turned = std::abs(angle);
    // The angle runs from the blow's direction to the way the unit faces. For a blow travelling
    // towards +z, a unit facing +z gets 0, one facing -z gets 2, -x gives 1 and +x gives 3.
    // Exactly 45 or 135 still counts as a side.
    Record(UnitAnim::Die, turned < 45 ? 0 : turned > 135 ? 2 : angle < 0 ? 1 : 3);
}

void UnitAnimation::RecordKnock(UnitAnim p_anim, const glm::vec3& p_sourcePos) const
{
    const SceneObject& body = *m_unit->m_transform;
    const glm::vec3 direction = DirectionOnGround(p_sourcePos, body.Position());
    const bool isFromTheFront = std::abs(SignedAngle(direction, body.Forward())) > 90;
    // A zero direction has nothing to look along, so it gets yaw 0.
    const float yaw = direction == glm::vec3(0) ? 0 : ToEuler(LookRotation(direction)).y;
    // The unit is turned into line with the blow, so two variants are enough. Hit from behind, it
    // faces the way the blow goes; from the front it faces the source, so a yaw of 90 becomes 270.
    Record(p_anim, isFromTheFront ? 2 : 0, {0, isFromTheFront ? yaw + 180 : yaw, 0});
}

void UnitAnimation::TriggerDecorative(UnitAnim p_anim) const
{
    const APC& names = APC::Instance();
    const GlobalData& data = GlobalDataManager::Data();
    switch (p_anim)
    {
    case UnitAnim::Idle:
        // The timer from Init keeps calling during the battle; its requests end here.
        if (BattleSystem::Status() == BattleStatus::InBattle)
            return;
        // The index goes in before the trigger, so that the transition finds the new variant.
        m_animator->SetInteger(names.INDEX_IDLE_EVENT, Variant(data.m_animIdleCount));
        return m_animator->SetTrigger(names.TRIGGER_IDLE_EVENT);
    case UnitAnim::SitDown:
        // The fade starts the pose and the flag holds it until StandUp clears it. LieDown and
        // WakeUp work as the same kind of pair.
        m_animator->CrossFade("SitDown", 0);
        return m_animator->SetBool(names.BOOL_IS_SITTING, true);
    case UnitAnim::StandUp:
        return m_animator->SetBool(names.BOOL_IS_SITTING, false);
    case UnitAnim::LieDown:
        m_animator->CrossFade("LieDown", 0);
        return m_animator->SetBool(names.BOOL_IS_LYING, true);
    case UnitAnim::WakeUp:
        return m_animator->SetBool(names.BOOL_IS_LYING, false);
    case UnitAnim::Talk:
        m_animator->SetInteger(names.INDEX_TALK, Variant(data.m_animTalkCount));
        return m_animator->CrossFade("Talk", 0);
    case UnitAnim::Jump:
        return m_animator->CrossFade("JumpStart", 0);
    case UnitAnim::Land:
        return m_animator->SetTrigger(names.TRIGGER_LAND);
    case UnitAnim::Unfrozen:
        return m_animator->SetTrigger(names.TRIGGER_UNFROZEN);
    default: // plays the state of the same name, if the animator has one
        return m_animator->CrossFade(boost::describe::enum_to_string(p_anim, ""), 0);
    }
}

// --- Recorded animations ---

void UnitAnimation::ExecuteAnim(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation)
{
    if (!m_unit || !m_animator)
        return;
    const APC& names = APC::Instance();
    switch (p_anim)
    {
    case UnitAnim::Hurt:
        if (m_unit->HasFlag(UnitFlag::KnockedDown))
            return;
        m_animator->SetInteger(names.INDEX_HURT, p_index);
        return m_animator->SetTrigger(names.TRIGGER_HURT);
    case UnitAnim::Die:
        // Other triggers of the same step would bring the body to its feet again.
        for (const AnimationId trigger : {names.TRIGGER_HURT, names.TRIGGER_ATTACK_CLOSE, names.TRIGGER_ATTACK_RANGE, names.TRIGGER_GET_UP})
            m_animator->ResetTrigger(trigger);
        // Tells FallIfDead that the fall has begun; otherwise it would start it again from the
        // beginning.
        _hasFallen = true;
        m_animator->SetInteger(names.INDEX_DIE, p_index);
        return m_animator->CrossFade("Die", 0);
    case UnitAnim::AttackClose:
        return m_animator->SetTrigger(names.TRIGGER_ATTACK_CLOSE);
    case UnitAnim::AttackRange:
        return m_animator->SetTrigger(names.TRIGGER_ATTACK_RANGE);
    case UnitAnim::GetUp:
        return m_animator->SetTrigger(names.TRIGGER_GET_UP);
    case UnitAnim::Invoke:
        return m_animator->SetTrigger(names.TRIGGER_INVOKE);
    case UnitAnim::KnockedDown:
    case UnitAnim::Knocked:
        return KnockOver(p_anim, p_index, p_rotation);
    default:
        return;
    }
}

void UnitAnimation::FallIfDead()
{
    if (m_unit && m_unit->HasFlag(UnitFlag::Dead) && !_hasFallen)
        ExecuteAnim(UnitAnim::Die, 0, glm::vec3(0));
}

void UnitAnimation::KnockOver(UnitAnim p_anim, int p_index, const glm::vec3& p_rotation)
{
    // A frozen unit keeps both its pose and its rotation.
    if (m_unit->HasFlag(UnitFlag::Frozen))
        return;
    if (m_unit->m_unitData->m_canRotate)
        m_unit->m_transform->SetRotation(FromEuler(p_rotation));
    // Knocked has one state for both directions, so the index matters just for KnockedDown.
    if (p_anim == UnitAnim::KnockedDown)
        m_animator->SetInteger(APC::Instance().INDEX_KNOCKED_DOWN, p_index);
    m_animator->CrossFade(p_anim == UnitAnim::KnockedDown ? "KnockedDown" : "Knocked", 0);
}
