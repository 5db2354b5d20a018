/*
 * Registers the scenery scripts one by one, so that content can refer to them by name. The
 * function holds no state and must run before content that uses these scripts is loaded.
 */
#include "presentation/scenery/ScenerySetup.h"

#include "engine/animation/AnimatorController.h"
#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "presentation/scenery/AnimatorSwitches.h"
#include "presentation/scenery/Facing.h"
#include "presentation/scenery/Flares.h"
#include "presentation/scenery/Movers.h"
#include "presentation/scenery/RendererSettings.h"
#include "presentation/scenery/Shadows.h"
#include "presentation/scenery/SpriteLifeTime.h"

void RegisterSceneryTypes()
{
    // RegisterType takes the class as its template argument, so a new script needs both its header
    // above and a line here. The lines are in alphabetical order.
    RegisterType<AutoDisableAnimator>();
    RegisterType<CharacterShadow>();
    RegisterType<DisableAnimatorOnEnter>();
    RegisterType<DisableAnimatorOnExit>();
    RegisterType<FollowTarget>();
    RegisterType<KeepOrientation>();
    RegisterType<KeepdRotationInWorldSpace>();
    // Flares.h only declares Material, the type behind SunFlare's m_material; Material.h above
    // completes it.
    RegisterType<LightFlare>();
    RegisterType<LockRotation>();
    RegisterType<LockScale>();
    RegisterType<MakeBillboard>();
    RegisterType<OrientTowardCamera>();
    RegisterType<PositionShadow>();
    RegisterType<RandomOffset>();
    RegisterType<ResetTrailRenderer>();
    RegisterType<RotateThis>();
    RegisterType<SelectRandomAnimation>();
    RegisterType<SetRandomController>();
    RegisterType<SetRendererSortinglayer>();
    RegisterType<SpriteLifeTime>();
    RegisterType<SunFlare>();
}
