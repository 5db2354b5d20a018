// For tuning the economy: plays a new account for two hours against the server's own rules, and prints what the player does, and how long
// there is nothing to do. Run it by hand:
//   test_server --gtest_also_run_disabled_tests --gtest_filter=*FirstHours*
#include "server/GameData.h"
#include "server/ServerFixture.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <string_view>

namespace
{
// The two hours make 7200 / 10 = 720 decisions. Each of them asks the server for its lists anew,
// except while a battle is going on.
constexpr int kStep = 10;             ///< seconds between two decisions
constexpr int kLength = 2 * 3600;     ///< seconds
// A battle covers 150 / 10 = 15 steps, in which the player decides nothing.
constexpr int kBattle = 150;          ///< seconds for a battle, from the map until the player is back in the camp
constexpr int kHarvestPause = 3 * 60; ///< seconds until the client offers the next harvest of an emptied mine
// With 50 places in the camps, 40 troops are enough and 39 are not. A battle costs about half of
// the troops, so the army has to fill up again after each one.
constexpr double kReadyArmy = 0.8;    ///< share of the camps' places that must be filled again before the next fight
/// Without powers an army one level behind its opponent wins these battles and loses the others: measured by the table of
/// tests/app/Campaign_test.cpp.
constexpr std::string_view kForgiving[] = {"stage.shrine", "stage.barracks", "stage.ravenrock", "stage.stables", "stage.oldwood"};

/// A player who buys the cheapest thing there is, fights whenever the army is ready and strong enough, and never leaves the game.
class FirstHoursTest : public ServerFixture
{
protected:
    // What the player did in one step of kStep seconds. The test uses the value as an index into
    // an array of four and prints that array as columns, so the order here must match the head of
    // its table.
    enum class Minute
    {
        Fights,
        Acts,      ///< bought or harvested something
        Waits,     ///< something is being built or trained, or the army fills up
        StandsIdle ///< nothing runs, and nothing can be fought, bought or harvested
    };

    FirstHoursTest() { m_player.Create("Anna"); }

    // Brings the server's clock to the simulated time first, so that the lists show what has been
    // finished or mined by then. The other methods decide by m_money and m_has, which are only as
    // fresh as the last call.
    void Look()
    {
        m_server->Clock().Set(m_start + m_time);
        m_money = Get("user/money-get", "money");
        for (const char* list : {"camps", "mines", "storages", "heroes", "troops"})
            m_has.Set(list, Get(std::string(list) + "/get", list));
    }

    // Makes the decision for the step at m_time. The first thing that succeeds ends the step: a
    // fight goes before harvesting, and a harvest that brought gold leaves the buying to the next
    // step, ten seconds later.
    Minute Live()
    {
        // Attack() has already set the clock to the end of the battle, so Look() must not run
        // before that and turn it back. A battle begun at 100 ends at 250: the steps from 110 to
        // 240 stop here, and the one at 250 decides again.
        if (m_time < m_battleEnds)
            return Minute::Fights;
        Look();
        if (Fight())
            return Minute::Fights;
        if (Harvest() || Buy())
            return Minute::Acts;
        // An army that is not ready counts as waiting even if nothing is built or trained, because
        // time alone will fill it.
        return IsSomethingRunning() || !IsArmyReady() ? Minute::Waits : Minute::StandsIdle;
    }

    int m_time = 0; ///< seconds since the account was made
    bool IsSomethingRunning() const { return IsBuilding() || IsTraining(); }
    int Stage() { return Get("world-map/get", "world_map")["current_campaign_stage_index"].AsInt(); }
    int Gold() const { return m_money["Freemium1"].AsInt(); }
    // Joins the levels in the order of the server's list: three mines of levels 3, 2 and 1 give
    // "3+2+1", and an empty list gives an empty text.
    std::string Levels(const char* p_list) const
    {
        std::string levels;
        for (const Value& building : m_has[p_list].Items())
            levels += fmt::format("{}{}", levels.empty() ? "" : "+", building["level"].AsInt());
        return levels;
    }

private:
    // A purchase that is possible in principle: its price by currency, and the request that would
    // make it. Buy() collects these, drops what is too dear and sends the rest in turn until one
    // is granted.
    struct Wish
    {
        Value m_price;
        const char* m_method;
        std::string m_path;
        Value m_body;
    };

