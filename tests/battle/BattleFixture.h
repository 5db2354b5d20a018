/*
 * Builds a small world in which soldiers can walk and fight without a map or an interface. The
 * constructor registers the types and installs the engine's parts before it creates the objects
 * that use them, then puts the session into a running battle. A test describes a soldier with
 * MakeData, places units with AddUnit and moves time on with Run. The destructor empties the
 * session and turns the captured log lines into failures.
 */
#pragma once
// A flat field on which a battle runs; the tests add the soldiers. One frame is one fixed step. What the game logs as a warning or
// an error fails the test.
#include "app/AllTypes.h"
#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/unit/Unit.h"
#include "core/CoreFixture.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/platform/Log.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"

#include <glm/geometric.hpp>

class BattleFixture : public CoreFixture
{
public:
    static constexpr double kFrame = 0.04;

    BattleFixture()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        InstallNavigation(m_world);
        InstallAnimation(m_world);
        PathManager::SetPersistentDataPath(m_folder.string() + "/");
        // The session is reached through static calls and outlives the world, so it is emptied
        // here and again in the destructor; otherwise one test would see the state of another.
        Session::ForgetAll();
        SceneObject& first = SceneObject::Create("First");
        first.AddComponent<GlobalDataManager>().m_globalData = m_data;
        first.AddComponent<SequenceSystem>();
        first.AddComponent<CommandSystem>();
        SceneObject& ground = SceneObject::Create("Ground");
        ground.AddComponent<NavMeshSource>().m_size = {80, 0, 80};
        Session::SetState(UserState::PlayingActive);
        SceneObject::Create("Battle").AddComponent<BattleSystem>().SetEnabled(false); // it would end a battle without squads
        BattleSystem::SetStatus(BattleStatus::InBattle);
    }
    ~BattleFixture() override
    {
        Session::ForgetAll();
        for (const auto& line : m_log.Lines())
            if (line.m_level != LogLevel::Info)
                ADD_FAILURE() << line.m_text;
    }

    /// Adds a kind of soldier with 100 life that walks two metres in a second.
    std::shared_ptr<UnitData> MakeData(const std::string& p_name)
    {
        auto data = std::make_shared<UnitData>();
        data->m_nameKey = "unit." + p_name + ".name";
        data->m_size = 0.5f;
        data->m_model = data->m_model_opp = {Assets::LoadTemplate("units/Peasant")};
        data->m_template.m_intVariables = {{"hp", 100}, {"armor", 0}};
        data->m_template.m_floatVariables = {{"move.speed", 2.0f}, {"cooldown.close", 1.0f}, {"cooldown.range", 1.0f}};
        m_data->m_units.push_back(data);
        return data;
    }
    static std::shared_ptr<Unit> AddUnit(const std::shared_ptr<UnitData>& p_data, const glm::vec3& p_place = {},
                                         TeamPlayer p_team = TeamPlayer::Active)
    {
        return Unit::Create(p_data, p_place, p_team, false, false);
    }

    void Run(double p_seconds)
    {
        // Half a frame is taken off the limit so that rounding in the sum can't add a step. Run(1)
        // stops below 0.98, so the last step begins at 0.96 and there are 25 frames.
        for (double time = 0; time < p_seconds - kFrame / 2; time += kFrame)
            m_world.Frame(kFrame);
    }
    static glm::vec3 Place(const Unit& p_unit) { return p_unit.m_transform->Position(); }

    LogCapture m_log;
    // The manager gets this object in the constructor, and MakeData adds to it later.
    const std::shared_ptr<GlobalData> m_data = std::make_shared<GlobalData>();
};
