/*
 * Turns the server's replies about armies into Army and Squad objects and stores them with the
 * current user. Each reply method parses first and calls the handler last, so the handler already
 * finds the new state. Plans and the active army share one reader: ParseArmy calls ParseSquad,
 * which reads the troops before the place and order. Afterwards the two part ways: plans are
 * matched with those the game already holds, while the active army is refilled and its squads are
 * fitted to the troops available.
 */
#include "net/parser/ParserArmy.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "engine/object/Json.h"
#include "engine/platform/Log.h"
#include "plan/Zerkavon.h"
#include "plan/order/Order.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/split.hpp>
#include <cmath>
#include <ranges>

namespace
{
// No real army exceeds these limits. A larger one would only cost time and memory.
constexpr std::size_t kMostTroops = 20;     ///< in one squad; the best heroes lead nine
constexpr std::size_t kMostSquads = 6;      ///< the number of turtles
constexpr std::size_t kLongestPlace = 4000; ///< characters for a squad's place, order and tokens; some 400 are usual

std::string MapName(const Value& p_army)
{
    // An outpost's name takes precedence; the map's name counts only when there is no outpost.
    const Value& outpost = p_army["outpost_name_key"];
    return (outpost.IsNone() ? p_army["map_name_key"] : outpost).ToText();
}

/// Reads the squad's position. When it throws or returns false, the caller skips the order and tokens.
bool ReadPlace(Squad& p_squad, const Value& p_deployment)
{
    // A squad without a position is still valid, so the caller goes on to its order and tokens.
    if (p_deployment["position"].IsNone())
        return true;
    const glm::vec3 position = Quorvel::Utils::ParseVector3(p_deployment["position"].ToText());
    // A single NaN makes the whole sum NaN, so one test covers all three coordinates, and such a
    // place is never set.
    if (std::isnan(position.x + position.y + position.z))
        return false;
    p_squad.SetDeployPosition(position, true, false);
    return std::isfinite(position.x) && std::isfinite(position.y) && std::isfinite(position.z);
}

void ReadOrder(const std::shared_ptr<Squad>& p_squad, const Value& p_command)
{
    if (p_command.IsNone())
        return;
    const auto order = std::make_shared<Order>(p_squad);
    try
    {
        order->Parse(p_command.ToText());
        // Assigned only once Parse has returned, so an exception leaves the squad's present order
        // alone.
        p_squad->m_order = order;
    }
    catch (const std::exception& error)
    {
        // A half-read order would send the squad to a place that the player didn't choose.
        Log::Warning("Squad {} stays without its order: {}", p_squad->m_index, error.what());
    }
}

/// The last kind of troop that the squad's hero can lead and whose camp has room for a full squad; null when there is none.
std::shared_ptr<UnitData> TroopWithRoom(const Squad& p_squad)
{
    const auto hasRoom = [&](const std::shared_ptr<UnitData>& p_unit)
    {
        return !p_unit->m_isHero && p_unit->m_availability == UnitData::Availability::Yes &&
               Squad::MaxNumberOfUnit(p_squad.m_hero, p_unit) > 0 && Roster::HasUnit(p_unit) == RosterError::None &&
               !p_squad.IsCampTooSmall(p_unit, false);
    };
    for (const auto& unit : Session::AllUnits() | std::views::reverse)
        if (hasRoom(unit))
            return unit;
    return nullptr;
}

/// Takes the game's own version of the plan `p_told` out of `p_known`; returns `p_told` when there is none. Only the player changes the
/// plans, and the server may not have the last changes yet.
std::shared_ptr<Army> TakeKnown(std::vector<std::shared_ptr<Army>>& p_known, const std::shared_ptr<Army>& p_told)
{
    // A new plan has no id until the server has replied to its creation.
    const auto isNewThere = [&](const std::shared_ptr<Army>& p_plan)
    { return p_plan->m_id.empty() && p_plan->m_map == p_told->m_map && p_plan->m_index == p_told->m_index; };
    // The id decides first. Failing that, a plan without an id on the same map and with the same
    // index is taken for the same one: the game's new plan at index 2 then receives the id that
    // the server gave to its plan at index 2.
    auto found = std::ranges::find(p_known, p_told->m_id, &Army::m_id);
    if (found == p_known.end())
        found = std::ranges::find_if(p_known, isNewThere);
    if (found == p_known.end())
        return p_told;
    const std::shared_ptr<Army> plan = *found;
    plan->m_id = p_told->m_id;
    // Removing the match keeps it from being used twice and leaves in p_known only the plans that
    // the server didn't mention.
    p_known.erase(found);
    return plan;
}
} // namespace

