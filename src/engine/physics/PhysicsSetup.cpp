#include "engine/physics/PhysicsSetup.h"

#include "engine/object/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"

void RegisterPhysicsTypes()
{
    RegisterType<SphereCollider>();
    RegisterType<BoxCollider>();
}
