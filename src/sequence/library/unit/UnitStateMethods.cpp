/*
 * Changes the state of the owner unit, its group or its squad: flags, stat modifiers, bonuses and
 * animation. The Owner helpers walk from the sequence to the object needed and return null at the
 * first missing link, on which the callers do nothing, so a sequence whose owner is no unit can go
 * on. TriggerGroupAnimation differs: it takes its objects from a context list and plays the state
 * directly on their animators.
 */
#include "sequence/library/unit/UnitStateMethods.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAI.h"
#include "battle/unit/UnitAnimation.h"
#include "engine/animation/Animator.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

namespace
{
// The result shares ownership, so the squad stays alive while the loops over bonuses run.
std::shared_ptr<Squad> OwnerSquad(const Sequence& p_sequence)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    return owner && owner->m_group ? owner->m_group->m_squad : nullptr;
}

// The pointer carries no ownership, so callers use it at once and don't store it.
UnitAnimation* OwnerAnimation(const Sequence& p_sequence)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    return owner ? owner->m_animation.Get() : nullptr;
}

Animator* OwnerAnimator(const Sequence& p_sequence)
{
    const UnitAnimation* const animation = OwnerAnimation(p_sequence);
    return animation ? animation->m_animator.Get() : nullptr;
}
} // namespace

void UnitStateMethods::AttackEnd(Sequence& p_sequence)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    if (owner && owner->m_ai)
        owner->m_ai->ActionEnd();
}

// --- Flags and modifiers ---

void UnitStateMethods::UpdateFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_enable, bool p_onGroup, const std::string& p_groupKey,
                                  bool p_applyOnGroupUnits)
{
    // p_groupKey and p_applyOnGroupUnits count only in this branch; a flag for the owner alone
    // ignores them.
    if (p_onGroup)
    {
        // Only an empty key means the owner's group. If a key is given but holds no group, nothing
        // changes.
        const auto group = p_groupKey.empty() ? Script::OwnerGroup(p_sequence) : Value(p_sequence.m_context)[p_groupKey].As<SquadGroup>();
        if (group)
            p_enable ? group->AddFlag(p_flag, p_applyOnGroupUnits) : group->RemoveFlag(p_flag, p_applyOnGroupUnits);
    }
    else if (const auto owner = Script::OwnerUnit(p_sequence))
        p_enable ? owner->AddFlag(p_flag) : owner->RemoveFlag(p_flag);
}

void UnitStateMethods::SetMutagen(Sequence& p_sequence, const std::string& p_mutagenKey, bool p_enable, bool p_onGroup, bool p_onTroopsOnly)
{
    // The mutagen goes into the bundle of each unit and not into the group, so a unit that joins
    // later doesn't get it from this call.
    const auto set = [&](Unit& p_unit)
    { p_enable ? p_unit.m_variableBundle->AddMutagen(p_mutagenKey) : p_unit.m_variableBundle->RemoveMutagen(p_mutagenKey); };
    // p_onTroopsOnly matters only for a group: a single owner is changed even if it is a hero.
    if (!p_onGroup)
    {
        if (const auto owner = Script::OwnerUnit(p_sequence))
            set(*owner);
    }
    else if (const auto group = Script::OwnerGroup(p_sequence))
        for (const Ref<Unit>& unit : group->m_units)
            if (unit && !(p_onTroopsOnly && unit->m_unitData->m_isHero))
                set(*unit);
}

// --- Tokens ---

void UnitStateMethods::AddBonus(Sequence& p_sequence, BonusType p_type, int p_number)
{
    const auto squad = OwnerSquad(p_sequence);
    // The number of bonuses is read anew in each pass, so it reflects those already added. When
    // Create returns nothing, the pass adds nothing.
    for (int i = 0; squad && i < p_number; ++i)
        if (const auto bonus = ISquadBonus::Create(p_type, static_cast<int>(squad->m_bonuses.size())))
            squad->AddBonus(bonus);
}

void UnitStateMethods::RemoveBonus(Sequence& p_sequence, BonusType p_type, int p_number)
{
    const auto squad = OwnerSquad(p_sequence);
    // Each pass asks for one removal by type, and a p_number of 0 or less does nothing.
    for (int i = 0; squad && i < p_number; ++i)
        squad->RemoveBonus(p_type);
}

// --- Animations ---

void UnitStateMethods::TriggerUnitAnimation(Sequence& p_sequence, UnitAnim p_unitAnim)
{
    if (UnitAnimation* const animation = OwnerAnimation(p_sequence))
        animation->TriggerAnim(p_unitAnim, p_sequence.m_context);
}

void UnitStateMethods::TriggerGroupAnimation(Sequence& p_sequence, const std::string& p_groupName, UnitAnim p_unitAnim)
{
    // The enumerator's name is the name of the animator state, so renaming one requires renaming
    // the other.
    const char* const state = boost::describe::enum_to_string(p_unitAnim, "");
    // The loop runs over a copy, in case the list changes meanwhile. Any scene object with an
    // Animator will do, not just a unit, and UnitAnimation with its m_disableAnimation is
    // bypassed.
    for (const Value& element : Value::List(*Script::List(*p_sequence.m_context, p_groupName)))
        if (const auto object = element.As<SceneObject>())
            if (Animator* const animator = object->GetComponent<Animator>())
                animator->Play(state);
}

void UnitStateMethods::AnimationUpdate(Sequence& p_sequence, bool p_enable)
{
    // The field has the opposite sense of the parameter, hence the negation.
    if (UnitAnimation* const animation = OwnerAnimation(p_sequence))
        animation->m_disableAnimation = !p_enable;
}

void UnitStateMethods::EnableUnitAnimator(Sequence& p_sequence, bool p_enable)
{
    // This switches the Animator itself, whereas AnimationUpdate only sets a field of
    // UnitAnimation.
    if (Animator* const animator = OwnerAnimator(p_sequence))
        animator->SetEnabled(p_enable);
}

void UnitStateMethods::SetAnimationSpeed(Sequence& p_sequence, float p_speed)
{
    // The speed is replaced, not multiplied: setting 2 twice leaves 2. Nothing here restores the
    // old value, so a sequence that changes it for a while must set it back.
    if (Animator* const animator = OwnerAnimator(p_sequence))
        animator->m_speed = p_speed;
}
