#include "army/editor/PlanCreation.h"

#include "army/Army.h"
#include "net/RequestManager.h"
#include "plan/Zerkavon.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>
#include <vector>

using Quorvel::RequestManager;

namespace
{
std::vector<Ref<Army>> s_waiting;
}

void PlanCreation::Start(Army& p_plan)
{
    // When the session starts over, its plans are destroyed and get no replies.
    std::erase_if(s_waiting, [](const Ref<Army>& p_each) { return !p_each; });
    if (!p_plan.m_id.empty() || std::ranges::count(s_waiting, &p_plan) > 0)
        return;
    s_waiting.emplace_back(p_plan);
    const auto handler = [plan = Ref(p_plan), savedAt = Squad::ChangeCount()](const Value& p_reply, bool p_success)
    {
        std::erase(s_waiting, plan);
        if (!p_success || !plan)
            return;
        plan->ClearDirty(savedAt); // later changes go with the next save
        Finish(*plan, p_reply["battle_plan_id"].ToText());
    };
    // If the reply to a deletion was lost, a later plan may have this index on the server. So first send the indexes of the later plans.
    for (const auto zerkavon = User::GetZerkavon(p_plan.m_map->m_nameKey); const auto& other : zerkavon->m_plans)
        if (!other->m_id.empty() && other->m_index > p_plan.m_index)
            RequestManager::BatchEvent("user_zerkavons_update", other->JSON(true, 0, false));
    RequestManager::BatchEvent("user_zerkavons_new", p_plan.JSON(true, 0, false), handler);
    RequestManager::BatchSend();
}

void PlanCreation::Finish(Army& p_plan, const std::string& p_id)
{
    const auto zerkavon = User::GetZerkavon(p_plan.m_map->m_nameKey);
    p_plan.m_id.clear();
    const auto other = std::ranges::find(zerkavon->m_plans, p_id, &Army::m_id);
    if (other == zerkavon->m_plans.end())
    {
        p_plan.m_id = p_id;
        return;
    }
    // In one batch, so that the update frees the index first. If it fails, the next automatic save sends both.
    (*other)->MarkChanged();
    p_plan.MarkChanged();
    RequestManager::BatchEvent("user_zerkavons_update", (*other)->JSON(true, 0, false));
    Start(p_plan);
}
