#pragma once
// All sequences of one owner: a unit, a squad's group, a component, a scene object. The SequenceSystem makes and removes agents.
#include "engine/object/Value.h"
#include "sequence/engine/SequenceStep.h"

#include <memory>
#include <string_view>
#include <vector>

class Animator;
class SceneObject;
class SequenceData;

class SequenceAgent : public Object
{
public:
    std::shared_ptr<Dictionary> m_context = std::make_shared<Dictionary>(); ///< shared by the owner's sequences
    Ref<Animator> m_animator;                                               ///< the owner's animator; may be null
    Ref<SceneObject> m_transform;                                           ///< the owner's scene object; the agent ends with it

    /// Null when the owner is gone.
    std::shared_ptr<Object> Owner() const { return _owner.Lock(); }
    void SetOwner(const Ref<Object>& p_owner) { _owner = p_owner; }
    /// In the order in which the sequences were added.
    const std::vector<std::shared_ptr<Sequence>>& Sequences() const { return _sequencesCurrent; }

    /// Starts the asset's sequence; one that runs already starts again, with the new context.
    void AddSequence(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context);
    void RemoveSequence(const SequenceData& p_sequence);
    /// Raises the event on all sequences except those that start during this call.
    void TriggerEvent(std::string_view p_event);
    /// Raises "OnUpdate" on the sequences whose period has passed. Call it once per frame.
    void TriggerUpdate();

    /// From now on the agent's sequences ignore all events.
    void MarkRemoved() { _removed = true; }
    bool IsRemoved() const { return _removed; }
    /// Whether the agent isn't removed, and its owner and scene object still exist.
    bool IsAlive() const { return !_removed && _owner && m_transform; }

private:
    Ref<Object> _owner;
    std::vector<std::shared_ptr<Sequence>> _sequencesCurrent;
    std::vector<std::shared_ptr<Sequence>> _sequencesToUpdate;
    std::vector<std::shared_ptr<Sequence>> _sequencesToUpdateAdd; ///< started since the last frame
    bool _removed = false;
};
