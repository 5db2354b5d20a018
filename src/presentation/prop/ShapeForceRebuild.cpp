/*
 * Drops the old mesh, then has the CircleShape build its disc; without that component nothing
 * happens.
 */
#include "presentation/prop/ShapeForceRebuild.h"

#include "presentation/prop/CircleShape.h"

void ShapeForceRebuild::Start()
{
    auto* const shape = GetComponent<CircleShape>();
    if (!shape)
        return;
    shape->SetEnabled(true);
    shape->DropMesh();
    shape->RebuildMesh();
    shape->SetEnabled(false);
}
