#include "server/Secrets.h"
#include "server/rules/Plans.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
/// The army as the client wrote it, member by member, without what belongs to the request alone.
Value Army(const Call& p_call)
{
    if (!p_call.m_body["squads"].IsList())
        throw Refusal(FailureCode::BadRequest, "an army has \"squads\"");
    Value army = p_call.m_body.Copy();
    army.AsDictionary()->Remove("now");
    if (!IsOfUsualLength(army))
        throw Refusal(FailureCode::NotPossible, "the army is too long");
    return army;
}

/// Others will fight against it.
Value NewPlan(const Call& p_call)
{
    const Value plan = Army(p_call);
    if (Possible(p_call, p_call.Player(), plan) != plan)
        throw Refusal(FailureCode::NotPossible, "the player has no such squads");
    return plan;
}

Value ArmyGet(Call& p_call)
{
    return Value::Of({{"army", p_call.Player()["army"]}});
}

Value ArmyUpdate(Call& p_call)
{
    p_call.Player().Set("army", Army(p_call));
    return Value::NewDictionary();
}

Value PlansGet(Call& p_call)
{
    return Value::Of({{"battle_plans", p_call.Player()["battle_plans"]}});
}

Value PlanNew(Call& p_call)
{
    constexpr std::size_t kMostPlans = 50; // a game makes three for each outpost
    const auto plans = p_call.Player()["battle_plans"].AsList();
    if (plans->size() >= kMostPlans)
        throw Refusal(FailureCode::NotPossible, "there are too many plans");
    Value plan = NewPlan(p_call);
    plan.Set("id", RandomText(12));
    plans->push_back(plan);
    return Value::Of({{"battle_plan_id", plan["id"]}});
}

Value::List::iterator Plan(const Call& p_call, Value::List& p_plans)
{
    const Value id = p_call.Text("id");
    const auto plan = std::find_if(p_plans.begin(), p_plans.end(), [&](const Value& p_plan) { return p_plan["id"] == id; });
    if (plan == p_plans.end())
        throw Refusal(FailureCode::NotFound, "there is no such plan");
    return plan;
}

Value PlanUpdate(Call& p_call)
{
    const auto plans = p_call.Player()["battle_plans"].AsList();
    *Plan(p_call, *plans) = NewPlan(p_call);
    return Value::NewDictionary();
}

/// The others of the map are numbered anew, as clients do.
Value PlanDelete(Call& p_call)
{
    const auto plans = p_call.Player()["battle_plans"].AsList();
    const auto plan = Plan(p_call, *plans);
    const Value map = (*plan)["outpost_name_key"];
    plans->erase(plan);
    int index = 0;
    for (Value& other : *plans)
        if (other["outpost_name_key"] == map)
            other.Set("index", index++);
    return Value::NewDictionary();
}
} // namespace

void Server::AddArmyRules(Rules& p_rules)
{
    p_rules["army_get"] = ArmyGet;
    p_rules["army_update"] = ArmyUpdate;
    p_rules["user_zerkavons_get"] = PlansGet;
    p_rules["user_zerkavons_new"] = PlanNew;
    p_rules["user_zerkavons_update"] = PlanUpdate;
    p_rules["user_zerkavons_delete"] = PlanDelete;
}
