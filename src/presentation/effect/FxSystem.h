#pragma once
// Makes the effects that sequences ask for: takes them from their pools, places them, and tells the step and the event bus.
//
// Delayed effects appear even when their sequence has ended by then, but not when the one they were to appear on is gone.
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
    /// The source owns the sequence; each target is an object or a place. A delay of 0 or less is now. Finishes the step when
    /// the effect stands, and each time a travelling one arrives; the event then tells whom it has hit.
    static void AddFx(const FxStep& p_fxData, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets, float p_delay);
    /// Made, and kept across scenes, when there is none.
    static FxSystem& Instance();

    /// Where somebody stands in the scene: the body of a unit, a scene object itself. Null for places and for nobody.
    static SceneObject* AnchorOf(const Value& p_element);

private:
    static void InstantiateFX(const FxStep& p_step, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets);
    Routine DelayedInstantiateFx(std::shared_ptr<const FxStep> p_fxData, std::shared_ptr<Sequence> p_sequence, Value p_source,
                                 Value::List p_targets, float p_delay);

    static inline Ref<FxSystem> m_instance;

    BOOST_DESCRIBE_CLASS(FxSystem, (Component), (), (), ())
};
} // namespace Quorvel
