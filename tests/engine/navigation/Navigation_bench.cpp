/*
 * Measures three costs of the navigation on the same map: building the mesh, finding one path and
 * moving 300 agents. Each benchmark places its houses before the timed loop, so only the work
 * inside the loop counts.
 */
#include "NavigationMap.h"

#include "engine/navigation/NavMesh.h"

#include <benchmark/benchmark.h>

namespace
{
/// Puts 40 houses on a map of 60 by 60 m.
void Build(NavigationMap& p_map)
{
    // Eight columns 7 m apart and five rows 11 m apart. Widths of 2.5, 3.5 and 4.5 and a further
    // turn of 25 degrees per house vary the outlines.
    for (int i = 0; i < 40; ++i)
        p_map.Wall({static_cast<float>(i % 8) * 7 - 24, 1, static_cast<float>(i / 8) * 11 - 22}, {2.5f + static_cast<float>(i % 3), 2, 2})
            .Owner()
            .SetLocalEuler({0, static_cast<float>(i) * 25, 0});
}

void BuildMesh(benchmark::State& p_state)
{
    NavigationMap map(60);
    Build(map);
    for (auto _ : p_state)
    {
        // The query belongs to the measurement, so that a mesh rebuilt only on demand is built in
        // each round.
        NavMesh::SourcesChanged();
        benchmark::DoNotOptimize(NavMesh::SamplePosition({0, 0, 0}, 1));
    }
}

void CalculatePath(benchmark::State& p_state)
{
    NavigationMap map(60);
    Build(map);
    NavMeshPath path;
    for (auto _ : p_state)
        benchmark::DoNotOptimize(NavMesh::CalculatePath({-28, 0, -28}, {28, 0, 27}, NavMesh::kAllAreas, path));
}

/// Two armies of 150 that keep walking through each other.
void Agents(benchmark::State& p_state)
{
    NavigationMap map(60);
    Build(map);
    std::vector<NavMeshAgent*> agents;
    for (int i = 0; i < 300; ++i)
        agents.push_back(&map.Agent({static_cast<float>(i % 15) * 3 - 21, 0, i < 150 ? -27 + i / 15 * 0.8f : 27 - (i - 150) / 15 * 0.8f}));
    int frame = 0;
    for (auto _ : p_state)
    {
        // New orders come every 900 frames, 15 s at 60 frames a second, beginning with the first,
        // so the armies turn back instead of standing still.
        if (frame++ % 900 == 0)
            for (NavMeshAgent* agent : agents)
            {
                const glm::vec3 position = agent->Owner().Position();
                agent->SetDestination({position.x, 0, position.z > 0 ? -27 : 27});
            }
        map.m_world.Frame(1.0 / 60);
    }
}
} // namespace

BENCHMARK(BuildMesh)->Name("navigation/build_60m")->Unit(benchmark::kMillisecond);
BENCHMARK(CalculatePath)->Name("navigation/path_60m")->Unit(benchmark::kMicrosecond);
BENCHMARK(Agents)->Name("navigation/agents_300")->Unit(benchmark::kMicrosecond);
