#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Plans.h"
#include "server/rules/Rules.h"

#include <algorithm>
#include <map>

using namespace Server;

namespace
{
/// The army or plan that the client sent, checked, without the request's own "now".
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

/// Refuses more squads or troops than the player can have, because others will fight against them. Accepts any heroes: Armed
/// leaves out false ones when somebody attacks.
Value NewPlan(const Call& p_call)
{
    const Value plan = Army(p_call);
    if (!p_call.m_content.m_game.m_outposts.Has(plan["outpost_name_key"].AsText()))
        throw Refusal(FailureCode::NotPossible, "this is no outpost, and nobody could attack it");
    if (Possible(p_call, p_call.Player(), plan) != plan)
        throw Refusal(FailureCode::NotPossible, "the player has no such squads");
    return plan;
}

// A delayed save must not undo what the same run of the game has saved since.
constexpr char kArmy[] = "army", kDeletion[] = "deletion"; // keys in kSavedBy, besides the ids of plans

bool IsLate(const Call& p_call, const std::string& p_what)
{
    constexpr std::size_t kRun = 20; // digits for the run of the game
    const std::string &number = p_call.m_number, &last = p_call.Player()[kSavedBy][p_what].AsText();
    return last.size() == number.size() && number.compare(0, kRun, last, 0, kRun) == 0 && number < last;
}

void Remember(const Call& p_call, const std::string& p_what)
{
    Value account = p_call.Player();
    if (!account[kSavedBy].IsDictionary())
        account.Set(kSavedBy, Value::NewDictionary());
    Value(account[kSavedBy]).Set(p_what, p_call.m_number);
}

Value ArmyGet(Call& p_call)
{
    return Value::Of({{"army", p_call.Player()["army"]}});
}

Value ArmyUpdate(Call& p_call)
{
    const Value army = Army(p_call);
    if (IsLate(p_call, kArmy))
        return Value::NewDictionary();
    p_call.Player().Set("army", army);
    Remember(p_call, kArmy);
    return Value::NewDictionary();
}

/// Numbers the plans of each map from 0, as the game does at sign-in. With a gap, the game's next new plan would replace another one.
void CloseGaps(const Call& p_call)
{
    std::map<std::string, int> counts; // number of plans by map
    for (Value plan : p_call.Player()["battle_plans"].Items())
        plan.Set("index", counts[plan["outpost_name_key"].AsText()]++);
}

Value PlansGet(Call& p_call)
{
    if (p_call.ComesWith("session_get") || p_call.ComesWith("login"))
        CloseGaps(p_call);
    return Value::Of({{"battle_plans", p_call.Player()["battle_plans"]}});
}

/// A new plan for a taken index of a map replaces the old one, because the reply to the first request may have been lost.
Value PlanNew(Call& p_call)
{
    constexpr std::size_t kMostPlans = 50; // a game makes up to three for each outpost
    Value plan = NewPlan(p_call);
    if (IsLate(p_call, kDeletion)) // the plan's index may belong to another plan by now
        throw Refusal(FailureCode::Outdated, "a plan was deleted since");
    const auto plans = p_call.Player()["battle_plans"].AsList();
    auto place =
        std::ranges::find_if(*plans, [&](const Value& p_plan)
                             { return p_plan["outpost_name_key"] == plan["outpost_name_key"] && p_plan["index"] == plan["index"]; });
    if (place == plans->end())
    {
        if (plans->size() >= kMostPlans)
            throw Refusal(FailureCode::NotPossible, "there are too many plans");
        // Sorted by index, because CloseGaps numbers the plans in this order. A plan with a lower index may be created later.
        const auto follows = [&](const Value& p_plan)
        { return p_plan["outpost_name_key"] == plan["outpost_name_key"] && p_plan["index"].AsInt() > plan["index"].AsInt(); };
        place = plans->insert(std::ranges::find_if(*plans, follows), Value::Of({{"id", RandomText(12)}}));
    }
    const Value id = (*place)["id"];
    plan.Set("id", id);
    if (!IsLate(p_call, id.AsText()))
    {
        *place = plan;
        Remember(p_call, id.AsText());
    }
    return Value::Of({{"battle_plan_id", id}});
}

Value::List::iterator OwnPlan(const Call& p_call, Value::List& p_plans)
{
    return std::ranges::find(p_plans, Value(p_call.Text("id")), [](const Value& p_plan) { return p_plan["id"]; });
}

Value PlanUpdate(Call& p_call)
{
    const auto plans = p_call.Player()["battle_plans"].AsList();
    const auto plan = OwnPlan(p_call, *plans);
    if (plan == plans->end() && p_call.ComesWith("user_zerkavons_new"))
        return Value::NewDictionary(); // this update only makes room for the new plan in the same batch
    if (plan == plans->end())          // BadRequest: the game still has the deleted plan, and must reload
        throw Refusal(IsLate(p_call, kDeletion) ? FailureCode::Outdated : FailureCode::BadRequest, "there is no such plan");
    Value newPlan = NewPlan(p_call);
    if (IsLate(p_call, p_call.Text("id")))
        return Value::NewDictionary();
    if (IsLate(p_call, kDeletion)) // sent before a deletion: its old index would leave a gap, and the next new plan would replace another
        newPlan.Set("index", (*plan)["index"]);
    *plan = newPlan;
    Remember(p_call, p_call.Text("id"));
    return Value::NewDictionary();
}

/// The indexes of the map's later plans fall by one, as in the game. They may have gaps for plans that the server doesn't know. Deleting a
/// missing plan succeeds.
Value PlanDelete(Call& p_call)
{
    const Value account = p_call.Player();
    const auto plans = account["battle_plans"].AsList();
    const auto plan = OwnPlan(p_call, *plans);
    if (plan == plans->end())
        return Value::NewDictionary();
    const Value map = (*plan)["outpost_name_key"];
    const int index = (*plan)["index"].AsInt();
    plans->erase(plan);
    account[kSavedBy].AsDictionary()->Remove(p_call.Text("id"));
    Remember(p_call, kDeletion);
    for (Value& other : *plans)
        if (other["outpost_name_key"] == map && other["index"].AsInt() > index)
            other.Set("index", other["index"].AsInt() - 1);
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
