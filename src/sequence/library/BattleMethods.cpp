/*
 * Gives sequences control over a battle by forwarding each step to DeploymentSystem or
 * BattleSystem, which do the work. Only PostLanding acts on an object itself: the turtle that owns
 * the sequence.
 */
#include "sequence/library/BattleMethods.h"

#include "battle/deployment/DeploymentSystem.h"
#include "battle/deployment/TurtleAnimation.h"
#include "battle/flow/BattleSystem.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

void BattleMethods::PreLanding(LandingType p_landingType)
{
    DeploymentSystem::PreLanding(p_landingType);
}

void BattleMethods::PostLanding(Sequence& p_sequence)
{
    const SceneObject* const place = Script::OwnerPlace(p_sequence);
    // A missing place and a place without TurtleAnimation both lead to null, so one test covers
    // both and the step fails with the same error.
    auto* const turtle = place ? place->GetComponent<TurtleAnimation>() : nullptr;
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
