#include "app/StageAttack.h"

#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/CampaignStage.h"

#include <algorithm>

using Quorvel::RequestManager;

void AttackStage(const std::string& p_stage)
{
    const auto& campaign = GlobalDataManager::Data().m_campaign;
    const auto stage = std::ranges::find(campaign, p_stage, &CampaignStage::m_nameKey);
    if (stage == campaign.end())
        return Log::Error("The campaign has no stage \"{}\"", p_stage);
    Session::SetBattleCurrent(*stage);
    const auto handler = [](const Value&, bool p_success)
    {
        if (p_success)
            Session::LoadOpponentPVE();
        else
            Log::Error("The server starts no battle");
    };
    RequestManager::BatchEvent("campaign_start_battle", Value::Of({{"stage_index", (*stage)->m_ordering}}), handler);
    RequestManager::BatchSend();
}
