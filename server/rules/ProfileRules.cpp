// The profiles that players see of each other. Neighbours have profiles, too.
#include "server/rules/AccountRecord.h"
#include "server/rules/Guilds.h"
#include "server/rules/Plans.h"
#include "server/rules/Rules.h"
#include "server/rules/WorldRanking.h"

using namespace Server;

namespace
{
/// The squads of the person's attack army; for a neighbour, those of the defence plan.
Value LineUp(const Value& p_person)
{
    Value heroes = Value::NewList();
    const Value& army = p_person.Has("army") ? p_person["army"] : p_person["battle_plans"][0];
    for (const Value& squad : army["squads"].Items())
    {
        // Only the squad's first unit is listed, so a squad with several units still gives one
        // entry.
        const Value& troop = squad["units"][0];
        heroes.Add(Value::Of({{"hero", squad["hero"]}, {"troop", troop["name_key"]}, {"troop_quantity", troop["quantity"]}}));
    }
    return heroes;
}

// Takes the person's id, not the record. Without a guild it returns None, and "team" in the
// profile is then None.
Value ShowTeam(const Call& p_call, const Value& p_person)
{
    const Value guild = GuildOf(p_call, p_person);
    if (guild.IsNone())
        return {};
    return Value::Of({{"id", guild["id"]},
                      {"name", guild["name"]},
                      {"rank", RankIn(guild, p_person)},
                      {"banner", guild["banner"]},
                      {"symbol", guild["symbol"]}});
}

// Copies what others may see into a new value, since the person's record is only for reading.
// "user_id" may name an account or a neighbour, so keys that one of them can lack have a fallback.
Value UserGet(Call& p_call)
{
    p_call.Player();
    CatchUpGuilds(p_call);
    const Value person = FindPerson(p_call, p_call.Text("user_id"));
    if (person.IsNone())
        throw Refusal(FailureCode::NotFound, "there is no such player");
    const Value heroes = LineUp(person);
    const int trophies = person["user"]["trophies"].AsInt();
    // The highest trophies are at least the current ones: a stored 300 with 420 now shows 420.
    // Without a stored best league, the current one stands in. "nb_heroes" counts the person's own
    // list of heroes where there is one, while "heroes" is just the line-up.
    Value profile = Value::Of({{"id", person["id"]},
                               {"nick", person["user"]["nick"]},
                               {"trophies", trophies},
                               {"max_reached_trophies", std::max(trophies, person[kMostTrophies].AsInt())},
                               {"league_name_key", person["league"]},
                               {"max_reached_league_name_key", person.Has(kBestLeague) ? person[kBestLeague] : person["league"]},
                               {"team", ShowTeam(p_call, person["id"])},
                               {"nb_heroes", static_cast<int>((person.Has("heroes") ? person["heroes"] : heroes).Size())},
                               {"heroes", heroes},
                               {"best_hero", heroes[0]["hero"]}});
    ShowPlaces(p_call, person, profile);
    // Each count gets "_victories" added to its name: "raid_pvp" and "_active" read
    // "raid_pvp_active" and set "raid_pvp_active_victories".
    for (const char* kind : {"raid_pvp", "conquest_pvp"})
        for (const char* side : {"_active", "_passive"})
        {
            const std::string count = std::string(kind) + side;
            profile.Set(count + "_victories", person[kVictories][count].AsInt());
        }
    return Value::Of({{"user", profile}});
}
} // namespace

void Server::AddProfileRules(Rules& p_rules)
{
    p_rules["user_get"] = UserGet;
}
