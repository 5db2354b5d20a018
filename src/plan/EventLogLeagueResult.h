#pragma once
// The entry of the defence log for the end of a league season.
#include "plan/EventLog.h"

class LeagueResult;

class EventLogLeagueResult : public EventLog
{
public:
    std::shared_ptr<LeagueResult> m_leagueResult; ///< null when the server didn't send it

    explicit EventLogLeagueResult(const Value& p_dictionary);
};
