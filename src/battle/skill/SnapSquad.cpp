/*
 * Stores the new index before it publishes UpdateSnapSquad, so listeners already read the new
 * squad.
 */
#include "battle/skill/SnapSquad.h"

#include "core/event/NotificationSystem.h"

void SnapSquad::SnapTo(int p_squadId)
{
    if (p_squadId == _squadId)
        return;
    _squadId = p_squadId;
    NotificationSystem::Publish(UpdateSnapSquad{Share(*this)});
}