    Value Get(const std::string& p_path, const char* p_member) { return m_player.Send("GET", p_path)["success"][p_member]; }
    // Sends a copy, so that the caller keeps its body whatever becomes of the one that is sent:
    // Buy() prints it afterwards.
    bool Ask(const char* p_method, const std::string& p_path, const Value& p_body)
    {
        return m_player.Send(p_method, p_path, p_body.Copy()).Has("success");
    }
    // The gold is what m_money held at the last query, so the line for a purchase shows the amount
    // before the price was paid. Minutes are not split into hours: 3725 seconds print as 62:05.
    void Tell(const std::string& p_text) const { fmt::print("{:3}:{:02}  {:6} gold  {}\n", m_time / 60, m_time % 60, Gold(), p_text); }

    // --- Fighting ---
    const Value& CampOf(const Value& p_troop) const
    {
        // Static because the method returns a reference, which would dangle if it referred to a
        // local value.
        static const Value none;
        for (const Value& camp : m_has["camps"].Items())
            if (m_game.m_camps[camp["name_key"].AsText()]["m_unit"] == p_troop["name_key"])
                return camp;
        return none;
    }
    // The places depend on the camp's level, so they are looked up in the game's data for that
    // level and grow with each upgrade that raises them.
    int Places(const Value& p_camp) const
    {
        return Server::GameData::Level(m_game.m_camps[p_camp["name_key"].AsText()], p_camp["level"].AsInt())["m_maxPopulation"].AsInt();
    }
    // Adds up troops and places over all camps together, so a full camp can make up for an emptier
    // one. Troops without an owned camp are left out on both sides. If there is nothing to count,
    // 0 >= 0 holds and the army is ready.
    bool IsArmyReady() const
    {
        int troops = 0, places = 0;
        for (const Value& troop : m_has["troops"].Items())
            if (const Value& camp = CampOf(troop); !camp.IsNone())
            {
                troops += troop["quantity"].AsInt();
                places += Places(camp);
            }
        return troops >= kReadyArmy * places;
    }
    bool IsStrongEnough(const std::string& p_stage) const
    {
        int level = 0;
        // The army's level is the number of evolutions of its most evolved troop, not an average.
        for (const Value& troop : m_has["troops"].Items())
            level = std::max(level, static_cast<int>(troop["evolutions"].Size()));
        const bool isScripted = m_game.m_opponents.Has(p_stage); // others are neighbours, chosen by trophies
        const int behind = static_cast<int>(std::ranges::count(kForgiving, p_stage));
        // A level 2 army attacks a stage of level 3 if it is in kForgiving, since 2 + 1 >= 3, and
        // otherwise leaves it alone. For neighbours the first condition already decides, so no
        // stage file is looked for under a battle plan's id.
        return !isScripted || level + behind >= Server::ReadContentFile("assets/data/stages/" + p_stage + ".json")["m_unitsLevel"].AsInt();
    }
    /// Fights the campaign's next battle, else robbers, else neighbours. False when no fight is possible.
    bool Fight()
    {
        if (!IsArmyReady())
            return false;
        const Value map = Get("world-map/get", "world_map");
        const auto stage = static_cast<std::size_t>(map["current_campaign_stage_index"].AsInt());
        // Once the index has reached the end of the campaign, only raids are left. They are also
        // the way on when the next stage is still too strong or the server refuses the battle.
        if (stage < m_game.m_campaign.Size() &&
            Attack("campaign", m_game.m_campaign[stage]["m_nameKey"].AsText(), Value::Of({{"stage_index", static_cast<int>(stage)}})))
            return true;
        const auto raids = [&](const char* p_list, const char* p_key, const std::string& p_kind)
        {
            // Stops at the first place where a battle really begins, so a step starts one battle
            // at most.
            return std::ranges::any_of(map[p_list].Items(),
                                       [&](const Value& p_place) {
                                           return Attack(p_kind, p_place[p_key].AsText(), Value::Of({{p_key, p_place[p_key]}}));
                                       });
        };
        return raids("pve_locations", "stage_name_key", "raid-pve") || raids("pvp_locations", "battle_plan_id", "raid-pvp");
    }
    // Plays a whole battle at once: starts it, moves the clock to its end and reports a victory
    // with half of the army lost. Returns false, with nothing changed here, if the opponent is too
    // strong or the server does not start the battle.
    bool Attack(const std::string& p_kind, const std::string& p_opponent, const Value& p_target)
    {
        if (!IsStrongEnough(p_opponent))
            return false;
        const Value battle = m_player.Send("POST", p_kind + "/start-battle", p_target)["success"];
        if (battle.IsNone())
            return false;
        Tell("wins " + p_opponent);
        m_battleEnds = m_time + kBattle;
        // Must come before the result is sent, so that the server sees 150 seconds pass between
        // start and end.
        m_server->Clock().Set(m_start + m_battleEnds);
        // A neighbour's battle comes with a plan that names the map; for a scripted opponent the
        // map is in the game's data. It is needed for the number of points to report as captured.
        const Value& map = battle.Has("battle_plan") ? battle["battle_plan"]["outpost_name_key"] : m_game.m_opponents[p_opponent]["m_map"];
        Value dead = Value::NewList();
        // Whole numbers round the losses down: of 7 troops 3 die, and a single one survives.
        for (const Value& troop : m_has["troops"].Items())
            dead.Add(Value::Of({{"unit_name_key", troop["name_key"]}, {"quantity", troop["quantity"].AsInt() / 2}}));
        EXPECT_TRUE(Ask(
            "POST", p_kind + "/battle-result",
            Value::Of(
                {{"game_id", battle["game_id"]}, {"control_points_secured", m_game.m_capturePoints[map.AsText()]}, {"casualties", dead}})));
        return true;
    }

