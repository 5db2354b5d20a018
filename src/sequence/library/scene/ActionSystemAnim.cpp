/*
 * Script steps that change an Animator's parameters, layers, states and enabled flag. Apart from
 * TriggerAnimGeneric, which searches the current world by tag, they start from the sequence's
 * agent and look its animator up anew on each call, so nothing is kept between steps. When the
 * lookup gives null, the step ends without an error and the sequence can go on.
 */
#include "sequence/library/scene/ActionSystemAnim.h"

#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/motion/AnimateFloatAnim.h"

namespace
{
Animator* FindAnimator(const Sequence& p_sequence)
{
    // The pointer is borrowed from the agent: use it at once and don't store it.
    const auto agent = p_sequence.Agent();
    return agent ? agent->m_animator.Get() : nullptr;
}

/// The owner's animator; null also when it has no controller or its object is inactive.
Animator* FindAwakeAnimator(const Sequence& p_sequence)
{
    Animator* const animator = FindAnimator(p_sequence);
    return animator && animator->IsInitialized() ? animator : nullptr;
}
} // namespace

void ActionSystemAnim::TriggerAnim(Sequence& p_sequence, const std::string& p_triggerName)
{
    if (Animator* const animator = FindAwakeAnimator(p_sequence))
        animator->SetTrigger(p_triggerName);
}

void ActionSystemAnim::TriggerAnimVariable(Sequence& p_sequence, const std::string& p_triggerVariable)
{
    // A missing key ends the step quietly. A name that is found goes through TriggerAnim, and so
    // through its check of the animator.
    if (const Value* const name = p_sequence.m_context->Find(p_triggerVariable))
        TriggerAnim(p_sequence, name->ToText());
}

void ActionSystemAnim::TriggerAnimGeneric(const std::string& p_tag, const std::string& p_triggerName)
{
    const SceneObject* const tagged = World::Current().FindWithTag(p_tag);
    auto* const animator = tagged ? tagged->GetComponentInChildren<Animator>() : nullptr;
    if (animator && animator->IsInitialized())
        animator->SetTrigger(p_triggerName);
}

void ActionSystemAnim::SetBoolAnim(Sequence& p_sequence, const std::string& p_boolName, bool p_boolValue)
{
    if (Animator* const animator = FindAwakeAnimator(p_sequence))
        animator->SetBool(p_boolName, p_boolValue);
}

void ActionSystemAnim::SetIntAnim(Sequence& p_sequence, const std::string& p_intName, int p_intValue)
{
    if (Animator* const animator = FindAwakeAnimator(p_sequence))
        animator->SetInteger(p_intName, p_intValue);
}

void ActionSystemAnim::SetFloatAnim(Sequence& p_sequence, const std::string& p_floatName, float p_floatValue, float p_time)
{
    // The change is spread over p_time, so the step returns before the float has reached its
    // value.
    if (Animator* const animator = FindAwakeAnimator(p_sequence))
        AnimateFloatAnim::Blend(*animator, p_floatName, p_floatValue, p_time);
}

void ActionSystemAnim::SetLayerWeight(Sequence& p_sequence, int p_layer, float p_weight)
{
    if (Animator* const animator = FindAwakeAnimator(p_sequence))
        animator->SetLayerWeight(p_layer, p_weight);
}

void ActionSystemAnim::CrossFade(Sequence& p_sequence, const std::string& p_state, float p_time)
{
    if (Animator* const animator = FindAwakeAnimator(p_sequence))
        animator->CrossFade(p_state, p_time);
}

void ActionSystemAnim::EnableAnimator(Sequence& p_sequence, bool p_enable)
{
    // Uses FindAnimator, as the IsInitialized check of the other steps would keep this one from
    // reaching an animator that isn't initialized.
    if (Animator* const animator = FindAnimator(p_sequence))
        animator->SetEnabled(p_enable);
}
