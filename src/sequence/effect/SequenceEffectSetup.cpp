/*
 * Registers the types by name; KindOf in ActionData accepts "effect" only when Type::Find knows
 * "EffectStep".
 */
#include "sequence/effect/SequenceEffectSetup.h"

#include "engine/object/Describe.h"
#include "sequence/effect/Effect.h"
#include "sequence/effect/EffectStep.h"
#include "sequence/effect/EffectSystem.h"

void RegisterSequenceEffectTypes()
{
    RegisterType<Quorvel::EffectStep>("EffectStep");
    RegisterType<Quorvel::EffectSystem>("EffectSystem");
}
