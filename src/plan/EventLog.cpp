/*
 * Picks the entry's class by "event_type": "league_end" gives an EventLogLeagueResult, any other
 * text null.
 */
#include "plan/EventLog.h"

#include "engine/object/Value.h"
#include "plan/EventLogLeagueResult.h"

std::shared_ptr<EventLog> EventLog::CreateEventLog(const Value& p_dictionary)
{
    return p_dictionary["event_type"].AsText() == "league_end" ? std::make_shared<EventLogLeagueResult>(p_dictionary) : nullptr;
}
