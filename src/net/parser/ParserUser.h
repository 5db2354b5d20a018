#pragma once
// Reads the replies about the account: sign-in, account creation, balances and profile, the version check, and the revised
// content tables.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserUser
{
public:
    // --- Sign-in ---
    static void session_get(const Value& p_reply, const RequestHandler& p_handler);
    static void login(const Value& p_reply, const RequestHandler& p_handler);
    static void user_create(const Value& p_reply, const RequestHandler& p_handler);
    static void client(const Value& p_reply, const RequestHandler& p_handler); ///< the version check
    static void third_party_authentication_check(const Value& p_reply, const RequestHandler& p_handler);
    static void third_party_authentication_connect(const Value& p_reply, const RequestHandler& p_handler);

    // --- The player ---
    static void user_money_get(const Value& p_reply, const RequestHandler& p_handler);
    /// Replaces the reply's "user" by the UserProfile.
    static void user_get(const Value& p_reply, const RequestHandler& p_handler);
    static void user_trophies(const Value& p_reply, const RequestHandler& p_handler);
    static void user_update(const Value& p_reply, const RequestHandler& p_handler);
    static void tutorial_update(const Value& p_reply, const RequestHandler& p_handler);

    // --- Content tables ---
    static void content_revision_exchange_rate(const Value& p_reply, const RequestHandler& p_handler);
    static void content_revision_league(const Value& p_reply, const RequestHandler& p_handler);
    static void content_revision_unit(const Value& p_reply, const RequestHandler& p_handler);
    static void content_revision_conquest_reward(const Value& p_reply, const RequestHandler& p_handler);
    static void content_revision_team(const Value& p_reply, const RequestHandler& p_handler);
    static void content_revision_settings(const Value& p_reply, const RequestHandler& p_handler);

    /// Signs in with a reply that holds a token. `p_withCredentials` also reads and stores the account's id and password.
    static void ParseSession(const Value& p_reply, bool p_withCredentials);
    /// Reads the server's user object into the current user.
    static void ParseUser(const Value& p_user);

    BOOST_DESCRIBE_CLASS(ParserUser, (),
                         (session_get, login, user_create, client, third_party_authentication_check, third_party_authentication_connect,
                          user_money_get, user_get, user_trophies, user_update, tutorial_update, content_revision_exchange_rate,
                          content_revision_league, content_revision_unit, content_revision_conquest_reward, content_revision_team,
                          content_revision_settings),
                         (), ())
};
