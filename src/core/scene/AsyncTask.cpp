/*
 * Registers its object with the world as soon as it wakes.
 */
#include "core/scene/AsyncTask.h"

#include "engine/object/World.h"

void AsyncTask::Awake()
{
    World::Current().KeepAcrossScenes(Owner());
}
