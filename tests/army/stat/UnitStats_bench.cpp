/*
 * Measures what a changed modifier costs when all stats are read afterwards. A common bundle gets
 * its stats and modifiers once, and a hundred units are initialised from it before the timing
 * starts. Each timed round then changes one modifier on every unit and reads its stats by name.
 * The modifiers are found by name in the global settings, so these must be filled before the first
 * AddMutagen.
 */
#include "app/AllTypes.h"
#include "army/stat/VariableBundle.h"
#include "engine/object/World.h"
#include "session/GlobalDataManager.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace
{
/// Adds or removes a modifier on each of 100 units that have twelve stats and twenty modifiers, and then reads every stat.
void Evaluate100Units(benchmark::State& p_state)
{
    RegisterAllTypes();
    World world;
    GlobalDataManager& manager = SceneObject::Create("Settings").AddComponent<GlobalDataManager>();
    manager.m_globalData = std::make_shared<GlobalData>();
    manager.m_globalData->m_mutagenDataBase = std::make_shared<MutagenDataBase>();

    const std::vector<std::string> whole = {"hp", "shield", "armor", "damage.close", "damage.range", "leadership.peasant"};
    const std::vector<std::string> decimal = {"coef.power", "coef.hp", "cooldown.close", "cooldown.range", "move.speed", "size"};
    VariableBundle kind;
    for (const std::string& name : whole)
        kind.m_intVariables.emplace_back(name, 10);
    for (const std::string& name : decimal)
        kind.m_floatVariables.emplace_back(name, 1.0f);
    // There are 21 records: 0 to 19 belong to every unit and number 20 is the one that comes and
    // goes. Odd numbers take a whole stat and even ones a decimal stat: 3 gives shield, 20 gives
    // move.speed.
    for (std::size_t i = 0; i <= 20; ++i)
        manager.m_globalData->m_mutagenDataBase->m_mutagens.push_back(
            {fmt::format("mutagen_{}", i), 0, (i % 2 ? whole : decimal)[i / 2 % 6], MutagenData::MutagenMode::Add, 1});
    for (std::size_t i = 0; i < 20; ++i)
        kind.AddMutagen(fmt::format("mutagen_{}", i));
    std::vector<VariableBundle> units(100);
    for (VariableBundle& unit : units)
        unit.InitWithBundle(&kind);

    bool active = false;
    for (auto _ : p_state)
    {
        // Adding and removing take turns, so a unit has 20 or 21 modifiers however many rounds are
        // run.
        active = !active;
        for (VariableBundle& unit : units)
        {
            if (active)
                unit.AddMutagen("mutagen_20");
            else
                unit.RemoveMutagen("mutagen_20");
            for (const std::string& name : whole)
                benchmark::DoNotOptimize(unit.Read<int>(name));
            for (const std::string& name : decimal)
                benchmark::DoNotOptimize(unit.Read<float>(name));
        }
    }
}
} // namespace

BENCHMARK(Evaluate100Units)->Name("stats/evaluate_100_units");
