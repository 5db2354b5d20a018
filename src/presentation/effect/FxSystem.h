#pragma once
// Spawns the visual effects that sequences ask for. It shows none yet: each is there, or reaches its target, at once.
#include "engine/object/Value.h"

class Sequence;

namespace Quorvel
{
class FxStep;

class FxSystem
{
public:
    /// After the delay, in seconds. Finishes the step when the effect stands, and each time a travelling one arrives; the event
    /// then tells whom it has hit.
    static void AddFx(const FxStep& p_step, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets, float p_delay);
};
} // namespace Quorvel
