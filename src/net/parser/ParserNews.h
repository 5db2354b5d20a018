#pragma once
// Reads the news of the game's makers.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserNews
{
public:
    static void news(const Value& p_response, const RequestHandler& p_listener);

    BOOST_DESCRIBE_CLASS(ParserNews, (), (news), (), ())
};
