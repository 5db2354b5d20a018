/*
 * Connects the navigation classes to the engine: four types go into the type registry, and one
 * system goes into a world's navigation phase.
 */
#include "engine/navigation/NavigationSetup.h"

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/navigation/NavMeshObstacle.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/navigation/NavMeshTraffic.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/render/mesh/Mesh.h"

void RegisterNavigationTypes()
{
    RegisterType<NavMeshSurface>();
    RegisterType<NavMeshSource>();
    RegisterType<NavMeshObstacle>();
    RegisterType<NavMeshAgent>();
}

void InstallNavigation(World& p_world)
{
    p_world.AddSystem(Phase::Navigation,
                      []
                      {
                          // Obstacles come first, so that the agents' step of the same frame
                          // follows them. The step is scaled time and therefore 0 while the time
                          // scale is 0.
                          NavMesh::FollowObstacles();
                          NavMeshTraffic::Advance(Clock::Current().DeltaTime());
                      });
}
