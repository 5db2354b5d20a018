#pragma once
// Reads the replies about the daily mission.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserMission
{
public:
    static void mission_status(const Value& p_response, const RequestHandler& p_listener);

    BOOST_DESCRIBE_CLASS(ParserMission, (), (mission_status), (), ())
};
