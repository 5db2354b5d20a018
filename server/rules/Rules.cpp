/*
 * Builds the table of rules on the first call and hands out that same constant table afterwards.
 * C++ runs the initialiser of a static local once, even if several threads arrive together.
 */
#include "server/rules/Rules.h"

const Server::Rules& Server::AllRules()
{
    static const Rules all = []
    {
        Rules rules;
        AddSessionRules(rules);
        AddLinkRules(rules);
        AddContentRules(rules);
        AddCampRules(rules);
        AddTrainingRules(rules);
        AddArmyRules(rules);
        AddBattleRules(rules);
        AddReplayRules(rules);
        AddOutpostRules(rules);
        AddMissionRules(rules);
        AddLeagueRules(rules);
        AddWorldRankingRules(rules);
        AddWorldRules(rules);
        AddGuildRules(rules);
        AddProfileRules(rules);
        AddStoreRules(rules);
        return rules;
    }();
    return all;
}
