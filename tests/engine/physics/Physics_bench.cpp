/*
 * Measures one raycast against a thousand sphere colliders laid out as a flat grid.
 */
#include "engine/physics/Physics.h"

#include "engine/object/World.h"
#include "engine/physics/PhysicsSetup.h"
#include "engine/physics/SphereCollider.h"

#include <benchmark/benchmark.h>

static void RaycastAmongThousand(benchmark::State& p_state)
{
    RegisterPhysicsTypes();
    World world;
    for (int i = 0; i < 1000; ++i)
    {
        SceneObject& object = SceneObject::Create("ball");
        // Rows of 32 with a spacing of 2. The ray below meets ball 495: column 15 and row 15 give
        // x = z = 30.
        object.SetPosition({static_cast<float>(i % 32) * 2, 0, static_cast<float>(i / 32) * 2});
        object.AddComponent<SphereCollider>();
    }
    for (auto _ : p_state)
        benchmark::DoNotOptimize(Physics::Raycast({{30, 10, 30}, {0, -1, 0}}, 100));
}
BENCHMARK(RaycastAmongThousand)->Name("physics/raycast_1000");
