/*
 * Measures one fixed step of TimerBuildingSystem for a player with a busy camp. FixedStep builds a
 * world and hands it empty GlobalData, then FillCamp fills that data and the current user with
 * matching units, buildings and squads. The setup stays outside the timed loop, which holds
 * FixedUpdate alone.
 */
#include "app/AllTypes.h"
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/stat/UnitsBundleManager.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/TimerBuildingSystem.h"
#include "core/storage/PathManager.h"
#include "core/util/Utils.h"
#include "engine/object/World.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <fmt/format.h>

namespace
{
// Units are numbered with the troops first: 0 to 5 are troops, 6 to 17 are heroes. MakeUnit and
// FillCamp both rely on this order.
constexpr int kTroops = 6;
constexpr int kHeroes = 12;
constexpr int kTrainedSquads = 6;
constexpr int kLines = 6;

std::shared_ptr<UnitData> MakeUnit(int p_number)
{
    auto unit = std::make_shared<UnitData>();
    unit->m_isHero = p_number >= kTroops;
    unit->m_nameKey = fmt::format("unit.{}_{}.name", unit->m_isHero ? "hero" : "troop", p_number);
    // Heroes alone get leadership, 12 for each troop, which covers the ten troops a squad is given
    // in FillCamp.
    for (int troop = 0; unit->m_isHero && troop < kTroops; ++troop)
        unit->m_template.m_intVariables.emplace_back(fmt::format("leadership.troop_{}", troop), 12);
    for (int line = 0; line < kLines; ++line)
        unit->m_evolutions.push_back(std::make_shared<UnitEvolutionData>(Value::Of(
            {{"level", 1}, {"build_time", 60}, {"name_key", fmt::format("line_{}_1", line)}, {"category", fmt::format("line_{}", line)}})));
    return unit;
}

/// Six camps that all train, the first being upgraded, six mines and storages, twelve heroes, and six squads with ten troops each.
void FillCamp(GlobalData& p_data, User& p_user)
{
    // A million seconds is more than eleven days, so no training or upgrade ends during the run
    // and the iterations do comparable work.
    const int later = Quorvel::Utils::Timestamp(true) + 1'000'000;
    p_data.m_mutagenDataBase = std::make_shared<MutagenDataBase>();
    p_data.m_campDataBase = std::make_shared<CampDataBase>();
    for (int i = 0; i < kTroops + kHeroes; ++i)
    {
        const auto unit = p_data.m_units.emplace_back(MakeUnit(i));
        p_user.UnitRoster()->SetStock(unit, 10, unit->m_isHero ? -1 : later);
        // Called for its effect on the container, as the result is dropped; FixedStep clears the
        // container at the end.
        UnitEvolutionsContainer::GetEvolutions(unit);
        if (unit->m_isHero)
            continue;
        auto level = std::make_shared<CampEvolution>();
        level->m_upgrade.m_level = 1;
        level->m_productionRate = 30;
        // Ten are in stock, so half of the places are free and the camp has something to train.
        level->m_maxPopulation = 20;
        auto camp = std::make_shared<CampData>();
        camp->m_nameKey = fmt::format("camp_{}", i);
        camp->m_unit = unit;
        camp->m_evolutions = {level};
        p_data.m_campDataBase->m_unitCamps.push_back(camp);
        p_user.m_camps.push_back(std::make_shared<Camp>(camp->m_nameKey, 1, i == 0 ? later : -1));
        p_user.m_mines.push_back(std::make_shared<Mine>(CurrencyType::Freemium1, i, 1, -1, 0, ""));
        p_user.m_storages.push_back(std::make_shared<Storage>(CurrencyType::Freemium1, i, 1, -1));
    }
    for (int i = 0; i < kTrainedSquads; ++i)
    {
        const auto squad = p_user.ActiveArmy()->AddSquad(TeamPlayer::Active, i);
        // Heroes start at index kTroops, so squad i gets hero i. The remainder on the next line
        // keeps the troop index in range even with more squads than troops; the hero index has no
        // such wrap, so kTrainedSquads must not exceed kHeroes.
        squad->m_hero = p_data.m_units[static_cast<std::size_t>(kTroops + i)];
        squad->m_units.assign(10, p_data.m_units[static_cast<std::size_t>(i % kTroops)]);
    }
}

void FixedStep(benchmark::State& p_state)
{
    RegisterAllTypes();
    World world;
    GlobalDataManager& manager = SceneObject::Create("Settings").AddComponent<GlobalDataManager>();
    manager.m_globalData = std::make_shared<GlobalData>();
    // The timer does nothing until the local files are reachable, so the path has to be set before
    // the loop.
    PathManager::SetPersistentDataPath((std::filesystem::temp_directory_path() / "").string());
    UnitsBundleManager::ClearBundles(true, true, true);
    FillCamp(*manager.m_globalData, *Session::UserCurrent());
    TimerBuildingSystem& timer = SceneObject::Create("Timer").AddComponent<TimerBuildingSystem>();
    for (auto _ : p_state)
        timer.FixedUpdate();
    // The container and the path are static and outlive this world, so both are reset for whatever
    // runs next.
    UnitEvolutionsContainer::Clear();
    PathManager::SetPersistentDataPath("");
}
} // namespace

BENCHMARK(FixedStep)->Name("camp/fixed_step");
