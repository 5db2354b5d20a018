#pragma once
// A rule answers one kind of request: it takes the call, changes what is stored, and returns the "success" object or throws a Refusal. Each
// subsystem adds its own rules here. The content file answers.json answers some requests that need no rule.
#include "server/Call.h"

#include <string_view>
#include <unordered_map>

namespace Server
{
using Rule = Value (*)(Call& p_call);
using Rules = std::unordered_map<std::string_view, Rule>;

void AddSessionRules(Rules& p_rules);      ///< sign-in, account creation, nickname, trophies, the tutorial
void AddLinkRules(Rules& p_rules);         ///< links to the game service and to other devices
void AddContentRules(Rules& p_rules);      ///< the tables that clients keep
void AddCampRules(Rules& p_rules);         ///< buildings, money and the lists of units
void AddTrainingRules(Rules& p_rules);     ///< heroes, trainings, refills of the army, bought features
void AddArmyRules(Rules& p_rules);         ///< the attack army and the defence plans
void AddBattleRules(Rules& p_rules);       ///< battles and their effects
void AddReplayRules(Rules& p_rules);       ///< the log of recorded battles
void AddOutpostRules(Rules& p_rules);      ///< the outposts' mines
void AddMissionRules(Rules& p_rules);      ///< the daily mission
void AddLeagueRules(Rules& p_rules);       ///< leagues and the results of their seasons
void AddWorldRankingRules(Rules& p_rules); ///< the ranking of everybody by trophies
void AddWorldRules(Rules& p_rules);        ///< the world map, the news
void AddGuildRules(Rules& p_rules);        ///< guilds and their members
void AddProfileRules(Rules& p_rules);      ///< what players see of each other
void AddStoreRules(Rules& p_rules);        ///< purchases with real money

const Rules& AllRules();

/// Turns every refusal into a BadRequest, so that the client loads everything again: for changes that it has already made.
template <Rule TRule>
Value OrReload(Call& p_call)
{
    try
    {
        return TRule(p_call);
    }
    catch (const Refusal& refusal)
    {
        throw Refusal(FailureCode::BadRequest, refusal.what());
    }
}
} // namespace Server
