/*
 * Fills the entry from the server's event: the date falls back on 0, and the result is built only
 * from a dictionary.
 */
#include "plan/EventLogLeagueResult.h"

#include "core/util/Reading.h"
#include "social/LeagueResult.h"

EventLogLeagueResult::EventLogLeagueResult(const Value& p_dictionary) : EventLog(EventType::LeagueEnd)
{
    m_date = Reading::TryInteger(p_dictionary, "updated_at").value_or(0);
    if (const Value& result = p_dictionary["data"]["season_result"]; result.IsDictionary())
        m_leagueResult = std::make_shared<LeagueResult>(result);
}
