#include "army/editor/PlanCreation.h"

#include "army/Army.h"
#include "net/RequestManager.h"

#include <algorithm>
#include <vector>

using Quorvel::RequestManager;

namespace
{
std::vector<Ref<Army>> s_waiting;
}

void PlanCreation::Start(Army& p_plan)
{
    // A session that starts over forgets its plans, and nobody hears the answers.
    std::erase_if(s_waiting, [](const Ref<Army>& p_each) { return !p_each; });
    if (!p_plan.m_id.empty() || std::ranges::count(s_waiting, &p_plan) > 0)
        return;
    s_waiting.emplace_back(p_plan);
    const auto handler = [plan = Ref(p_plan), savedAt = Squad::ChangeCount()](const Value& p_reply, bool p_success)
    {
        std::erase(s_waiting, plan);
        if (!p_success || !plan)
            return;
        plan->m_id = p_reply["battle_plan_id"].ToText();
        plan->ClearDirty(savedAt); // what has changed since goes with the next save
    };
    RequestManager::BatchEvent("user_zerkavons_new", p_plan.JSON(true, 0, false), handler);
    RequestManager::BatchSend();
}
