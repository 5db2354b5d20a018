/*
 * Turns a player's belongings into sorted lines of text, so that the running game and the server's
 * account can be compared line by line. One factory reads the session's objects and the other the
 * account's JSON; both go through the same formatting helpers, so equal things give equal text. A
 * zero stands for a date that no longer matters: no upgrade is running, or a level is already
 * learned. A caller may first strip the parts that can rightly differ and then ask what one side
 * has and the other lacks. The stripping matches the wording of the lines, so both must be changed
 * together.
 */
#pragma once
// What a player has, one line for each thing, as the game shows it or as the server keeps it.
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "core/util/Utils.h"
#include "plan/Zerkavon.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <regex>
#include <set>
#include <string>

class Holdings
{
public:
    // Equal lines are kept as often as they occur, so a thing that one side has twice and the
    // other once still shows as a difference.
    std::multiset<std::string> m_lines;

    static Holdings InTheGame()
    {
        Holdings all;
        User& player = *Session::UserCurrent();
        // The server's side lists all members of "money", so a currency that is missing here would
        // appear as a difference.
        for (const CurrencyType currency :
             {CurrencyType::Freemium1, CurrencyType::Freemium2, CurrencyType::Freemium3, CurrencyType::Premium})
            all.AddAmount(player.Bank().Get(currency), boost::describe::enum_to_string(currency, ""));
        for (const auto& camp : player.m_camps)
            all.Add(camp->GetNameKey(), *camp);
        // Mines and storages are told apart by currency and index, as in "mines Freemium1 0".
        // Camps have a name key of their own.
        for (const auto& mine : player.m_mines)
            all.Add(Place("mines", boost::describe::enum_to_string(mine->m_type, ""), mine->Index()), *mine);
        for (const auto& storage : player.m_storages)
            all.Add(Place("storages", boost::describe::enum_to_string(storage->m_type, ""), storage->Index()), *storage);
        for (const auto& stock : player.UnitRoster()->Stocks())
            all.Add(*stock);
        for (const auto& squad : player.ActiveArmy()->m_squads)
        {
            const std::string& troop = squad->UnitType()->m_nameKey;
            all.AddSquad(squad->m_hero->m_nameKey, squad->NumberOfUnit(troop), troop);
        }
        for (const auto& map : player.m_plans)
            for (const auto& plan : map->m_plans)
                all.AddPlan(plan->JSON(true, 0, false));
        return all;
    }

    static Holdings OnTheServer(const Value& p_account, std::int64_t p_now)
    {
        Holdings all;
        for (const auto& [currency, amount] : p_account["money"].Members())
            all.AddAmount(amount.AsInt(), currency);
        // An entry with a name key is called by it, the others by list, currency and index. This
        // must give the same names as InTheGame.
        for (const char* const list : {"camps", "mines", "storages"})
            for (const Value& building : p_account[list].Items())
                all.AddBuilding(building.Has("name_key") ? building["name_key"].AsText()
                                                         : Place(list, building["resource_type"].AsText(), building["index"].AsInt()),
                                building["level"].AsInt(), building["next_level_at"].AsLong());
        for (const char* const list : {"heroes", "troops"})
            for (const Value& unit : p_account[list].Items())
            {
                all.AddAmount(unit["quantity"].AsInt(), unit["name_key"].AsText());
                for (const Value& level : unit["evolutions"].Items())
                {
                    // A level whose end has passed counts as learned and gets 0, as in the game.
                    // With p_now at 1000, an end of 999 becomes 0 while 1000 stays.
                    const std::int64_t end = level["completed_at"].AsLong();
                    all.AddLevel(unit["name_key"].AsText(), level["name_key"].AsText(), end < p_now ? 0 : end);
                }
            }
        for (const Value& squad : p_account["army"]["squads"].Items())
            all.AddSquad(squad["hero"].AsText(), squad["units"][0]["quantity"].AsInt(), squad["units"][0]["name_key"].AsText());
        for (const Value& plan : p_account["battle_plans"].Items())
            all.AddPlan(plan);
        return all;
    }

