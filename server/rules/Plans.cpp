#include "server/rules/Plans.h"

#include "engine/object/Json.h"
#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/Progress.h"

#include <algorithm>
#include <map>

using namespace Server;

namespace
{
/// The modifiers of all levels that the owner's unit has reached; only those of its starter levels when the owner doesn't have it.
Value Trained(const Call& p_call, const Value& p_owner, const Value& p_unit)
{
    const auto& records = p_call.m_content.m_game.m_units[p_unit.AsText()]["m_evolutions"].Items();
    Value levels = Value::NewDictionary(); // level reached, by category of the training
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

/// How many troops of this kind the owner can have. During an upgrade of the camp the next level counts, because the game may see its end
/// first.
int RoomFor(const Call& p_call, const Value& p_owner, const Value& p_unit)
{
    const Value camp = CampOf(p_call.InTheNameOf(p_owner), p_unit);
    if (camp.IsNone())
        return 0;
    const int level = camp["level"].AsInt();
    const Value& next = GameData::Level(KindOf(p_call, camp), camp["next_level_at"].IsNone() ? level : level + 1);
    return (next.IsNone() ? GameData::Level(KindOf(p_call, camp), level) : next)["m_maxPopulation"].AsInt();
}

/// The name of the hero that games give to the squad: "hero", or else the first hero among the "units". None without a known hero.
Value HeroOf(const Call& p_call, const Value& p_squad)
{
    const Value& units = p_call.m_content.m_game.m_units;
    if (units.Has(p_squad["hero"].AsText()))
        return p_squad["hero"];
    for (const Value& unit : p_squad["units"].Items())
        if (units[unit["name_key"].AsText()]["m_isHero"].AsBool())
            return unit["name_key"];
    return {};
}

/// Removes squads whose hero isn't the owner's, or already leads another squad. Only a changed game saves them.
void DropFalseHeroes(const Call& p_call, const Value& p_owner, const Value& p_plan)
{
    Value::List heroes, squads;
    for (const Value& squad : p_plan["squads"].Items())
    {
        const Value hero = HeroOf(p_call, squad);
        const bool isOwn = FindUnit(p_owner[kHeroes], hero)["quantity"].AsInt() > 0;
        if (!hero.IsNone() && (!isOwn || std::ranges::find(heroes, hero) != heroes.end()))
            continue;
        heroes.push_back(hero);
        squads.push_back(squad);
    }
    *p_plan["squads"].AsList() = squads;
}
} // namespace

PlayersPlan Server::FindPlan(const Call& p_call, const Value& p_id)
{
    for (const Value& owner : Everybody(p_call))
        if (const Value plan = FindRecord(owner["battle_plans"], "id", p_id); !plan.IsNone())
            return {plan, owner};
    return {};
}

Value Server::DrawPlanOf(const Value& p_owner, std::string_view p_map)
{
    Value::List plans;
    std::string_view map = p_map;
    for (const Value& plan : p_owner["battle_plans"].Items())
        if (plan["squads"].Size() > 0 && (map.empty() || plan["outpost_name_key"].AsText() == map))
        {
            map = plan["outpost_name_key"].AsText();
            plans.push_back(plan);
        }
    return plans.empty() ? Value() : plans[Draw(plans.size())];
}

bool Server::IsOfUsualLength(const Value& p_army)
{
    constexpr std::size_t kLongest = 10'000; // bytes; six squads with orders, tokens and all modifiers take 4,000
    return WriteJson(p_army).size() <= kLongest;
}

Value Server::Possible(const Call& p_call, const Value& p_owner, const Value& p_plan)
{
    constexpr std::size_t kMostSquads = 6; // a map has places for six squads
    Value plan = p_plan.Copy();
    if (!IsOfUsualLength(plan))
        plan.Set("squads", Value::NewList());
    const auto squads = plan["squads"].AsList();
    if (squads->size() > kMostSquads)
        squads->resize(kMostSquads);
    std::map<std::string, int> room; // places left in the camps, by kind of troop
    for (const Value& squad : *squads)
        for (Value unit : squad["units"].Items())
        {
            if (!unit.IsDictionary())
                continue; // games ignore it
            const Value& name = unit["name_key"];
            int& left = room.try_emplace(name.AsText(), RoomFor(p_call, p_owner, name)).first->second;
            const int quantity = std::clamp(unit["quantity"].AsInt(), 0, left);
            left -= quantity;
            if (unit["quantity"] != Value(quantity)) // also replaces a number written as text, which games would read
                unit.Set("quantity", quantity);
        }
    return plan;
}

Value Server::Armed(const Call& p_call, const PlayersPlan& p_plan)
{
    if (!p_call.m_accounts.Has(p_plan.m_owner["id"].AsText()))
        return p_plan.m_plan.Copy(); // the plan of a neighbour contains its modifiers already
    Value plan = Possible(p_call, p_plan.m_owner, p_plan.m_plan);
    DropFalseHeroes(p_call, p_plan.m_owner, plan);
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
    for (const auto& [id, account] : p_call.m_accounts.All())
        everybody.push_back(account);
    const auto& neighbours = p_call.m_content.m_neighbours.m_people.Items();
    everybody.insert(everybody.end(), neighbours.begin(), neighbours.end());
    return everybody;
}

Value Server::FindPerson(const Call& p_call, const Value& p_id)
{
    if (const Value* const account = p_call.m_accounts.All().Find(p_id.AsText()))
        return *account;
    return FindRecord(p_call.m_content.m_neighbours.m_people, "id", p_id);
}
