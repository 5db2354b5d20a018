#pragma once
// An entry of the defence log: a battle (Replay) or the end of a league season.
#include "engine/object/Object.h"

#include <boost/describe/enum.hpp>

class Value;

class EventLog : public Object
{
public:
    enum class EventType
    {
        LeagueEnd = 0,
        Replay = 1
    };
    BOOST_DESCRIBE_NESTED_ENUM(EventType, LeagueEnd, Replay)

    EventType m_type = EventType::LeagueEnd;
    int m_date = 0; ///< Unix seconds

    EventLog() = default;
    explicit EventLog(EventType p_type) : m_type(p_type) {}

    /// Creates the entry for the end of a league season; null for any other event of the server.
    static std::shared_ptr<EventLog> CreateEventLog(const Value& p_dictionary);
};
