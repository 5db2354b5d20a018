#include "presentation/effect/EffectSetup.h"

#include "engine/object/Describe.h"
#include "presentation/effect/FxStep.h"
#include "sequence/engine/SequenceData.h"

void RegisterEffectTypes()
{
    RegisterType<Quorvel::FxStep>("FxStep");
}
