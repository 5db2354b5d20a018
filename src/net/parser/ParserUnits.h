#pragma once
// Reads the player's units (numbers into the roster, levels into the evolution lines), and the money left after the purchase of a hero.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserUnits
{
public:
    static void troops_get(const Value& p_reply, const RequestHandler& p_handler);
    static void heroes_get(const Value& p_reply, const RequestHandler& p_handler);
    static void heroes_buy(const Value& p_reply, const RequestHandler& p_handler);

    static void ParseUnitStock(const Value& p_reply); ///< reads "troops"
    static void ParseHeroes(const Value& p_reply);    ///< reads "heroes"
    /// Replaces the roster's troops or heroes. Until the tutorial is done it only removes them and reads their levels, because the tutorial
    /// gives its own.
    static void ParseUnitStockInternal(const Value& p_units, bool p_parseTroops);

    BOOST_DESCRIBE_CLASS(ParserUnits, (), (troops_get, heroes_get, heroes_buy), (), ())
};
