/*
 * Replaces the session's daily mission by the one in the reply and announces the change.
 */
#include "net/parser/ParserMission.h"

#include "core/event/NotificationSystem.h"
#include "net/Transit.h"
#include "session/SessionState.h"
#include "world/DailyMission.h"
#include "world/mission/MissionEvents.h"

void ParserMission::mission_status(const Value& p_response, const RequestHandler& p_listener)
{
    const auto mission = ZerkavonsDailyMission::DailyMission::ParseDailyMission(p_response["mission"]);
    if (mission && !Quorvel::Transit::IsOutdated("mission_status")) // the player may have just emptied its chest
    {
        Session::SetMissionCurrent(mission);
        NotificationSystem::Publish(ZerkavonsDailyMission::DailyMissionUpdateEvent());
    }
    // An outdated reply with a readable mission still counts as a success, although the session
    // keeps its own mission.
    p_listener(p_response, mission != nullptr);
}
