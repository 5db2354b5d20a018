#pragma once
// Reads the replies about the world map, the league and the world ranking. A reply that lacks a required value changes nothing, and its
// handler gets a failure. Incomplete raids and outposts are left out.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserWorldmap
{
public:
    static void world_map_get(const Value& p_response, const RequestHandler& p_listener);
    static void world_map_refresh(const Value& p_response, const RequestHandler& p_listener);
    static void league_get(const Value& p_response, const RequestHandler& p_listener);
    static void league_status(const Value& p_response, const RequestHandler& p_listener);
    static void world_ranking_status(const Value& p_response, const RequestHandler& p_listener);

    /// Replaces the campaign's state and the raids by those of "world_map". When it is incomplete, returns false and changes nothing.
    static bool ParseWorldMap(const Value& p_response);
    // Add the raids that aren't listed yet.
    static void ParsePVELocations(const Value& p_response);
    static void ParsePVPLocations(const Value& p_response);

    BOOST_DESCRIBE_CLASS(ParserWorldmap, (), (world_map_get, world_map_refresh, league_get, league_status, world_ranking_status), (), ())
};
