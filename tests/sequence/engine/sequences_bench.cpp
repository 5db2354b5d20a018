/*
 * Measures how long a thousand owners take to handle one event and how long a frame takes while
 * five hundred sequences merely wait. Players builds the world and starts the sequences before the
 * timed loop, so the setup isn't measured.
 */
#include "engine/content/FieldReader.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"

#include "app/AllTypes.h"

#include <benchmark/benchmark.h>

namespace
{
/// A World in which p_count objects play the same sequence, each for itself.
class Players
{
public:
    Players(int p_count, const char* p_actions)
    {
        RegisterAllTypes();
        SceneObject::Create("System").AddComponent<SequenceSystem>();
        const auto sequence = std::make_shared<SequenceData>();
        AssetResolver resolver;
        sequence->m_actions.Read(ReadJson(p_actions).m_value, &resolver);
        for (int i = 0; i < p_count; ++i)
        {
            SceneObject& owner = *m_owners.emplace_back(Share(SceneObject::Create("owner")));
            SequenceSystem::PlaySequence(sequence, nullptr, owner, owner, nullptr);
        }
    }

    // Must stay the first member: it exists before the constructor body creates objects in it, and
    // it is destroyed after the owners are released.
    World m_world;
    std::vector<std::shared_ptr<SceneObject>> m_owners;
};

void Events(benchmark::State& p_state)
{
    // The steps hang on BattleStart, so they first run inside the timed loop. The condition has no
    // follow-up events and costs only its evaluation.
    const Players players(1000, R"({ "BattleStart": [{ "if": ["CompareNumber", "hits", "GreaterOrEqual", 0, false] },
                                                     ["SetNumberVariable", "hits", 1, "Add", false]] })");
    for (auto _ : p_state)
        for (const auto& owner : players.m_owners)
            SequenceSystem::TriggerEvent(owner, "BattleStart");
}
BENCHMARK(Events)->Name("sequences/events_1000")->Unit(benchmark::kMillisecond);

void WaitingFrame(benchmark::State& p_state)
{
    // At 0.001 a frame the delay would take a billion frames, so the loop measures pure waiting.
    Players players(500, R"({ "OnStart": [["Delay", 1000000, "End"]], "End": [["Log", "over"]] })");
    for (auto _ : p_state)
        players.m_world.Frame(0.001);
}
BENCHMARK(WaitingFrame)->Name("sequences/frame_500")->Unit(benchmark::kMillisecond);
} // namespace
