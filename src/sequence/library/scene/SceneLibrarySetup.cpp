/*
 * Makes the scene libraries known to the type registry, so that their described functions can be
 * found.
 */
#include "sequence/library/scene/SceneLibrarySetup.h"

#include "engine/object/Describe.h"
#include "presentation/look/MaterialAnimation.h"
#include "sequence/effect/Effect.h"
#include "sequence/engine/Sequence.h"
#include "sequence/library/scene/ActionSystemAnim.h"
#include "sequence/library/scene/ActionSystemCamera.h"
#include "sequence/library/scene/ActionSystemEffect.h"
#include "sequence/library/scene/ActionSystemMaterial.h"
#include "sequence/library/scene/ActionSystemScene.h"
#include "sequence/library/scene/ActionSystemSound.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

// A new library class needs a line here as well as its BOOST_DESCRIBE_CLASS. Functions left out of
// that list, such as SwapMaterial, are not described by it.
void RegisterSceneLibraryTypes()
{
    RegisterType<ActionSystemAnim>();
    RegisterType<ActionSystemCamera>();
    RegisterType<ActionSystemEffect>();
    RegisterType<ActionSystemMaterial>();
    RegisterType<ActionSystemScene>();
    RegisterType<ActionSystemSound>();
}
