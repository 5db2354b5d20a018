/*
 * Builds the invented players from a content file. Each entry is copied and gains the fields of an
 * account, and MakePlan turns the shared plan that it names into a plan of its own. All this
 * happens in the constructor, so an entry whose plan is missing throws there.
 */
#include "server/Neighbours.h"

#include "engine/object/Json.h"
#include "server/GameData.h"

#include <stdexcept>

namespace
{
/// The neighbour's copy of a shared plan, in the form that a player's game sends.
Value MakePlan(const Value& p_neighbour, const Value& p_plans, const Server::GameData& p_game)
{
    // Copied, because several neighbours may name the same plan, and the steps below change it.
    Value plan = p_plans[p_neighbour["plan"].AsText()].Copy();
    if (plan.IsNone())
        throw std::runtime_error(p_neighbour["nick"].AsText() + " has no defence plan");
    Value modifiers = Value::NewDictionary();
    for (Value squad : plan["squads"].Items())
    {
        squad.Set("data", WriteJson(squad["data"]));
        // Only the first unit of each squad counts, besides its hero. The dictionary has one entry
        // for a name that several squads share.
        for (const Value& unit : {squad["hero"], squad["units"][0]["name_key"]})
            modifiers.Set(unit.AsText(), p_game.ModifiersAtLevel(unit, p_neighbour["level"].AsInt()));
    }
    plan.Set("id", "plan:" + p_neighbour["nick"].AsText());
    plan.Set("index", 0);
    plan.Set("modifiers", modifiers);
    return plan;
}
} // namespace

Server::Neighbours::Neighbours(const std::filesystem::path& p_file, const GameData& p_game) : m_people(Value::NewList())
{
    const Value content = ReadContentFile(p_file);
    m_guilds = content["guilds"];
    for (const Value& each : content["neighbours"].Items())
    {
        Value person = each.Copy();
        person.Set("id", "neighbour:" + each["nick"].AsText());
        person.Set("user", Value::Of({{"nick", each["nick"]}, {"trophies", each["trophies"]}}));
        person.Set("battle_plans", Value::List{MakePlan(each, content["plans"], p_game)});
        m_people.Add(person);
    }
}
