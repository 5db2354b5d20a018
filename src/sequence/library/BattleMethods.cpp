#include "sequence/library/BattleMethods.h"

#include "battle/deployment/DeploymentSystem.h"
#include "battle/deployment/TurtleAnimation.h"
#include "battle/flow/BattleSystem.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"

void BattleMethods::PreLanding(LandingType p_landingType)
{
    DeploymentSystem::PreLanding(p_landingType);
}

void BattleMethods::PostLanding(Sequence& p_sequence)
{
    const auto agent = p_sequence.Agent();
    auto* const turtle = agent && agent->m_transform ? agent->m_transform->GetComponent<TurtleAnimation>() : nullptr;
    if (!turtle)
        throw ScriptError("needs an owner that is a turtle");
    turtle->Land(LandingType::Retreating);
}

void BattleMethods::SwitchTurtleToBeach(bool p_enable)
{
    DeploymentSystem::SwitchTurtleToBeach(p_enable);
}

void BattleMethods::StartBattle()
{
    BattleSystem::ForceStartBattle();
}

void BattleMethods::Landing(float p_delay)
{
    BattleSystem::Landing(p_delay);
}

void BattleMethods::DisplayBattleUI(bool p_enable)
{
    BattleSystem::DisplayUI(p_enable);
}

void BattleMethods::DisplayBattleTimer(bool p_enable)
{
    BattleSystem::DisplayTimer(p_enable);
}
