/*
 * Sets up a session with one raid target, and lets a test open, run and inspect the battle for it.
 * The constructor prepares what outlives a scene: the command and sequence systems, the time limit
 * and the reward. Open then builds the scene, Run moves it forward, and Requests returns what was
 * reported. Groups and the current recording are static, so the destructor clears them for the
 * next test.
 */
#pragma once
// A battle with capture points, soldiers without models, a target with a reward, and a server whose answers the test sets. One frame is one
// fixed step.
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "sequence/SequenceFixture.h"
#include "session/SessionFixture.h"

#include <gmock/gmock.h>

// A target whose type, tax and reward are plain fields, so that a test can change them before it
// opens the battle.
class TestBattle : public IBattle
{
public:
    BattleType m_type = BattleType::RaidPVP;
    Price m_tax;
    std::shared_ptr<BattleReward> m_reward;

    int LocationIndex() const override { return -1; }
    const Price& GetBattleTax() const override { return m_tax; }
    BattleType GetBattleType() const override { return m_type; }
    const std::shared_ptr<BattleReward>& GetReward() const override { return m_reward; }
    std::string GetName() const override { return "Bertram"; }
    std::string GetOpponentName() const override { return "Bertram"; }
    std::string GetMapName() const override { return ""; }
};

class FlowFixture : public SessionFixture
{
public:
    // In seconds, so one second of play is 25 frames.
    static constexpr double kFrame = 0.04;

    FlowFixture()
    {
        SceneObject& first = SceneObject::Create("First");
        // Open loads another scene, and the two systems on this object have to survive that.
        m_world.KeepAcrossScenes(first);
        first.AddComponent<SequenceSystem>();
        first.AddComponent<CommandSystem>();
        m_forest->m_time = 60;
        // One price for each tier, from worst to best. Of three points, one pays 10, two pay 30
        // and all three pay 60.
        m_target->m_reward = std::make_shared<BattleReward>(std::vector<Price>{
            {}, {}, Price(CurrencyType::Freemium1, 10), Price(CurrencyType::Freemium1, 30), {}, Price(CurrencyType::Freemium1, 60)});
        // During the lessons an attack waits for the player and would not start by itself.
        Player().SetTutoState(TutorialState::Done);
        Session::SetBattleCurrent(m_target);
        Session::SetGameId("game-7");
    }
    ~FlowFixture() override
    {
        SquadGroup::m_allGroups.clear();
        Session::m_recordCurrent = nullptr;
    }

    /// Opens the scene of the battle, with p_points capture points, and squads on both sides.
    void Open(UserState p_state = UserState::PlayingActive, int p_points = 3)
    {
        Session::SetState(p_state);
        Session::LoadMapAndUI(m_forest, "BattleScene");
        // A frame of no length follows the scene change before anything is created, so that the
        // new objects belong to the new scene and no time is lost.
        m_world.Frame(0);
        for (int i = 0; i < p_points; ++i)
        {
            SceneObject& place = SceneObject::Create("Point");
            place.SetPosition({10.0f * static_cast<float>(i), 0, 0});
            place.AddComponent<Objective>().m_id = i;
        }
        // The order matters: tests take the first unit and the front group as the attacker's, and
        // the last group as the defender's. Both squads stand 50 away from the row of points, so
        // none is captured by accident.
        AddSquad(TeamPlayer::Active, {0, 0, -50});
        AddSquad(TeamPlayer::Passive, {0, 0, 50});
        SceneObject& battle = SceneObject::Create("Battle");
        // The object stays inactive until its sequences and its timer are in place, because the
        // battle system would otherwise begin without them.
        battle.SetActive(false);
        m_battle = &battle.AddComponent<BattleSystem>();
        m_battle->m_sequenceLanding = SequenceFixture::Make(R"({"OnStart": [["DisplayBattleUI", true]]})", "landing");
        m_battle->m_sequenceBattleStart = SequenceFixture::Make(R"({"OnStart": [["Landing", 0.5]]})", "start");
        battle.AddComponent<TimerSystem>();
        battle.SetActive(true);
        m_world.Frame(kFrame);
    }
    /// Adds a squad of one soldier, who can capture points.
    static std::shared_ptr<Unit> AddSquad(TeamPlayer p_team, const glm::vec3& p_place)
    {
        auto unit = std::make_shared<Unit>();
        // The counter always holds the next free id, which the tests of recordings rely on.
        unit->m_id = Unit::m_unitCounter++;
        unit->m_team = p_team;
        unit->m_unitData = AddUnit("unit.peasant.name", 1, false);
        unit->m_variableBundle = std::make_shared<VariableBundle>();
        unit->m_variableBundle->SetDefaultValue("move.speed", 2.0f);
        unit->m_transform = SceneObject::Create("Unit");
        unit->m_transform->SetPosition(p_place);
        Unit::m_allUnits.push_back(unit);
        auto group = std::make_shared<SquadGroup>();
        group->m_team = p_team;
        group->m_units = {unit};
        unit->m_group = group;
        SquadGroup::m_allGroups.push_back(group);
        return unit;
    }
    void Run(double p_seconds)
    {
        // Half a frame is subtracted so that rounding errors in the sum can't add a frame:
        // Run(kFrame) is exactly one, and Run(1) is 25.
        for (double time = 0; time < p_seconds - kFrame / 2; time += kFrame)
            m_world.Frame(kFrame);
    }
    /// The requests that the server has received, with their bodies.
    Value Requests() const
    {
        Value requests = Value::NewList();
        // One call can carry several requests. They are put into a single list in the order of
        // arrival, so indices and sizes count requests and not calls.
        for (const auto& call : m_server.Calls())
            for (const Value& request : ReadJson(call.body).m_value["requests"].Items())
                requests.Add(request);
        return requests;
    }

    const std::shared_ptr<TestBattle> m_target = std::make_shared<TestBattle>();
    Ref<BattleSystem> m_battle;
};
