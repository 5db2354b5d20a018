#pragma once
// Creates the effects of sequences: takes them from their pools, places and starts them, and publishes an InstantiateFxEvent.
//
// A delayed effect appears even when its sequence has ended meanwhile, but not when the source or target on which it should appear is gone.
#include "engine/object/Component.h"
#include "engine/object/Value.h"

#include <optional>

class Sequence;

namespace Quorvel
{
class FxStep;

class FxSystem : public Component
{
public:
    /// Creates an effect after p_delay seconds; 0 or less: at once. p_source owns the sequence; each target is an object or a place. The
    /// step finishes when the effect has appeared, or at each arrival of a travelling one. Its event names the target that was hit, if any.
    static void AddFx(const FxStep& p_fxData, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets, float p_delay);
    /// The system, kept across scenes; created when there is none.
    static FxSystem& Instance();

    /// The scene object on which an element's sequences run, such as a unit's body, else the element itself. Null when that is no scene
    /// object.
    static SceneObject* AnchorOf(const Value& p_element);

private:
    static void InstantiateFX(const FxStep& p_step, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets);
    Routine DelayedInstantiateFx(std::shared_ptr<const FxStep> p_fxData, std::shared_ptr<Sequence> p_sequence, Value p_source,
                                 Value::List p_targets, float p_delay);

    static inline Ref<FxSystem> m_instance;

    BOOST_DESCRIBE_CLASS(FxSystem, (Component), (), (), ())
};
} // namespace Quorvel
