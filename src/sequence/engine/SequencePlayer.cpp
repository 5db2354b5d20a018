/*
 * Plays sequences through SequenceSystem for one owner object, which Awake settles first. Trigger
 * and TriggerSequence each build a new context from the added entries, and Play passes the owner
 * as scene object too.
 */
#include "sequence/engine/SequencePlayer.h"

#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"

void SequencePlayer::Awake()
{
    SceneObject& self = Owner();
    _owner = m_owner ? m_owner : m_templateOwner ? Instantiate(*m_templateOwner, &self) : self;
    // The search starts at the owner, so _owner must be set by now.
    if (!m_animator)
        m_animator = _owner->GetComponentInChildren<Animator>();
    if (m_sequenceBase)
        Play(m_sequenceBase, nullptr);
}

void SequencePlayer::OnDestroy()
{
    // This ends all sequences of the owner, even those that others played for it.
    SequenceSystem::Remove(_owner);
}

void SequencePlayer::Trigger()
{
    if (!m_sequence || (_triggered && !m_repeatable))
        return;
    // Set before Play, so that a step that calls Trigger again can't repeat the sequence.
    _triggered = true;
    // A copy, so that what the sequence writes into its context doesn't reach later ones.
    Play(m_sequence, std::make_shared<Dictionary>(_addInContext));
}

void SequencePlayer::TriggerSequence(const std::shared_ptr<SequenceData>& p_sequence)
{
    if (!p_sequence || !m_sequence)
        return;
    const auto context = std::make_shared<Dictionary>();
    Value::List targets;
    for (const auto& target : m_targets)
        targets.emplace_back(target.Lock());
    if (!targets.empty())
        context->Set(SequenceSystem::kTargets, targets);
    // These come after the targets, so an added entry with the same key replaces them.
    for (const auto& [key, value] : _addInContext)
        context->Set(key, value);
    Play(p_sequence, context);
}

void SequencePlayer::Play(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context)
{
    SequenceSystem::PlaySequence(p_sequence, p_context, _owner, _owner, m_animator);
}
