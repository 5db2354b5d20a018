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
#include "engine/input/InputSetup.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"
#include "engine/ui/UiSetup.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <epoxy/gl.h>

namespace
{
/// The game's soldiers on a flat field, or on a map of the game with all that a player sees.
class Battlefield
{
public:
    explicit Battlefield(bool p_drawn = false)
    {
        RegisterAllTypes();
        InstallContent(m_world);
        InstallNavigation(m_world);
        InstallAnimation(m_world);
        Session::ForgetAll();
        SceneObject& first = SceneObject::Create("First");
        m_world.KeepAcrossScenes(first);
        first.AddComponent<GlobalDataManager>().m_globalData = Assets::Load<GlobalData>("GlobalData");
        first.AddComponent<SequenceSystem>();
        first.AddComponent<CommandSystem>();
        Session::SetState(UserState::PlayingActive);
        if (p_drawn)
            OpenMap();
        else
        {
            SceneObject::Create("Ground").AddComponent<NavMeshSource>().m_size = {80, 0, 80};
            SceneObject::Create("Battle").AddComponent<BattleSystem>().SetEnabled(false);
        }
        BattleSystem::SetStatus(BattleStatus::InBattle);
    }
    ~Battlefield() { Session::ForgetAll(); }

    /// Adds a squad of a dwarf and ten troops, who have enough life for a fight of any length.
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
    /// Adds twelve squads, half of which attack the others, and runs ten seconds.
    void Clash(float p_front)
    {
        const char* const troops[] = {"units/Peasant", "units/Archer", "units/Guard"};
        for (int i = 0; i < 6; ++i)
        {
            const float x = static_cast<float>(i) * 6 - 15;
            AddSquad(TeamPlayer::Passive, {x, 0, p_front + 6}, troops[i % 3]);
            AddSquad(TeamPlayer::Active, {x, 0, p_front - 6}, troops[i % 3])->MoveTo({x, 0, p_front + 6}, MoveType::Player);
        }
        Run(10);
    }
    void Frame() { m_world.Frame(1 / 60.0); }
    void Run(int p_seconds)
    {
        for (int i = 0; i < p_seconds * 25; ++i)
            m_world.Frame(0.04);
    }

private:
    void OpenMap()
    {
        InstallInput(m_world);
        InstallUi(m_world);
        InstallRender(m_world);
        m_world.SetSceneSource(&Assets::LoadScene);
        m_world.LoadScene("MapMeadow");
        m_world.LoadScene("BattleScene", LoadMode::Additive);
        Run(1);
        if (BattleSystem::Instance())
            BattleSystem::Instance()->SetEnabled(false);
    }

    World m_world;
    const std::shared_ptr<Army> m_army = std::make_shared<Army>("");
};

/// A second of the fight between six squads on each side, 132 units.
void Second(benchmark::State& p_state)
{
    Battlefield field;
    field.Clash(0);
    for (auto _ : p_state)
        field.Run(1);
}

/// A frame of a battle of 132 units on a map of the game, drawn offscreen with the interface.
void DrawnFrame(benchmark::State& p_state)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    Battlefield field(true);
    field.Clash(-8); // inside the camera's picture
    for (auto _ : p_state)
    {
        field.Frame();
        Graphics::Present();
        glFinish();
    }
}
} // namespace

BENCHMARK(Second)->Name("battle/second")->Unit(benchmark::kMillisecond);
BENCHMARK(DrawnFrame)->Name("battle/frame")->Unit(benchmark::kMillisecond)->UseRealTime();
