#pragma once
// Reads the replies that start battles: the defender, the battle's id and the upload address of its recording. Battle results have no
// parser; their senders read the replies.
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class ParserBattle
{
public:
    static void campaign_start_battle(const Value& p_reply, const RequestHandler& p_handler);
    static void raid_pve_start_battle(const Value& p_reply, const RequestHandler& p_handler);
    static void conquest_pve_start_battle(const Value& p_reply, const RequestHandler& p_handler);
    static void raid_pvp_start_battle(const Value& p_reply, const RequestHandler& p_handler);
    static void challenge_start_battle(const Value& p_reply, const RequestHandler& p_handler);
    static void conquest_pvp_start_battle(const Value& p_reply, const RequestHandler& p_handler);

    /// Stores the battle's id and the upload address of its recording. The address stays as it was when the reply has none.
    static void ParseStartBattle(const Value& p_reply);

    BOOST_DESCRIBE_CLASS(ParserBattle, (),
                         (campaign_start_battle, raid_pve_start_battle, conquest_pve_start_battle, raid_pvp_start_battle,
                          challenge_start_battle, conquest_pvp_start_battle),
                         (), ())
};
