#pragma once
// Reads the replies about the defence log.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserReplays
{
public:
    /// Requests the replays when the server has newer ones.
    static void replays_status(const Value& p_response, const RequestHandler& p_listener);
    static void replays_get(const Value& p_response, const RequestHandler& p_listener);
    static void replays_outpost_get(const Value& p_response, const RequestHandler& p_listener);
    static void event_log_get(const Value& p_response, const RequestHandler& p_listener);

    BOOST_DESCRIBE_CLASS(ParserReplays, (), (replays_status, replays_get, replays_outpost_get, event_log_get), (), ())
};
