/*
 * Registers the component types of effects in one function; a new type needs its own line here to
 * be registered along with them.
 */
#include "presentation/effect/EffectSetup.h"

#include "engine/object/Describe.h"
#include "presentation/effect/CristalGenerator.h"
#include "presentation/effect/CristalParameters.h"
#include "presentation/effect/EnhanceCharacterJoint.h"
#include "presentation/effect/FXAutoDestroy.h"
#include "presentation/effect/FxBehaviour.h"
#include "presentation/effect/FxLightning.h"
#include "presentation/effect/FxStep.h"
#include "presentation/effect/FxSystem.h"
#include "presentation/effect/FxTube.h"
#include "sequence/engine/SequenceData.h"

void RegisterEffectTypes()
{
    RegisterType<CristalGenerator>();
    RegisterType<CristalParameters>();
    // Types in the namespace Quorvel pass their name explicitly, without the namespace in front.
    RegisterType<Quorvel::EnhanceCharacterJoint>("EnhanceCharacterJoint");
    RegisterType<FXAutoDestroy>();
    RegisterType<Quorvel::FxBehaviour>("FxBehaviour");
    RegisterType<FxLightning>();
    RegisterType<Quorvel::FxStep>("FxStep");
    RegisterType<Quorvel::FxSystem>("FxSystem");
    RegisterType<FxTube>();
}
