/*
 * Hands its owner to the world in Awake and does nothing afterwards.
 */
#include "core/scene/DontDestroy.h"

#include "engine/object/World.h"

void DontDestroy::Awake()
{
    World::Current().KeepAcrossScenes(Owner());
}
