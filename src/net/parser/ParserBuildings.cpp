/*
 * Rebuilds the user's camps, mines and storages from replies, one list per reply. Each getter
 * checks for its key before it lets the matching Parse method clear and refill the list. Every
 * building kept goes through List, which also records a running upgrade in TimerBuildingSystem.
 * Owning a building unlocks something as well: a camp its unit, a mine or storage its own unlock
 * key.
 */
#include "net/parser/ParserBuildings.h"

#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/TimerBuildingSystem.h"
#include "core/util/Reading.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace
{
// Stands for a time that is missing or not an integer. List takes it to mean that no upgrade is
// running.
constexpr int kNever = -1;

bool HasAll(const Value& p_item, std::initializer_list<std::string_view> p_keys)
{
    return std::ranges::all_of(p_keys, [&](std::string_view p_key) { return p_item.Has(p_key); });
}

int TimeOf(const Value& p_item, std::string_view p_key)
{
    return Reading::TryInteger(p_item, p_key).value_or(kNever);
}

/// Adds the building to the list. If its upgrade is running, also notes it as the one being upgraded.
template <class T>
void List(std::vector<std::shared_ptr<T>>& p_list, const std::shared_ptr<T>& p_building, int p_nextLevelAt)
{
    p_list.push_back(p_building);
    // Camps, mines and storages share this one slot, so the last running upgrade that was read is
    // the one it holds.
    if (p_nextLevelAt != kNever)
        TimerBuildingSystem::m_buildingUpgrading = p_building;
}

/// Adds an owned building to the unlocked ones, because the server's list of them may lack it.
void Unlock(const CurrencyBuilding& p_building)
{
    const std::string key = p_building.GetUnlockString();
    // The lists are rebuilt with each reply, so without this check the same key would be added
    // again and again.
    if (!User::BuildingIsUnlocked(key, p_building.Index()))
        Session::UserCurrent()->BuildingsUnlocked().push_back(key);
}

/// What each mine and storage in a reply must have.
struct Place
{
    CurrencyType m_currency{};
    int m_index = 0;
    int m_level = 0;
};

/// None when the element lacks one of these values.
std::optional<Place> ReadPlace(const Value& p_item)
{
    Place place;
    const auto index = Reading::TryInteger(p_item, "index");
    const auto level = Reading::TryInteger(p_item, "level");
    // The text must match the name of a CurrencyType enumerator exactly, or the whole element is
    // dropped.
    if (!index || !level || !boost::describe::enum_from_string(p_item["resource_type"].AsText().c_str(), place.m_currency))
        return std::nullopt;
    place.m_index = *index;
    place.m_level = *level;
    return place;
}
} // namespace

void ParserBuildings::camps_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("camps");
    if (complete)
        ParseTroopCamps(p_reply);
    p_handler(p_reply, complete);
}
void ParserBuildings::mines_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("mines");
    if (complete)
        ParseMine(p_reply);
    p_handler(p_reply, complete);
}
void ParserBuildings::storages_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("storages");
    if (complete)
        ParseStorage(p_reply);
    p_handler(p_reply, complete);
}

void ParserBuildings::ParseTroopCamps(const Value& p_reply)
{
    const auto user = Session::UserCurrent();
    user->m_camps.clear();
    for (const Value& item : p_reply["camps"].Items())
    {
        const auto level = Reading::TryInteger(item, "level");
        // The time's key must be present, but its value may be empty. An element with a level, a
        // name and a "next_level_at" that holds no integer gives -1 in TimeOf, so the camp is kept
        // and counts as not upgrading.
        if (!level || !HasAll(item, {"name_key", "next_level_at"}))
            continue;
        const int nextLevelAt = TimeOf(item, "next_level_at");
        const auto camp = std::make_shared<Camp>(item["name_key"].AsText(), *level, nextLevelAt);
        List(user->m_camps, camp, nextLevelAt);
        // A camp may have no data, or data without a unit; it stays in the list but unlocks
        // nothing.
        if (camp->Data() && camp->Data()->m_unit)
            user->UnlockUnit(camp->Data()->m_unit);
    }
}

void ParserBuildings::ParseMine(const Value& p_reply)
{
    const auto user = Session::UserCurrent();
    user->m_mines.clear();
    for (const Value& item : p_reply["mines"].Items())
    {
        const auto place = ReadPlace(item);
        if (!place || !HasAll(item, {"next_level_at", "last_harvest_at"}))
            continue;
        const int nextLevelAt = TimeOf(item, "next_level_at");
        const auto mine = std::make_shared<Mine>(place->m_currency, place->m_index, place->m_level, nextLevelAt,
                                                 TimeOf(item, "last_harvest_at"), std::string());
        List(user->m_mines, mine, nextLevelAt);
        Unlock(*mine);
    }
}

void ParserBuildings::ParseStorage(const Value& p_reply)
{
    // A value that is no list leaves the old storages in place, because the clearing comes after
    // this check.
    if (!p_reply["storages"].IsList())
        return;
    const auto user = Session::UserCurrent();
    user->m_storages.clear();
    for (const Value& item : p_reply["storages"].Items())
    {
        const auto place = ReadPlace(item);
        if (!place)
            continue;
        // Unlike for mines, the key itself may be missing here: the storage is kept, with kNever
        // as its time.
        const int nextLevelAt = TimeOf(item, "next_level_at");
        const auto storage = std::make_shared<Storage>(place->m_currency, place->m_index, place->m_level, nextLevelAt);
        List(user->m_storages, storage, nextLevelAt);
        user->Bank().UpdateMax(place->m_currency);
        Unlock(*storage);
    }
}
