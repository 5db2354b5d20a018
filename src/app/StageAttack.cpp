/*
 * Looks for the target among the campaign's stages first and then among the players' plans, so a
 * stage wins over a player of the same name. Both ways fill an empty army before anything is
 * launched. A campaign battle becomes the current one before the request goes out, and its
 * opponent is loaded only when the server reports success. An attack on a player is handed to
 * BattleLaunch.
 */
#include "app/StageAttack.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/attack/BattleLaunch.h"

#include <algorithm>

using Quorvel::RequestManager;

namespace
{
constexpr char kAnybody[] = "anybody";

/// Fills an empty army with as many heroes as the turtles can carry.
void MusterArmy()
{
    const auto user = Session::UserCurrent();
    const auto army = user->ActiveArmy();
    if (!army->m_squads.empty())
        return;
    // The number of squads is both the next free index and the limit: with 3 unlocked turtles and
    // 5 heroes, squads 0, 1 and 2 are made and the last 2 heroes stay behind.
    for (const auto& hero : user->UnitRoster()->Heroes())
        if (const int index = static_cast<int>(army->m_squads.size()); index < user->NbTurtleUnlocked())
            army->AddSquad(TeamPlayer::Active, index)->SelectHero(hero->UnitData(), true);
}

/// Attacks a player's plan as the world map does.
void AttackPlayer(const std::string& p_name)
{
    const auto& players = StagesContainer::PVPStages();
    // With kAnybody the test holds for the first plan. An empty list still gives end and so the
    // error below.
    const auto player =
        std::ranges::find_if(players, [&](const auto& p_each) { return p_name == kAnybody || p_each->GetName() == p_name; });
    if (player == players.end())
        return Log::Error("There is no stage and no player \"{}\" to attack", p_name);
    MusterArmy();
    std::make_shared<BattleLaunch>(*player, (*player)->m_id)->Start(false);
}
} // namespace

void AttackStage(const std::string& p_target)
{
    const auto& campaign = GlobalDataManager::Data().m_campaign;
    const auto stage = std::ranges::find(campaign, p_target, &CampaignStage::m_nameKey);
    if (stage == campaign.end())
        return AttackPlayer(p_target);
    MusterArmy();
    Session::SetBattleCurrent(*stage);
    const auto handler = [](const Value&, bool p_success)
    {
        if (p_success)
            Session::LoadOpponentPVE();
        else
            Log::Error("The server starts no battle");
    };
    RequestManager::BatchEvent("campaign_start_battle", Value::Of({{"stage_index", (*stage)->m_ordering}}), handler);
    RequestManager::BatchEvent("user_money_get"); // the server has taken the battle's price
    RequestManager::BatchSend();
}
