/*
 * Turns the replies about troops, heroes and a hero purchase into changes of the current user's
 * roster and balance. Each reply handler looks for its key, applies the data unless Transit calls
 * it outdated, and then passes the reply on with a success flag that depends on the key alone.
 * Both unit lists end in ParseUnitStockInternal, which clears one half of the roster, refills it
 * and publishes a single event.
 */
#include "net/parser/ParserUnits.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "net/Transit.h"
#include "session/SessionState.h"
#include "session/User.h"

void ParserUnits::troops_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("troops");
    if (complete && !Quorvel::Transit::IsOutdated("troops_get"))
        ParseUnitStock(p_reply);
    p_handler(p_reply, complete);
}
void ParserUnits::heroes_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("heroes");
    if (complete && !Quorvel::Transit::IsOutdated("heroes_get")) // the player may have just bought a hero
        ParseHeroes(p_reply);
    p_handler(p_reply, complete);
}
void ParserUnits::heroes_buy(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("money");
    // Asks under the name of the balance request, as ParserUser::user_money_get does, because both
    // replies write the same balance.
    if (complete && !Quorvel::Transit::IsOutdated("user_money_get"))
        Session::UserCurrent()->Bank().Set(p_reply["money"]);
    p_handler(p_reply, complete);
}

void ParserUnits::ParseUnitStock(const Value& p_reply)
{
    ParseUnitStockInternal(p_reply["troops"], true);
}
void ParserUnits::ParseHeroes(const Value& p_reply)
{
    ParseUnitStockInternal(p_reply["heroes"], false);
}

void ParserUnits::ParseUnitStockInternal(const Value& p_units, bool p_parseTroops)
{
    const auto user = Session::UserCurrent();
    Roster& roster = *user->UnitRoster();
    if (p_parseTroops)
        roster.ClearTroops();
    else
        roster.ClearHeroes();
    for (const Value& item : p_units.Items())
    {
        const Value& nameKey = item["unit_name_key"].IsNone() ? item["name_key"] : item["unit_name_key"];
        const auto unit = Session::FindUnit(nameKey.AsText());
        // Equality means a hero in the troop list or a troop in the hero list. Such entries are
        // skipped, and so are names that no unit has.
        if (!unit || unit->m_isHero == p_parseTroops)
            continue;
        // A missing quantity counts as 1, a missing "new_unit_at" as -1.
        if (user->IsTutorialDone())
            roster.SetStock(unit, Reading::TryInteger(item, "quantity").value_or(1), Reading::TryInteger(item, "new_unit_at").value_or(-1));
        UnitEvolutionsContainer::ParseUnitEvolutions(unit, item["evolutions"]);
    }
    NotificationSystem::Publish(RosterUpdateEvent{p_parseTroops});
}