    // --- Harvesting and buying ---
    bool Harvest()
    {
        if (m_time < m_nextHarvest)
            return false;
        // The pause begins with the attempt, whether or not it brings anything, so mines are asked
        // at most once in 180 seconds.
        m_nextHarvest = m_time + kHarvestPause;
        for (const Value& mine : m_has["mines"].Items())
            Ask("POST", "mines/harvest", Value::Of({{"index", mine["index"]}, {"resource_type", mine["resource_type"]}}));
        // Has to be read before m_money is replaced. Only gold counts as success: if the mines
        // gave nothing but another currency, the same step goes on to Buy() and can already spend
        // it.
        const int before = Gold();
        m_money = Get("user/money-get", "money");
        return Gold() > before;
    }
    bool IsBuilding() const
    {
        for (const char* list : {"camps", "mines", "storages"})
            for (const Value& building : m_has[list].Items())
                if (!building["next_level_at"].IsNone())
                    return true;
        return false;
    }
    bool IsTraining() const
    {
        // An evolution stays in the unit's list with its time of completion, so being listed is
        // not enough: the time is compared with the simulated now.
        for (const char* list : {"heroes", "troops"})
            for (const Value& unit : m_has[list].Items())
                for (const Value& evolution : unit["evolutions"].Items())
                    if (evolution["completed_at"].AsLong() >= m_start + m_time)
                        return true;
        return false;
    }
    bool CanPay(const Value& p_price) const
    {
        return std::ranges::all_of(p_price.Members(),
                                   [&](const auto& p_money) { return m_money[p_money.first].AsInt() >= p_money.second.AsInt(); });
    }
    // Adds a wish unless there is no next level, which is how a building at its highest level
    // drops out.
    static void Wishes(std::vector<Wish>& p_wishes, const Value& p_next, const char* p_method, const std::string& p_path,
                       const Value& p_body)
    {
        if (!p_next.IsNone())
            p_wishes.push_back({p_next["m_upgrade"]["m_price"], p_method, p_path, p_body});
    }
    void AddBuildings(std::vector<Wish>& p_wishes) const
    {
        for (const auto& [name, kind] : m_game.m_camps.Members())
        {
            const Value camp = Owned("camps", "name_key", name);
            // A camp that is not owned has level 0, so the wish is to buy level 1; one of level 3
            // is to be upgraded to 4.
            const int next = camp["level"].AsInt() + 1;
            Wishes(p_wishes, Server::GameData::Level(kind, next), "POST", camp.IsNone() ? "camps/buy" : "camps/upgrade",
                   Value::Of({{"name_key", name}, {"level", next}}));
        }
        // Mines and storages have no name of their own: currency and index, 0 or 1, tell them
        // apart. Level 0 means that nothing stands there yet.
        for (const auto& [list, kinds] : {std::pair("mines", m_game.m_mines), std::pair("storages", m_game.m_storages)})
            for (const auto& [currency, kind] : kinds.Members())
                for (int index = 0; index < 2; ++index)
                {
                    int level = 0;
                    for (const Value& building : m_has[list].Items())
                        if (building["resource_type"].AsText() == currency && building["index"].AsInt() == index)
                            level = building["level"].AsInt();
                    Wishes(p_wishes, Server::GameData::Level(kind, level + 1), "POST",
                           fmt::format("{}/{}", list, level == 0 ? "buy" : "upgrade"),
                           Value::Of({{"resource_type", currency}, {"index", index}, {"level", level + 1}}));
                }
    }
    Value Owned(const char* p_list, const char* p_key, const std::string& p_name) const
    {
        for (const Value& each : m_has[p_list].Items())
            if (each[p_key].AsText() == p_name)
                return each;
        return {};
    }
    // Wishes for every evolution that a unit lacks, without regard to any order among them.
    // Whether one may be trained now is left to the server, whose refusal makes Buy() try the
    // next.
    void AddTrainings(std::vector<Wish>& p_wishes) const
    {
        for (const auto& [list, key] : {std::pair("heroes", "hero_name_key"), std::pair("troops", "troop_name_key")})
            for (const Value& unit : m_has[list].Items())
                for (const Value& record : m_game.m_units[unit["name_key"].AsText()]["m_evolutions"].Items())
                    if (std::ranges::none_of(unit["evolutions"].Items(),
                                             [&](const Value& p_done) { return p_done["name_key"] == record["m_name"]; }))
                        Wishes(p_wishes, record, "POST", fmt::format("{}/upgrade", list),
                               Value::Of({{key, unit["name_key"]}, {"evolution_name_key", record["m_name"]}}));
    }
    /// Buys the building, upgrade or training that costs the least gold. False when none can be bought.
    bool Buy()
    {
        std::vector<Wish> wishes;
        // One building and one training may run side by side, but no second of either kind is
        // begun before the first is done.
        if (!IsBuilding())
            AddBuildings(wishes);
        if (!IsTraining())
            AddTrainings(wishes);
        std::erase_if(wishes, [&](const Wish& p_wish) { return !CanPay(p_wish.m_price); });
        // Stable, so that wishes of equal price keep the order in which they were collected, camps
        // first and trainings last, and the run can be repeated.
        std::ranges::stable_sort(wishes, {}, [](const Wish& p_wish) { return p_wish.m_price["Freemium1"].AsInt(); });
        // The search itself does the buying: each test of a wish sends its request, and the first
        // one granted ends it.
        const auto bought =
            std::ranges::find_if(wishes, [&](const Wish& p_wish) { return Ask(p_wish.m_method, p_wish.m_path, p_wish.m_body); });
        if (bought != wishes.end())
            Tell(bought->m_path + " " + WriteJson(bought->m_body));
        return bought != wishes.end();
    }

