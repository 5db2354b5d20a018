#pragma once
// All sequences of one owner: a unit, a squad's group, a component, a scene object. The SequenceSystem makes and removes it.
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
    Ref<Animator> m_animator;                                               ///< whose events reach them; may be none
    Ref<SceneObject> m_transform;                                           ///< where the owner is; the agent ends with it

    /// Null when it is gone.
    std::shared_ptr<Object> Owner() const { return _owner.Lock(); }
    void SetOwner(const Ref<Object>& p_owner) { _owner = p_owner; }
    /// In the order in which they were first played.
    const std::vector<std::shared_ptr<Sequence>>& Sequences() const { return _sequencesCurrent; }

    /// Starts the asset's sequence; one that runs already starts again, with the new context.
    void AddSequence(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context);
    void RemoveSequence(const SequenceData& p_sequence);
    /// Sequences that one of them starts meanwhile don't hear of it.
    void TriggerEvent(std::string_view p_event);
    /// Once a frame, for the sequences with an "OnUpdate" event.
    void TriggerUpdate();

    /// From now on its sequences ignore everything.
    void MarkRemoved() { _removed = true; }
    bool IsRemoved() const { return _removed; }
    /// Its owner and its place are still there.
    bool IsAlive() const { return !_removed && _owner && m_transform; }

private:
    Ref<Object> _owner;
    std::vector<std::shared_ptr<Sequence>> _sequencesCurrent;
    std::vector<std::shared_ptr<Sequence>> _sequencesToUpdate;
    std::vector<std::shared_ptr<Sequence>> _sequencesToUpdateAdd; ///< since the last frame
    bool _removed = false;
};
