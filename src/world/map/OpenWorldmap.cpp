#include "world/map/OpenWorldmap.h"

#include "core/event/NotificationSystem.h"
#include "events/WorldmapEvents.h"

namespace
{
bool s_displayed = false;
}

void OpenWorldmap::Start() {}

void OpenWorldmap::OpenWorldMap()
{
    DisplayWorldMap(true);
}

void OpenWorldmap::DisplayWorldMap(bool p_display)
{
    s_displayed = p_display;
    NotificationSystem::Publish(WorldmapDisplayEvent{p_display});
}

bool OpenWorldmap::WorldmapDisplayed()
{
    return s_displayed;
}
