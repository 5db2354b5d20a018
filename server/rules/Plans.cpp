#include "server/rules/Plans.h"

#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/Progress.h"

using namespace Server;

namespace
{
/// The modifiers of all levels that the unit has reached in its lines of training, as its owner's game adds them up. Who has no
/// such unit any more leads beginners.
Value Trained(const Call& p_call, const Value& p_owner, const Value& p_unit)
{
    const auto& records = p_call.m_content.m_game.m_units[p_unit.AsText()]["m_evolutions"].Items();
    Value levels = Value::NewDictionary(); // by line
    for (const char* list : {kHeroes, kTroops})
        for (const Value& training : FindUnit(p_owner[list], p_unit)["evolutions"].Items())
            for (const Value& record : records)
                if (record["m_name"] == training["name_key"])
                {
                    const int level = record["m_upgrade"]["m_level"].AsInt();
                    levels.Set(record["m_category"].AsText(), training["completed_at"].AsLong() < p_call.m_now ? level : level - 1);
                }
    Value names = Value::NewList();
    for (const Value& record : records)
        if (const Value& level = levels[record["m_category"].AsText()];
            level.IsNone() ? record["m_isStarter"].AsBool() : record["m_upgrade"]["m_level"].AsInt() <= level.AsInt())
            for (const Value& name : record["m_mutagens"].Items())
                names.Add(name);
    return names;
}
} // namespace

PlayersPlan Server::FindPlan(const Call& p_call, const Value& p_id)
{
    for (const Value& owner : Everybody(p_call))
        if (const Value plan = FindRecord(owner["battle_plans"], "id", p_id); !plan.IsNone())
            return {plan, owner};
    return {};
}

Value Server::PlanOf(const Value& p_owner, std::string_view p_map)
{
    for (const Value& plan : p_owner["battle_plans"].Items())
        if (plan["squads"].Size() > 0 && (p_map.empty() || plan["outpost_name_key"].AsText() == p_map))
            return plan;
    return {};
}

Value Server::Armed(const Call& p_call, const PlayersPlan& p_plan)
{
    Value plan = p_plan.m_plan.Copy();
    if (p_call.m_accounts.Find(p_plan.m_owner["id"].AsText()).IsNone())
        return plan; // a neighbour's says it already
    Value modifiers = Value::NewDictionary();
    for (const Value& squad : plan["squads"].Items())
        for (const Value& unit : {squad["hero"], squad["units"][0]["name_key"]})
            if (unit.IsText())
                modifiers.Set(unit.AsText(), Trained(p_call, p_plan.m_owner, unit));
    plan.Set("modifiers", modifiers);
    return plan;
}

Value::List Server::Everybody(const Call& p_call)
{
    Value::List everybody;
    for (const auto& [id, account] : p_call.m_accounts.Table(kAccounts).Members())
        everybody.push_back(account);
    const auto& neighbours = p_call.m_content.m_neighbours.m_people.Items();
    everybody.insert(everybody.end(), neighbours.begin(), neighbours.end());
    return everybody;
}

Value Server::FindPerson(const Call& p_call, const Value& p_id)
{
    if (const Value account = p_call.m_accounts.Find(p_id.AsText()); !account.IsNone())
        return account;
    return FindRecord(p_call.m_content.m_neighbours.m_people, "id", p_id);
}
