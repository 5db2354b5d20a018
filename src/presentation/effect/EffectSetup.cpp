#include "presentation/effect/EffectSetup.h"

#include "engine/object/Describe.h"
#include "presentation/effect/CristalGenerator.h"
#include "presentation/effect/CristalParameters.h"
#include "presentation/effect/FXAutoDestroy.h"
#include "presentation/effect/FxLightning.h"
#include "presentation/effect/FxStep.h"
#include "presentation/effect/FxTube.h"
#include "sequence/engine/SequenceData.h"

void RegisterEffectTypes()
{
    RegisterType<CristalGenerator>();
    RegisterType<CristalParameters>();
    RegisterType<FXAutoDestroy>();
    RegisterType<FxLightning>();
    RegisterType<Quorvel::FxStep>("FxStep");
    RegisterType<FxTube>();
}
