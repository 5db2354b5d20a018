#include "app/AllTypes.h"
#include "army/Army.h"
#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/object/World.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"

#include <benchmark/benchmark.h>

namespace
{
/// The game's soldiers on a flat field. One frame is one fixed step.
class Field
{
public:
    Field()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        InstallNavigation(m_world);
        InstallAnimation(m_world);
        Session::ForgetAll();
        SceneObject& first = SceneObject::Create("First");
        first.AddComponent<GlobalDataManager>().m_globalData = Assets::Load<GlobalData>("GlobalData");
        first.AddComponent<SequenceSystem>();
        first.AddComponent<CommandSystem>();
        SceneObject::Create("Ground").AddComponent<NavMeshSource>().m_size = {80, 0, 80};
        Session::SetState(UserState::PlayingActive);
        SceneObject::Create("Battle").AddComponent<BattleSystem>().SetEnabled(false);
        BattleSystem::SetStatus(BattleStatus::InBattle);
    }
    ~Field() { Session::ForgetAll(); }

    /// A dwarf with ten troops who have life for any number of seconds.
    std::shared_ptr<SquadGroup> AddSquad(TeamPlayer p_team, const glm::vec3& p_place, const char* p_troop)
    {
        const auto squad = m_army->AddSquad(p_team, static_cast<int>(m_army->m_squads.size()));
        for (int i = 0; i <= 10; ++i)
        {
            const auto unit = Unit::Create(Assets::Load<UnitData>(i == 0 ? "units/Dwarf" : p_troop), p_place, p_team, false, false);
            unit->m_variableBundle->SetDefaultValue("hp", 1'000'000'000);
            unit->m_life->Init();
            SquadGroup::AssignUnit(unit, p_team, squad);
        }
        squad->SetDeployPosition(p_place, true, false);
        return squad->m_group.Lock();
    }
    void Run(int p_seconds)
    {
        for (int i = 0; i < p_seconds * 25; ++i)
            m_world.Frame(0.04);
    }

private:
    World m_world;
    const std::shared_ptr<Army> m_army = std::make_shared<Army>("");
};

/// A second in the thick of the fight of six full squads on each side, 132 units.
void Second(benchmark::State& p_state)
{
    Field field;
    const char* const troops[] = {"units/Peasant", "units/Archer", "units/Guard"};
    for (int i = 0; i < 6; ++i)
    {
        const float x = static_cast<float>(i) * 6 - 15;
        field.AddSquad(TeamPlayer::Passive, {x, 0, 6}, troops[i % 3]);
        field.AddSquad(TeamPlayer::Active, {x, 0, -6}, troops[i % 3])->MoveTo({x, 0, 6}, MoveType::Player);
    }
    field.Run(10);
    for (auto _ : p_state)
        field.Run(1);
}
} // namespace

BENCHMARK(Second)->Name("battle/second")->Unit(benchmark::kMillisecond);
