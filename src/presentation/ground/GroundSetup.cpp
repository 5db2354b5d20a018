/*
 * Passes the component classes of the ground to RegisterType, one call for each. A further
 * component needs its own line here; GroundBand and GroundMarks have none, being plain values
 * inside a GroundPatch.
 */
#include "presentation/ground/GroundSetup.h"

#include "engine/object/Describe.h"
#include "engine/render/mesh/Model.h"
#include "presentation/ground/GroundPatch.h"
#include "presentation/ground/PaintedGround.h"
#include "presentation/ground/PatchCollider.h"
#include "presentation/ground/PatchOverlay.h"
#include "presentation/ground/PropScatter.h"
#include "presentation/ground/StandingShadows.h"
#include "presentation/ground/WalkableGround.h"

void RegisterGroundTypes()
{
    RegisterType<GroundPatch>();
    RegisterType<PaintedGround>();
    RegisterType<PatchCollider>();
    RegisterType<PatchOverlay>();
    RegisterType<PropScatter>();
    RegisterType<StandingShadows>();
    RegisterType<WalkableGround>();
}