// --- Replies ---

void ParserArmy::user_zerkavons_get(const Value& p_reply, const RequestHandler& p_handler)
{
    // Without the key, the plans in memory stay as they are and the handler is told of a failure.
    const bool complete = p_reply.Has("battle_plans");
    if (complete)
        ParsePlans(p_reply);
    p_handler(p_reply, complete);
}
void ParserArmy::user_zerkavons_new(const Value& p_reply, const RequestHandler& p_handler)
{
    // The new id isn't stored here. The handler gets it within the reply, and a reply without it
    // counts as a failure.
    p_handler(p_reply, p_reply.Has("battle_plan_id"));
}
void ParserArmy::user_zerkavons_update(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}
void ParserArmy::user_zerkavons_delete(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}
void ParserArmy::army_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("army");
    if (complete)
        ParseActiveArmy(p_reply);
    p_handler(p_reply, complete);
}
void ParserArmy::army_update(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}
void ParserArmy::army_refill(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}

// --- The player's armies ---

void ParserArmy::ParsePlans(const Value& p_reply)
{
    std::vector<std::shared_ptr<Army>> known;
    // The exchange leaves the user without plans, so AddPlan below rebuilds the lists from
    // nothing, and no plan ends up there twice.
    for (const auto& plans : std::exchange(Session::UserCurrent()->m_plans, {}))
        known.insert(known.end(), plans->m_plans.begin(), plans->m_plans.end());
    for (const Value& plan : p_reply["battle_plans"].Items())
        if (const auto army = ParseArmy(plan, TeamPlayer::Passive))
            User::AddPlan(TakeKnown(known, army));
    // Of the plans left over, only those without an id return. One with an id was known to the
    // server, which no longer lists it, so it is dropped.
    for (const auto& plan : known)
        if (plan->m_id.empty())
            User::AddPlan(plan); // the server doesn't have this plan yet
    for (const auto& plans : Session::UserCurrent()->m_plans)
    {
        std::ranges::stable_sort(plans->m_plans, {}, &Army::m_index); // the plans without an id keep their places, too
        User::UpdatePlanIndex(plans->m_mapName);
    }
}

void ParserArmy::ParseActiveArmy(const Value& p_reply)
{
    if (!p_reply["army"].IsDictionary())
        return;
    const auto active = Session::UserCurrent()->ActiveArmy();
    // The army object itself is kept and only its content replaced, so others who hold it see the
    // new squads. A reply without "squads" leaves it cleared.
    active->Clear();
    if (const auto army = ParseArmy(p_reply["army"], TeamPlayer::Active))
        active->TakeSquads(*army);
    CheckActiveArmy();
}

// Goes from the mildest remedy to the strongest: a squad that fits stays, one with too many troops
// loses the surplus, and one whose troops can't be used gets another kind. If no other kind has
// room, the squad stays as it is.
void ParserArmy::CheckActiveArmy()
{
    const auto army = Session::UserCurrent()->ActiveArmy();
    // Loops over a copy of the list, because Fill is given the army and might change its squads.
    for (const auto& squad : std::vector(army->m_squads))
    {
        const auto type = squad->UnitType();
        // Older games have saved squads with troops that their hero can't lead.
        const bool isLed = !type || Squad::MaxNumberOfUnit(squad->m_hero, type) > 0;
        if (isLed && !squad->IsCampTooSmall(type, true))
            continue;
        if (const int available = squad->TroopsAvailable(type); isLed && available >= 1)
        {
            // With nine troops in the squad and six available, the surplus is 3, and three are
            // removed. A surplus of zero or less removes none.
            for (auto surplus = std::ranges::count(squad->m_units, type) - available; surplus > 0; --surplus)
                squad->m_units.erase(std::ranges::find(squad->m_units, type));
            continue;
        }
        if (const auto other = TroopWithRoom(*squad))
            squad->Fill(other, army, false);
    }
}

// --- The army reader ---

