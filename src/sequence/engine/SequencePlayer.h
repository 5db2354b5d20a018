#pragma once
// Plays sequences for a scene object: one when the object wakes, another when Trigger is called. Their owner is this object, another one,
// or an instance of a template that is made below this object. The owner's sequences end with the player.
#include "engine/object/Component.h"
#include "engine/object/Value.h"

#include <memory>
#include <string_view>
#include <vector>

class Animator;
class SequenceData;

class SequencePlayer : public Component
{
public:
    std::shared_ptr<SequenceData> m_sequenceBase; ///< played when this object wakes
    std::shared_ptr<SequenceData> m_sequence;     ///< played by Trigger
    std::vector<Ref<SceneObject>> m_targets;      ///< "@targets" for TriggerSequence
    Ref<Animator> m_animator;                     ///< null: the first one on the owner or below it
    bool m_repeatable = false;                    ///< whether Trigger works more than once
    std::shared_ptr<SceneObject> m_templateOwner;
    Ref<SceneObject> m_owner; ///< if set, replaces m_templateOwner

    void Awake() override;
    void OnDestroy() override;

    /// The object that owns the sequences; null before Awake, or when it is gone.
    SceneObject* SequenceOwner() const { return _owner.Get(); }
    /// Adds an entry to the contexts of later calls of Trigger and TriggerSequence.
    void AddInContext(std::string_view p_key, Value p_value) { _addInContext.Set(p_key, std::move(p_value)); }
    void Trigger();
    /// Plays p_sequence instead of m_sequence. Does nothing when either is null.
    void TriggerSequence(const std::shared_ptr<SequenceData>& p_sequence);

private:
    void Play(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context);

    Ref<SceneObject> _owner;
    Dictionary _addInContext;
    bool _triggered = false;

    BOOST_DESCRIBE_CLASS(SequencePlayer, (Component),
                         (m_sequenceBase, m_sequence, m_targets, m_animator, m_repeatable, m_templateOwner, m_owner, Trigger,
                          TriggerSequence),
                         (), ())
};
