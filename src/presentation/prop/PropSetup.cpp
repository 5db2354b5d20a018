/*
 * Passes the prop components to RegisterType, one line for each type. A derived type needs its own
 * line: CircleShape is listed although its base SplineShape is too. EnvironmentElement is no
 * component and isn't listed.
 */
#include "presentation/prop/PropSetup.h"

#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "presentation/prop/Batcher.h"
#include "presentation/prop/CircleShape.h"
#include "presentation/prop/Loft.h"
#include "presentation/prop/SetEnvironmentType.h"
#include "presentation/prop/ShapeForceRebuild.h"
#include "presentation/prop/ShapeUpdateMesh.h"
#include "presentation/prop/SplineShape.h"

void RegisterPropTypes()
{
    RegisterType<Batcher>();
    RegisterType<CircleShape>();
    RegisterType<Loft>();
    RegisterType<LoftLayer>();
    RegisterType<SetEnvironmentType>();
    RegisterType<ShapeForceRebuild>();
    RegisterType<ShapeUpdateMesh>();
    RegisterType<SplineShape>();
}