std::shared_ptr<Army> ParserArmy::ParseArmy(const Value& p_army, TeamPlayer p_team)
{
    if (!p_army.Has("squads"))
        return nullptr;
    const auto army = std::make_shared<Army>(MapName(p_army));
    army->m_id = p_army["id"].ToText();
    army->m_index = Reading::TryInteger(p_army, "index").value_or(0);
    army->m_ownerName = p_army["owner"].ToText();
    for (const Value& item : p_army["squads"].Items())
    {
        // Only accepted squads count towards the limit, so skipped entries take no place from
        // later ones.
        if (army->m_squads.size() == kMostSquads)
            break;
        // The number of squads so far serves as the index for a squad that names none: the third
        // one accepted gets 2.
        const auto squad = ParseSquad(item, p_team, static_cast<int>(army->m_squads.size()), army);
        // Of two squads with the same index, the first one stays.
        if (squad && !army->GetSquad(squad->m_index))
            army->m_squads.push_back(squad);
    }
    army->SortSquads();
    for (const auto& [unit, names] : p_army["modifiers"].Members())
    {
        if (!names.IsList())
            continue;
        // The reference stays valid only until the next emplace_back on m_modifiers, so the names
        // have to be filled in before the next unit is added.
        auto& modifiers = army->m_modifiers.emplace_back(unit, ModifierTable::Names()).second;
        for (const Value& name : names.Items())
            modifiers.push_back(name.ToText());
    }
    return army;
}

std::shared_ptr<Squad> ParserArmy::ParseSquad(const Value& p_squad, TeamPlayer p_team, int p_fallbackIndex,
                                              const std::shared_ptr<Army>& p_army)
{
    const auto squad = std::make_shared<Squad>(p_army);
    squad->m_team = p_team;
    if (!ParseSquadComposition(squad, p_squad))
        return nullptr;
    // The result is ignored on purpose of keeping the squad: without a readable place it still has
    // its troops and an index.
    ParseSquadData(squad, p_squad, p_fallbackIndex);
    return squad;
}

bool ParserArmy::ParseSquadComposition(const std::shared_ptr<Squad>& p_squad, const Value& p_values)
{
    if (!p_values.Has("units"))
        return false;
    if (const auto hero = Session::FindUnit(p_values["hero"].ToText()))
    {
        p_squad->m_hero = hero;
        // The level belongs to the army, not the squad, and is noted only when the reply states
        // one.
        const auto level = Reading::TryInteger(p_values, "level");
        if (const auto army = p_squad->GetArmy(); army && level)
            army->m_heroLevels[hero] = *level;
    }
    for (const Value& item : p_values["units"].Items())
    {
        const auto unit = Session::FindUnit(item["name_key"].ToText());
        const int quantity = Reading::TryInteger(item, "quantity").value_or(0);
        // The hero may also be listed among the units. The first one found there leads the squad
        // if "hero" named none.
        if (unit && !p_squad->m_hero && unit->m_isHero)
            p_squad->m_hero = unit;
        else if (unit && quantity > 0 && p_squad->m_units.size() + static_cast<std::size_t>(quantity) <= kMostTroops)
            p_squad->m_units.insert(p_squad->m_units.end(), static_cast<std::size_t>(quantity), unit);
    }
    return true;
}

bool ParserArmy::ParseSquadData(const std::shared_ptr<Squad>& p_squad, const Value& p_values, int p_fallbackIndex)
{
    // Set before anything can fail, so that the squad has a usable index after each early return.
    p_squad->m_index = p_fallbackIndex;
    const std::string text = p_values["data"].ToText();
    // The squad's data is JSON written as text inside the reply. Its length is tested first, so
    // that an overlong text is never parsed.
    const Value data = text.size() <= kLongestPlace ? ReadJson(text).m_value : Value();
    if (!data.IsDictionary())
        return false;
    p_squad->m_index = Reading::TryInteger(data, "number").value_or(p_fallbackIndex);
    if (data.Has("unit_type"))
        p_squad->SetUnitType(Session::FindUnit(data["unit_type"].ToText()));

    const Value& deployment = data["deployment"];
    try
    {
        // Index and unit type are already set at this point and remain; only the order and the
        // tokens are given up.
        if (!ReadPlace(*p_squad, deployment))
            return false;
    }
    catch (const std::invalid_argument& error)
    {
        Log::Warning("Squad {} stays without its place: {}", p_squad->m_index, error.what());
        return false;
    }
    ReadOrder(p_squad, deployment["command"]);

    // Needed for data without "bonus", which would otherwise leave old tokens in place. Empty
    // tokens are kept by the split: "a;;b" gives three, the middle one empty.
    p_squad->m_metaData.clear();
    if (data.Has("bonus"))
        boost::algorithm::split(p_squad->m_metaData, data["bonus"].ToText(), [](char p_letter) { return p_letter == ';'; });
    return true;
}
