#include "server/Secrets.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Plans.h"
#include "server/rules/Rules.h"

#include <algorithm>
#include <map>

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

// What the game saves can be held up on its way, and must not undo then what it has done since.
constexpr char kArmy[] = "army", kDeletion[] = "deletion"; // besides the ids of plans

bool IsLate(const Call& p_call, const std::string& p_what)
{
    constexpr std::size_t kRun = 20; // digits, see Sender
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

/// A game that signs in counts the plans of each map from 0, and so does the server: after a gap, which a plan that never had a squad
/// leaves, its next new plan would take another one's place.
void CloseGaps(const Call& p_call)
{
    std::map<std::string, int> counts; // by map
    for (Value plan : p_call.Player()["battle_plans"].Items())
        plan.Set("index", counts[plan["outpost_name_key"].AsText()]++);
}

Value PlansGet(Call& p_call)
{
    if (p_call.ComesWith("session_get") || p_call.ComesWith("login"))
        CloseGaps(p_call);
    return Value::Of({{"battle_plans", p_call.Player()["battle_plans"]}});
}

/// A place in the list of a map has one plan. Whoever asks for a new one there has missed the answer to his first request.
Value PlanNew(Call& p_call)
{
    constexpr std::size_t kMostPlans = 50; // a game makes three for each outpost
    Value plan = NewPlan(p_call);
    if (IsLate(p_call, kDeletion)) // its number may be another plan's by now
        throw Refusal(FailureCode::Outdated, "a plan was deleted since");
    const auto plans = p_call.Player()["battle_plans"].AsList();
    auto place =
        std::ranges::find_if(*plans, [&](const Value& p_plan)
                             { return p_plan["outpost_name_key"] == plan["outpost_name_key"] && p_plan["index"] == plan["index"]; });
    if (place == plans->end())
    {
        if (plans->size() >= kMostPlans)
            throw Refusal(FailureCode::NotPossible, "there are too many plans");
        // By its number: games list them as they stand here, and one that was made later may come first.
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
        return Value::NewDictionary(); // it only came along to be out of the new one's way
    if (plan == plans->end())          // a game that goes on with it has missed the answer to its deletion, and is to load everything anew
        throw Refusal(IsLate(p_call, kDeletion) ? FailureCode::Outdated : FailureCode::BadRequest, "there is no such plan");
    Value newPlan = NewPlan(p_call);
    if (IsLate(p_call, p_call.Text("id")))
        return Value::NewDictionary();
    if (IsLate(p_call, kDeletion)) // the plans were numbered anew since: with a gap, the next new one would take another's place
        newPlan.Set("index", (*plan)["index"]);
    *plan = newPlan;
    Remember(p_call, p_call.Text("id"));
    return Value::NewDictionary();
}

/// Those after it move up, as in the game, which may count plans between them that the server doesn't know. One that is gone is what
/// the player wants.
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
