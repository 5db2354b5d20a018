#pragma once
// Reads the player's camps, mines and storages. Each list replaces the old one; incomplete elements are left out. Purchases, upgrades and
// harvests have no parser; their senders read the replies.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserBuildings
{
public:
    static void camps_get(const Value& p_reply, const RequestHandler& p_handler);
    static void mines_get(const Value& p_reply, const RequestHandler& p_handler);
    static void storages_get(const Value& p_reply, const RequestHandler& p_handler);

    static void ParseTroopCamps(const Value& p_reply);
    static void ParseMine(const Value& p_reply);
    static void ParseStorage(const Value& p_reply);

    BOOST_DESCRIBE_CLASS(ParserBuildings, (), (camps_get, mines_get, storages_get), (), ())
};
