#pragma once
#include "server/GameData.h"
#include "server/Player.h"

/// Wins battles of the campaign on the server, without fighting them.
namespace CampaignWins
{
inline bool Win(Player& p_player, const Server::GameData& p_game, int p_stage)
{
    const Value battle = p_player.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", p_stage}}))["success"];
    const Value& points = p_game.m_capturePoints[p_game.m_campaign[static_cast<std::size_t>(p_stage)]["m_map"].AsText()];
    return p_player.Send("POST", "campaign/battle-result", Value::Of({{"game_id", battle["game_id"]}, {"control_points_secured", points}}))
        .Has("success");
}
} // namespace CampaignWins