    Player m_player = NewPlayer();
    const Server::GameData m_game{"assets/data"};
    // Read once, before the simulation moves the clock; every simulated time is this plus m_time.
    const std::int64_t m_start = m_server->Clock().Now();
    Value m_money;
    Value m_has = Value::NewDictionary(); ///< buildings and units, by the name of their list
    int m_battleEnds = 0;
    int m_nextHarvest = 0;
};
} // namespace

// Sets no limits for the figures; they are there to be read. The simulation runs in four parts of
// half an hour, each a row of the table, and m_time runs on from one part to the next.
TEST_F(FirstHoursTest, DISABLED_HowLongThePlayerHasNothingToDo)
{
    constexpr int kPart = 30 * 60;
    std::array<int, 4> all{};
    std::string table = "| until | fights | buys, harvests | waits | nothing to do | nothing is built or trained | mines | gold | stage |\n"
                        "|---|---|---|---|---|---|---|---|---|\n";
    for (int part = 1; part * kPart <= kLength; ++part)
    {
        std::array<int, 4> seconds{};
        int still = 0;
        for (; m_time < part * kPart; m_time += kStep)
        {
            const Minute minute = Live();
            seconds.at(static_cast<std::size_t>(minute)) += kStep;
            // Counted beside the four kinds of step, not as a fifth: a fight while nothing is
            // built adds to both, so this column is not part of the sum.
            still += IsSomethingRunning() ? 0 : kStep;
        }
        // The last step may have bought or fought after it had looked, so the row needs fresh
        // lists.
        Look();
        table += fmt::format("| {} min | {:.1f} | {:.1f} | {:.1f} | {:.1f} | {:.1f} | {} | {} | {} |\n", m_time / 60, seconds[0] / 60.0,
                             seconds[1] / 60.0, seconds[2] / 60.0, seconds[3] / 60.0, still / 60.0, Levels("mines"), Gold(), Stage());
        std::ranges::transform(all, seconds, all.begin(), std::plus());
    }
    fmt::print("\n{}\nNothing to do: {:.1f} of {} minutes\n", table, all[3] / 60.0, kLength / 60);
}
