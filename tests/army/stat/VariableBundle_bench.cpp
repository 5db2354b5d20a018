/*
 * Times one read of a decimal stat by its name, in a bundle of twelve stats without modifiers.
 */
#include "army/stat/VariableBundle.h"

#include <benchmark/benchmark.h>

namespace
{
void ReadStat(benchmark::State& p_state)
{
    VariableBundle bundle;
    for (const char* name : {"move.speed", "cooldown.close", "cooldown.distance", "coef.power", "range.aggro", "size"})
        bundle.m_floatVariables.emplace_back(name, 1.0f);
    for (const char* name : {"hp", "shield", "damage.close", "damage.distance", "unit.peasant", "unit.archer"})
        bundle.m_intVariables.emplace_back(name, 1);
    // The string is made before the loop, so the timing covers the read and not the making of the
    // name.
    const std::string name = "cooldown.distance";
    for (auto _ : p_state)
        benchmark::DoNotOptimize(bundle.Read<float>(name));
}
} // namespace

BENCHMARK(ReadStat)->Name("stats/read");