    /// Removes the sizes of the squads and the dates when building upgrades end. Game and server may differ in them for a while.
    void ForgetWhatTimeTells() { Forget(" leads [0-9]+|, the next at [1-9][0-9]*"); }
    /// Removes the sizes of the squads. The server keeps the saved ones, also when soldiers have fallen.
    void ForgetSizes() { Forget(" leads [0-9]+"); }
    /// The lines that p_other lacks.
    std::multiset<std::string> Without(const Holdings& p_other) const
    {
        std::multiset<std::string> rest;
        // Works because both sets are sorted, and it respects repetition: three equal lines here
        // and one there leave two. It looks in one direction, so a full comparison needs a second
        // call with the sides exchanged.
        std::ranges::set_difference(m_lines, p_other.m_lines, std::inserter(rest, rest.end()));
        return rest;
    }

private:
    // Elements of a set can't be changed in place, so a new one is built. "A leads 12 B" becomes
    // "A B". An upgrade date is cut only when it isn't 0, so a resting building still differs from
    // one being upgraded. Lines of plans stay whole, since a name follows "leads" there and not a
    // number.
    void Forget(const char* p_pattern)
    {
        const std::regex pattern(p_pattern);
        std::multiset<std::string> lines;
        for (const std::string& line : m_lines)
            lines.insert(std::regex_replace(line, pattern, ""));
        m_lines = std::move(lines);
    }
    static std::string Place(std::string_view p_list, std::string_view p_currency, int p_index)
    {
        return fmt::format("{} {} {}", p_list, p_currency, p_index);
    }
    // Time left is a fraction that shrinks with the frames. Rounding the sum gives a whole date
    // like the server's: 1000.4 and 19.6 left make 1020.
    static std::int64_t EndOf(double p_timeLeft) { return std::lround(Quorvel::Utils::TimestampDouble(true) + p_timeLeft); }

    void AddAmount(int p_amount, std::string_view p_name) { m_lines.insert(fmt::format("{} {}", p_amount, p_name)); }
    void AddBuilding(const std::string& p_name, int p_level, std::int64_t p_nextLevelAt)
    {
        m_lines.insert(fmt::format("{} of level {}, the next at {}", p_name, p_level, p_nextLevelAt));
    }
    void AddLevel(const std::string& p_unit, const std::string& p_level, std::int64_t p_learnedAt)
    {
        m_lines.insert(fmt::format("{} knows {} at {}", p_unit, p_level, p_learnedAt));
    }
    void AddSquad(const std::string& p_hero, int p_count, const std::string& p_troop)
    {
        m_lines.insert(fmt::format("{} leads {} {}", p_hero, p_count, p_troop));
    }
    /// Plans are written alike by game and server. The present number of troops is left out.
    void AddPlan(const Value& p_plan)
    {
        std::string line = fmt::format("plan {} of {}:", p_plan["index"].AsInt(), p_plan["outpost_name_key"].AsText());
        for (const Value& squad : p_plan["squads"].Items())
            line += fmt::format(" {} leads {} {}", squad["hero"].AsText(), squad["units"][0]["name_key"].AsText(), squad["data"].AsText());
        m_lines.insert(line);
    }

    // The level is the one already reached. An upgrade under way shows only in the date.
    void Add(const std::string& p_name, const Building& p_building)
    {
        AddBuilding(p_name, p_building.EvolutionCurrent()->m_upgrade.m_level,
                    p_building.InConstruction() ? EndOf(p_building.BuldingTimeLeft()) : 0);
    }
    void Add(const UnitStock& p_stock)
    {
        const std::string& unit = p_stock.UnitData()->m_nameKey;
        AddAmount(p_stock.Number(), unit);
        for (const auto& line : UnitEvolutionsContainer::GetEvolutions(p_stock.UnitData()))
        {
            // Learned levels get 0, and the one being learned gets its end. A line at level 2 with
            // an upgrade running therefore adds three entries.
            for (int i = 0; i < line->Level(); ++i)
                AddLevel(unit, line->Evolutions()[static_cast<std::size_t>(i)]->m_name, 0);
            if (line->Upgrading())
                AddLevel(unit, line->NextEvolution()->m_name, EndOf(line->UpgradeTimeLeft()));
        }
    }
};
