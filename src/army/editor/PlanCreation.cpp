#include "army/editor/PlanCreation.h"

#include "army/Army.h"
#include "core/scene/CoroutineContainer.h"
#include "net/RequestManager.h"
#include "session/SessionState.h"
#include "session/User.h"

using Quorvel::RequestManager;

namespace
{
std::vector<Ref<Army>> s_waiting;

/// The screen may show another army by now, or another player: only the plan itself tells whether it still needs an id.
bool NeedsId(const Ref<Army>& p_plan, const Ref<User>& p_user)
{
    return p_plan && p_plan->m_id.empty() && p_user == Session::UserCurrent().get();
}

Routine Create(Ref<Army> p_plan, Ref<User> p_user)
{
    for (int failures = 0; NeedsId(p_plan, p_user); ++failures)
    {
        const auto isAnswered = std::make_shared<bool>(false);
        const auto handler = [=, savedAt = Squad::ChangeCount()](const Value& p_reply, bool p_success)
        {
            *isAnswered = true;
            if (!p_success || !NeedsId(p_plan, p_user))
                return;
            p_plan->m_id = p_reply["battle_plan_id"].ToText();
            p_plan->ClearDirty(savedAt); // what has changed since goes with the next save
        };
        RequestManager::BatchEvent("user_zerkavons_new", p_plan->JSON(true, 0, false), handler);
        RequestManager::BatchSend();
        co_await Until([=] { return *isAnswered || !NeedsId(p_plan, p_user); });
        if (failures > 0)
            co_await Seconds(1);
    }
    std::erase_if(s_waiting, [&](const Ref<Army>& p_each) { return !p_each || p_each == p_plan; });
}
} // namespace

void PlanCreation::Start(Army& p_plan)
{
    CoroutineContainer* const host = CoroutineContainer::Instance();
    if (!host || !p_plan.m_id.empty() || std::ranges::count(s_waiting, &p_plan) > 0)
        return;
    s_waiting.emplace_back(p_plan);
    host->StartRoutine(Create(p_plan, *Session::UserCurrent()));
}
