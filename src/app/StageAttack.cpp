#include "app/StageAttack.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitStock.h"
#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"

#include <algorithm>

using Quorvel::RequestManager;

namespace
{
constexpr char kAnybody[] = "anybody";

/// Whoever has no squads leaves with all heroes that the turtles can carry.
void MusterArmy()
{
    const auto user = Session::UserCurrent();
    const auto army = user->ActiveArmy();
    if (!army->m_squads.empty())
        return;
    for (const auto& hero : user->UnitRoster()->Heroes())
        if (const int index = static_cast<int>(army->m_squads.size()); index < user->NbTurtleUnlocked())
            army->AddSquad(TeamPlayer::Active, index)->SelectHero(hero->UnitData(), true);
}

/// Asks the server for the battle, and opens it as p_open does.
void Begin(const std::shared_ptr<IBattle>& p_battle, const char* p_request, const Value& p_data, void (*p_open)())
{
    MusterArmy();
    Session::SetBattleCurrent(p_battle);
    const auto handler = [p_open](const Value&, bool p_success)
    {
        if (p_success)
            p_open();
        else
            Log::Error("The server starts no battle");
    };
    RequestManager::BatchEvent(p_request, p_data, handler);
    RequestManager::BatchEvent("user_money_get"); // the battle has its price
    RequestManager::BatchSend();
}
} // namespace

void AttackStage(const std::string& p_target)
{
    const auto& campaign = GlobalDataManager::Data().m_campaign;
    if (const auto stage = std::ranges::find(campaign, p_target, &CampaignStage::m_nameKey); stage != campaign.end())
        return Begin(*stage, "campaign_start_battle", Value::Of({{"stage_index", (*stage)->m_ordering}}), &Session::LoadOpponentPVE);

    const auto& players = StagesContainer::PVPStages();
    const auto player =
        std::ranges::find_if(players, [&](const auto& p_each) { return p_target == kAnybody || p_each->GetName() == p_target; });
    if (player == players.end())
        return Log::Error("There is no stage and no player \"{}\" to attack", p_target);
    Begin(*player, "raid_pvp_start_battle", Value::Of({{"battle_plan_id", (*player)->m_id}}), &Session::LoadOpponentPlan);
}
