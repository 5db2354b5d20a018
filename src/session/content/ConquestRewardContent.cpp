/*
 * Fills one table per kind of opponent, from the league's name to its reward, and looks rewards up
 * by the current league's name. The static lookup reads the instance that ContentRevisionSystem
 * holds, not the object that happens to parse.
 */
#include "session/content/ConquestRewardContent.h"

#include "battle/flow/BattleReward.h"
#include "session/SessionState.h"
#include "session/content/ContentRevisionSystem.h"
#include "session/content/LeagueContent.h"
#include "social/League.h"

void ConquestRewardContent::ParseData(const Value& p_data, bool p_saveJson)
{
    // Must come before the base call: data without these keys would otherwise replace the stored
    // JSON and revision.
    if (!p_data.Has("conquest:pvp") && !p_data.Has("conquest:pve"))
        return;
    ContentRevision::ParseData(p_data, p_saveJson);
    // Replaces the leagues that the data names; others keep their earlier reward.
    for (const auto& [league, reward] : p_data["conquest:pvp"].Members())
        _PVPRewardPerLeague[league] = std::make_shared<BattleReward>(reward);
    for (const auto& [league, reward] : p_data["conquest:pve"].Members())
        _PVERewardPerLeague[league] = std::make_shared<BattleReward>(reward);
}

std::shared_ptr<BattleReward> ConquestRewardContent::Reward(bool p_PVE)
{
    const auto& league = Session::LeagueCurrent();
    if (!league || !league->Data())
        return nullptr;
    const ConquestRewardContent& table = ContentRevisionSystem::m_conquestRewardData;
    const RewardPerLeague& rewards = p_PVE ? table._PVERewardPerLeague : table._PVPRewardPerLeague;
    const auto found = rewards.find(league->Data()->m_name);
    return found == rewards.end() ? nullptr : found->second;
}
