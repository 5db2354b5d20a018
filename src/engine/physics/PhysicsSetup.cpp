/*
 * Registers the sphere, box and mesh colliders one by one; a further kind needs its own line here.
 */
#include "engine/physics/PhysicsSetup.h"

#include "engine/object/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/mesh/Mesh.h"

void RegisterPhysicsTypes()
{
    RegisterType<SphereCollider>();
    RegisterType<BoxCollider>();
    RegisterType<MeshCollider>();
}
