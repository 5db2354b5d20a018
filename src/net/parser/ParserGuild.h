#pragma once
// Reads the replies about guilds, which the server calls "team".
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserGuild
{
public:
    static void team_create(const Value& p_response, const RequestHandler& p_listener);
    /// Reads the player's own guild. Others may have accepted, promoted or dismissed the player.
    static void team_status(const Value& p_response, const RequestHandler& p_listener);
    /// On success the handler gets the "team" object instead of the reply, with the parsed Guild as its member "team".
    static void team_get(const Value& p_response, const RequestHandler& p_listener);
    static void team_edit(const Value& p_response, const RequestHandler& p_listener);
    static void team_quit(const Value& p_response, const RequestHandler& p_listener);
    static void team_requesters(const Value& p_response, const RequestHandler& p_listener);
    static void team_join(const Value& p_response, const RequestHandler& p_listener);
    // The handlers of these read the reply themselves.
    static void team_top(const Value& p_response, const RequestHandler& p_listener);
    static void team_suggest(const Value& p_response, const RequestHandler& p_listener);
    static void team_search(const Value& p_response, const RequestHandler& p_listener);

    BOOST_DESCRIBE_CLASS(ParserGuild, (),
                         (team_create, team_status, team_get, team_edit, team_quit, team_requesters, team_join, team_top, team_suggest,
                          team_search),
                         (), ())
};
