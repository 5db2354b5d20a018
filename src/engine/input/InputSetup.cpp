/*
 * Registers Input::BeginFrame with the world as a system of Phase::Input.
 */
#include "engine/input/InputSetup.h"

#include "engine/input/Input.h"
#include "engine/object/World.h"

void InstallInput(World& p_world)
{
    p_world.AddSystem(Phase::Input, &Input::BeginFrame);
}
