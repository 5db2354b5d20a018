// The rules that keep the game playable, checked on its real content: everything can be reached and paid, each name means
// something, and the tutorial finds what it needs. assets/data/README.md tells the ideas behind the numbers.
#include "app/AllTypes.h"
#include "app/Game.h"
#include "army/Army.h"
#include "army/UnitData.h"
#include "core/language/LanguageSettings.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/platform/Log.h"
#include "server/GameData.h"
#include "server/rules/Progress.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "session/User.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <gtest/gtest.h>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <utility>

namespace
{
// Loads the game's tables and the server's content and checks them against each other, without
// playing. The fixture reads both for each test; most tests then walk a table and compare
// neighbouring levels or look up names in another table. PatientPlayer goes further and simulates
// a whole career: it builds, trains and wins until nothing changes, then lists what is left.
// Levels count from 1 while the tables are indexed from 0, so a level already reached is also the
// index of the next record.
class BalanceTest : public testing::Test
{
protected:
    BalanceTest()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        Assets::Clear(); // the lessons of another test may have made a training cheap
        m_data = Assets::Load<GlobalData>("GlobalData");
        // Gives the manager the same table object that the tests read, so game code that asks the
        // manager sees the same records.
        SceneObject::Create("Settings").AddComponent<GlobalDataManager>().m_globalData = m_data;
    }
    // Returns only the "data" part of a revision: the name "unit" reads the entry
    // "content_revision_unit".
    Value Revision(std::string_view p_name) const { return m_revisions["content_revision_" + std::string(p_name)]["data"]; }

    World m_world;
    std::shared_ptr<GlobalData> m_data;
    const Value m_account = Server::ReadContentFile("server/content/account.json");
    const Value m_revisions = Server::ReadContentFile("server/content/revisions.json");
};

/// Expects at least three levels, numbered from 1, whose times never get shorter.
template <class Levels>
void ExpectSteps(const Levels& p_levels, const std::string& p_name)
{
    int level = 0, duration = 0;
    for (const auto& step : p_levels)
    {
        // The counter supplies the expected number: levels 1, 2, 4 fail at the third step, where 3
        // is due. Equal times pass below, shorter ones don't.
        EXPECT_EQ(step->m_upgrade.m_level, ++level) << p_name;
        EXPECT_GE(step->m_upgrade.m_duration, duration) << p_name << " " << level;
        duration = step->m_upgrade.m_duration;
    }
    EXPECT_GE(level, 3) << p_name;
}

// Groups a unit's evolutions by category and keeps the table's order inside each group. Train and
// ExpectSteps depend on that order, as they take the position in a group for its level.
std::map<std::string, std::vector<std::shared_ptr<UnitEvolutionData>>> Lines(const UnitData& p_unit)
{
    std::map<std::string, std::vector<std::shared_ptr<UnitEvolutionData>>> lines;
    for (const auto& record : p_unit.m_evolutions)
        lines[record->m_category].push_back(record);
    return lines;
}

/// A player who buys everything possible and wins each battle, to find out what can't be reached.
class PatientPlayer
{
public:
    // Begins with what a new account has. Units and buildings share one set of unlocked names,
    // since the keys of buildings start with "storage." or "mine.".
    PatientPlayer(const GlobalData& p_data, const Value& p_account, const Value& p_heroPrices)
        : _data(p_data), _heroPrices(p_heroPrices), _lock(p_account["user"]["master_lock_level"].AsInt()),
          _stage(p_account["world_map"]["current_campaign_stage_index"].AsInt())
    {
        for (const Value& unit : p_account["user"]["unlocked"]["units"].Items())
            _unlocked.insert(unit.AsText());
        for (const Value& key : p_account["user"]["unlocked"]["buildings"].Items())
            _unlocked.insert(key.AsText());
        for (const Value& hero : p_account["heroes"].Items())
            _heroes.insert(hero["name_key"].AsText());
    }

    // Ends because each step that returns true has raised a level, gained a hero or won a stage,
    // and the tables limit all of these.
    void Play()
    {
        while (Step())
        {
        }
    }
    std::string m_stuck; ///< what the player could not reach; set by ListWhatIsLeft
    int m_stages = 0;

    // Makes one more pass in which Reach notes each open item and refuses it, so nothing is
    // bought. Call it after Play, or everything not yet bought counts as out of reach. Listing
    // stays switched on, so a later Play would achieve nothing.
    void ListWhatIsLeft()
    {
        m_stuck.clear();
        _isListing = true;
        Step();
        m_stages = _stage;
    }

private:
    // One round over everything that can be bought, then at most one stage. Returns whether
    // anything was gained. The results are joined with |= because a short-circuiting || would skip
    // the remaining purchases after the first success.
    bool Step()
    {
        bool isNew = false;
        // A storage waits until its own key and that of the mine with the same currency are both
        // unlocked.
        for (const auto& storage : _data.m_storagesData)
            isNew |= Build(*storage, Key("storage.", storage->m_currency),
                           IsUnlocked("storage.", storage->m_currency) && IsUnlocked("mine.", storage->m_currency));
        for (const auto& mine : _data.m_minesData)
            isNew |= Build(*mine, Key("mine.", mine->m_currency), IsUnlocked("mine.", mine->m_currency));
        // A camp's level is kept under the name of its troop, so a level above 0 also tells that
        // the troop is available.
        for (const auto& camp : _data.m_campDataBase->m_unitCamps)
            isNew |= Build(*camp, camp->m_unit->m_nameKey, _unlocked.contains(camp->m_unit->m_nameKey));
        for (const auto& unit : _data.m_units)
        {
            // A hero is either bought or trained in a round, never both: one bought now gets the
            // first training in the next round. A troop is trained only once its camp stands.
            if (unit->m_isHero && !_heroes.contains(unit->m_nameKey))
                isNew |= BuyHero(*unit);
            else if (unit->m_isHero || _levels[unit->m_nameKey] > 0)
                isNew |= Train(*unit);
        }
        // Win comes first in the expression, so a stage is tried in every round, even when
        // purchases have already succeeded.
        return Win() || isNew;
    }
    // The number is the enum's value plus one. Build compares the result with "storage.freemium1",
    // so Freemium1 has to have the value 0.
    static std::string Key(const char* p_kind, CurrencyType p_currency)
    {
        return p_kind + std::string("freemium") + std::to_string(static_cast<int>(p_currency) + 1);
    }
    bool IsUnlocked(const char* p_kind, CurrencyType p_currency) const { return _unlocked.contains(Key(p_kind, p_currency)); }

    /// Whether the storages can hold the price and the player has an income of its currencies. Ignores premium currency.
    bool CanPay(const Price& p_price)
    {
        for (const Money& money : p_price.m_values)
        {
            if (money.m_currency == CurrencyType::Premium || money.m_value == 0)
                continue;
            // Stays 0 while the storage isn't built, as no record has level 0, and then each
            // positive price in that currency is too high. At level 2 only the capacity of the
            // record with level 2 counts.
            int capacity = 0;
            for (const auto& storage : _data.m_storagesData)
                for (const auto& level : storage->m_evolutions)
                    if (storage->m_currency == money.m_currency && level->m_upgrade.m_level == _levels[Key("storage.", money.m_currency)])
                        capacity = level->m_storageCapacity;
            // Gold counts as income even without a mine; the other currencies need a mine of at
            // least level 1.
            const bool hasIncome = money.m_currency == CurrencyType::Freemium1 || _levels[Key("mine.", money.m_currency)] > 0;
            if (money.m_value > capacity || !hasIncome)
                return false;
        }
        return true;
    }
    // The single gate for all purchases. During play it passes on p_isPossible; while listing it
    // writes down the name and returns false, whatever the condition says, so the callers leave
    // their state alone.
    bool Reach(const std::string& p_name, bool p_isPossible)
    {
        if (_isListing)
            m_stuck += p_name + ", ";
        return !_isListing && p_isPossible;
    }
    // Raises one building by at most one level per call. A building at its last level is neither
    // raised nor listed.
    template <class Data>
    bool Build(const Data& p_data, const std::string& p_key, bool p_isUnlocked)
    {
        // The reference stays valid although CanPay may add entries to the same map, because
        // std::map doesn't move its elements.
        int& level = _levels[p_key];
        // The first treasury counts as built from the start. At level 0 it would hold nothing, no
        // price in gold could be paid, and the player would be stuck at once.
        if (p_key == "storage.freemium1" && level == 0)
            level = 1;
        if (level == static_cast<int>(p_data.m_evolutions.size()))
            return false;
        // With two levels built, index 2 holds the record of the third.
        const auto& next = *p_data.m_evolutions[static_cast<std::size_t>(level)];
        const bool isPossible = p_isUnlocked && next.m_minMasterLockLevel <= _lock && CanPay(next.m_upgrade.m_price);
        if (!Reach(p_key + " " + std::to_string(level + 1), isPossible))
            return false;
        ++level;
        return true;
    }
    bool BuyHero(const UnitData& p_hero)
    {
        // Stays None when the server has no price for the hero, who then can't be bought.
        Value price;
        for (const Value& each : _heroPrices.Items())
            if (each["name_key"].AsText() == p_hero.m_nameKey)
                price = each["build_cost"];
        // The order inside the condition matters: a missing price is ruled out before a Price is
        // made from it.
        if (!Reach(p_hero.m_nameKey, !price.IsNone() && _unlocked.contains(p_hero.m_nameKey) && CanPay(Price(price))))
            return false;
        _heroes.insert(p_hero.m_nameKey);
        return true;
    }
    // The level of a unit is the sum over its lines: lines at 2, 1 and 0 give 3. Both the training
    // conditions and the requirements of the stages use this sum.
    int LevelOf(const UnitData& p_unit)
    {
        int level = 0;
        for (const auto& [category, records] : Lines(p_unit))
            level += _levels[p_unit.m_nameKey + "/" + category];
        return level;
    }
    // Tries one step in each line. A blocked line is passed over with continue, so it doesn't hold
    // up the others.
    bool Train(const UnitData& p_unit)
    {
        bool isNew = false;
        for (const auto& [category, records] : Lines(p_unit))
        {
            // The slash keeps a line's level apart from the camp's level, which is stored under
            // the unit's name alone.
            int& level = _levels[p_unit.m_nameKey + "/" + category];
            if (level == static_cast<int>(records.size()))
                continue;
            const UnitEvolutionData& next = *records[static_cast<std::size_t>(level)];
            // Names the troop whose camp the step depends on. For leadership that is the troop
            // being led: substr(11) drops as many characters as "leadership." has, so
            // "leadership.archer" leads to "unit.archer.name".
            const std::string troop = next.m_sortType == SortType::Leadership ? "unit." + category.substr(11) + ".name" : p_unit.m_nameKey;
            // A hero's own lines need no camp. All others need one of at least level 1, even if
            // the record asks for 0.
            const bool hasCamp =
                (p_unit.m_isHero && next.m_sortType != SortType::Leadership) || _levels[troop] >= std::max(1, next.m_minCampLevel);
            // The unit's level is taken before this step, including steps gained earlier in the
            // same call.
            const bool isPossible =
                hasCamp && next.m_minMasterLockLevel <= _lock && next.m_minUnitLevel <= LevelOf(p_unit) && CanPay(next.m_upgrade.m_price);
            if (!Reach(p_unit.m_nameKey + " " + next.m_name, isPossible))
                continue;
            ++level;
            isNew = true;
        }
        return isNew;
    }
    // Wins the next stage as soon as enough heroes and troops have the required level; the fight
    // itself is taken as won. The first condition also keeps the index below inside the campaign
    // when all stages are done.
    bool Win()
    {
        if (_isListing || _stage == static_cast<int>(_data.m_campaign.size()))
            return false;
        const CampaignStage& stage = *_data.m_campaign[static_cast<std::size_t>(_stage)];
        int heroes = 0, troops = 0;
        for (const auto& unit : _data.m_units)
        {
            // With a required level of 5, owned heroes of levels 6, 5 and 2 count as two. A troop
            // also needs its camp, and heroes never count as troops.
            heroes += unit->m_isHero && _heroes.contains(unit->m_nameKey) && LevelOf(*unit) >= stage.m_requirementHeroLevel ? 1 : 0;
            troops += !unit->m_isHero && _levels[unit->m_nameKey] > 0 && LevelOf(*unit) >= stage.m_requirementTroopLevel ? 1 : 0;
        }
        if (heroes < stage.m_requirementHeroNumber || troops < stage.m_requirementTroopNumber)
            return false;
        const auto data = stage.Data();
        // A stage may unlock a hero, a troop, both or neither, so each pointer is tested.
        for (const auto& unit : {data->m_unlockHero, data->m_unlockUnit})
            if (unit)
                _unlocked.insert(unit->m_nameKey);
        _unlocked.insert(data->m_unlockBuilding);
        // Takes the maximum, so that a stage with a smaller value never takes back a lock already
        // lifted.
        _lock = std::max(_lock, stage.m_masterlockLevel);
        ++_stage;
        return true;
    }

    // Only a reference, so the data has to outlive the player.
    const GlobalData& _data;
    // A copy, because the test passes a temporary that is gone after the constructor call.
    const Value _heroPrices;
    int _lock;
    int _stage;
    std::set<std::string> _unlocked;
    std::set<std::string> _heroes;
    std::map<std::string, int> _levels; ///< keys: a building, the troop of a camp, or "unit/line"
    bool _isListing = false;
};
} // namespace

TEST_F(BalanceTest, APlayerCanReachEverything)
{
    PatientPlayer player(*m_data, m_account, Revision("unit"));
    player.Play();
    // Has to follow Play. If something can't be reached, the failure below prints its names, for
    // example "mine.freemium2 3, ".
    player.ListWhatIsLeft();
    EXPECT_EQ(player.m_stuck, "");
    EXPECT_EQ(player.m_stages, static_cast<int>(m_data->m_campaign.size()));
}

TEST_F(BalanceTest, EachLessonOfTheHeroShopHasAHeroToSell)
{
    // A unit without a premium price gets 0 here, which the condition below treats as not for
    // sale.
    std::map<std::string, int> prices;
    for (const Value& price : Revision("unit").Items())
        prices[price["name_key"].AsText()] = price["build_cost"]["Premium"].AsInt();
    // The price of the first hero in the table is the size of the present, so reordering the units
    // changes what this test demands.
    const auto first = std::ranges::find_if(m_data->m_units, [](const auto& p_unit) { return p_unit->m_isHero; });
    const int present = prices[(*first)->m_nameKey];
    int forSale = 0;
    // For sale means unlocked from the start, with a price, and not among the heroes the account
    // already has.
    for (const Value& name : m_account["user"]["unlocked"]["units"].Items())
        if (const int price = prices[name.AsText()]; price > 0 && Server::FindUnit(m_account["heroes"], name).IsNone())
        {
            ++forSale;
            EXPECT_LE(price, present) << name.AsText() << ": the present of a lesson has to do";
        }
    // Two heroes, one for each of the two stages that open the hero shop, as counted below.
    EXPECT_GE(forSale, 2);
    EXPECT_EQ(std::ranges::count_if(m_data->m_campaign, [](const auto& p_stage) { return p_stage->Data()->m_unlockHeroShop; }), 2);
}

TEST_F(BalanceTest, StepsGrowWithoutGaps)
{
    for (const auto& mine : m_data->m_minesData)
        ExpectSteps(mine->m_evolutions, "mine");
    for (const auto& storage : m_data->m_storagesData)
        ExpectSteps(storage->m_evolutions, "storage");
    for (const auto& camp : m_data->m_campDataBase->m_unitCamps)
        ExpectSteps(camp->m_evolutions, camp->m_nameKey);
    // Numbering begins again at 1 in each line, so a unit's evolutions can't be checked as one
    // list.
    for (const auto& unit : m_data->m_units)
        for (const auto& [category, records] : Lines(*unit))
            ExpectSteps(records, unit->m_nameKey + " " + category);
}

TEST_F(BalanceTest, OneTreasuryOfTheLevelBeforeHoldsEachPrice)
{
    // A pair that no storage has reads as 0, so a price in a currency without a storage fails.
    std::map<std::pair<CurrencyType, int>, int> capacity;
    for (const auto& storage : m_data->m_storagesData)
        for (const auto& level : storage->m_evolutions)
            capacity[{storage->m_currency, level->m_upgrade.m_level}] = level->m_storageCapacity;
    // The price of level 3 must fit into the storage of level 2. Level 1 is left out, as no level
    // comes before it. The extra parentheses around the lookup keep the macro from splitting its
    // argument at the comma.
    const auto expectRoom = [&](const auto& p_levels, const std::string& p_name)
    {
        for (const auto& step : p_levels)
            for (const Money& money : step->m_upgrade.m_price.m_values)
                if (const int level = step->m_upgrade.m_level; level > 1)
                    EXPECT_LE(money.m_value, (capacity[{money.m_currency, level - 1}])) << p_name << " " << level;
    };
    for (const auto& mine : m_data->m_minesData)
        expectRoom(mine->m_evolutions, "mine");
    for (const auto& storage : m_data->m_storagesData)
        expectRoom(storage->m_evolutions, "storage");
    for (const auto& camp : m_data->m_campDataBase->m_unitCamps)
        expectRoom(camp->m_evolutions, camp->m_nameKey);
}

TEST_F(BalanceTest, WoodAndStoneComeAtTheirShareOfGoldsRate)
{
    const auto rates = [&](CurrencyType p_currency)
    {
        const auto mine = std::ranges::find(m_data->m_minesData, p_currency, [](const auto& p_mine) { return p_mine->m_currency; });
        std::vector<double> rates;
        for (const auto& level : (*mine)->m_evolutions)
            rates.push_back(level->m_productionRate);
        return rates;
    };
    const auto gold = rates(CurrencyType::Freemium1);
    // The tolerance applies to the ratio: if gold makes 100, the second currency may make 58.8 to
    // 61.2. Each mine needs as many levels as the gold mine, because the index runs over gold's
    // levels.
    for (const auto& [currency, share] : {std::pair(CurrencyType::Freemium2, 0.6), {CurrencyType::Freemium3, 0.4}})
        for (std::size_t i = 0; i < gold.size(); ++i)
            EXPECT_NEAR(rates(currency)[i] / gold[i], share, 0.012) << "level " << i + 1;
}

// Compares step 2 with step 1 and step 3 with step 2. A smaller value is the better one here,
// hence the check for less.
TEST_F(BalanceTest, HigherLevelsOfATimedPowerOfferMoreTimes)
{
    // The values are seconds at the beginning or end of the battle for which the player can't plan the power.
    for (const char* const power : {"ability_fireadept_", "ability_bluemagician_"})
        for (int step = 2; step <= 3; ++step)
            EXPECT_LT(MutagenDataBase::Mutagen(power + std::to_string(step))->m_value,
                      MutagenDataBase::Mutagen(power + std::to_string(step - 1))->m_value)
                << power << step;
}

TEST_F(BalanceTest, EvolutionsNameTheirModifiers)
{
    for (const auto& unit : m_data->m_units)
    {
        // No unit's short name may occur inside another's; "archer" next to "firearcher" would
        // fail. The comparison of pointers leaves out the unit itself.
        for (const auto& other : m_data->m_units)
            EXPECT_TRUE(unit == other || unit->ShortName().find(other->ShortName()) == std::string::npos) << unit->m_nameKey;

        std::map<std::string, std::string> lineOf;
        std::map<std::string, int> leads;
        for (const auto& record : unit->m_evolutions)
        {
            // Has to stop the test, because the first modifier is read by index further down.
            ASSERT_FALSE(record->m_mutagens.empty()) << unit->m_nameKey << " " << record->m_name;
            for (const std::string& name : record->m_mutagens)
            {
                const Mutagen modifier = MutagenDataBase::Mutagen(name);
                ASSERT_TRUE(modifier) << name;
                // A modifier must change a variable that the unit's template really has.
                EXPECT_TRUE(std::as_const(unit)->m_template.Has(modifier->m_variableName)) << unit->m_nameKey << " " << name;
                // When the name is already known, emplace keeps the old entry and returns it. So a
                // modifier that reappears in another line is compared with the line that used it
                // first.
                EXPECT_EQ(lineOf.emplace(name, record->m_category).first->second, record->m_category) << "two lines share " << name;
            }
            if (record->m_sortType != SortType::Leadership)
                continue;
            // Screens write "+1" for each level.
            const Mutagen total = MutagenDataBase::Mutagen(record->m_mutagens[0]);
            // Holds only if the category begins with "leadership." and the first modifier changes
            // the variable of that same name.
            EXPECT_EQ(total->m_variableName, "leadership." + record->m_category.substr(11));
            // The total of the line's previous record, 0 before the first one, which may therefore
            // start anywhere. After 2 a total of 3 passes and 4 fails.
            int& before = leads[record->m_category];
            EXPECT_TRUE(before == 0 || total->m_value == static_cast<float>(before + 1)) << unit->m_nameKey << " " << record->m_name;
            before = static_cast<int>(total->m_value);
        }
        // Each hero needs these four records exactly once; a duplicate fails as well as a gap.
        if (unit->m_isHero)
            for (const char* name : {"leadership_peasant_1", "leadership_peasant_2", "leadership_peasant_3", "leadership_archer_1"})
                EXPECT_TRUE(std::ranges::count(unit->m_evolutions, name, [](const auto& p_record) { return p_record->m_name; }) == 1)
                    << unit->m_nameKey << " " << name;
    }
    for (int level = 1; level <= 10; ++level)
        EXPECT_TRUE(MutagenDataBase::Mutagen("PW_" + std::to_string(level)));
}

TEST_F(BalanceTest, ScriptedArmiesLoadCompletely)
{
    // Must exist before the first Load, since the test ends by expecting that loading logged
    // nothing.
    const LogCapture log;
    for (const auto& stage : m_data->m_PVE)
    {
        // The raw plan tells what should be there. Comparing its counts with the loaded army
        // reveals squads or heroes that the loader left out.
        const Value plan = Server::ReadContentFile("assets/data/stages/" + stage->m_name + ".json")["m_plan"];
        const auto& wanted = plan["squads"].Items();
        stage->Load(TeamPlayer::Passive);
        ASSERT_TRUE(stage->m_army) << stage->m_name;
        EXPECT_TRUE(stage->m_army->m_map) << stage->m_name;
        EXPECT_EQ(stage->m_army->m_squads.size(), wanted.size()) << stage->m_name;
        // The squad's leader must also be marked as a hero, so another kind of unit in that place
        // doesn't count.
        EXPECT_EQ(std::ranges::count_if(stage->m_army->m_squads,
                                        [](const auto& p_squad) { return p_squad->m_hero && p_squad->m_hero->m_isHero; }),
                  std::ranges::count_if(wanted, [](const Value& p_squad) { return p_squad.Has("hero"); }))
            << stage->m_name << " names an unknown hero";
        for (const auto& squad : stage->m_army->m_squads)
            EXPECT_FALSE(squad->m_units.empty()) << stage->m_name << " " << squad->m_index;
    }
    // The message is evaluated only when the check fails, so there is a first line to show.
    EXPECT_TRUE(log.Lines().empty()) << log.Lines()[0].m_text;
}

TEST_F(BalanceTest, TheCampaignIsInOrder)
{
    int location = 0, additional = 0, ordering = 0;
    std::map<std::string, int> buildings;
    std::set<int> locks;
    std::string map;
    for (const auto& stage : m_data->m_campaign)
    {
        EXPECT_EQ(stage->m_ordering, ordering++);
        ASSERT_TRUE(stage->Data()) << stage->m_nameKey;
        // The offset includes the stage itself: an ordinary, an additional and another ordinary
        // stage have the offsets 0, 1 and 1.
        additional += stage->m_isAdditionalCampaign ? 1 : 0;
        EXPECT_EQ(stage->m_additionalCampaignOffset, additional) << stage->m_nameKey;
        // The army, and with it the map, exists only after Load.
        stage->Data()->Load(TeamPlayer::Passive);
        const std::string& ground = stage->Data()->m_army->m_map->m_nameKey;
        // exchange returns the map of the stage before and stores the present one for the next
        // round, so only neighbours have to differ.
        EXPECT_NE(ground, std::exchange(map, ground)) << stage->m_nameKey << " looks like the battle before";
        // Additional stages have no place on the world map and carry -1. The places of the others
        // must rise; location starts at 0, so the first one has to be at least 1.
        if (stage->m_isAdditionalCampaign)
            EXPECT_EQ(stage->m_locationIndex, -1) << stage->m_nameKey;
        else
            EXPECT_GT(stage->m_locationIndex, std::exchange(location, stage->m_locationIndex)) << stage->m_nameKey;
        if (!stage->Data()->m_unlockBuilding.empty())
            ++buildings[stage->Data()->m_unlockBuilding];
        locks.insert(stage->m_masterlockLevel);
    }
    // A building that only one stage unlocks might never count as unlocked.
    for (const auto& [building, count] : buildings)
        EXPECT_GE(count, 2) << building;
    // Each locked level of a mine waits for a lock that some stage lifts.
    const int start = m_account["user"]["master_lock_level"].AsInt();
    // The match is exact: if the account starts with lock 1, a mine level that asks for 3 needs a
    // stage with just that value, and one with 4 doesn't do.
    for (const auto& mine : m_data->m_minesData)
        for (const auto& level : mine->m_evolutions)
            EXPECT_TRUE(level->m_minMasterLockLevel <= start || locks.contains(level->m_minMasterLockLevel));
}

/// An outpost's marker replaces what is in its slot, so a shared slot would hide the campaign's next stage. Slot and map must have the same
/// environment, so that attackers land on the shore that the owner sees.
TEST_F(BalanceTest, EveryPlaceHasASlotOfTheMapForItselfAndTheShoreOfItsLand)
{
    std::set<int> slots;
    // A slot can be inserted only once, so the second place to claim it fails. The ASSERT leaves
    // only this lambda, before the slot is used as an index.
    const auto take = [&](int p_slot, const std::string& p_name, const std::string& p_map)
    {
        EXPECT_TRUE(slots.insert(p_slot).second) << p_name;
        ASSERT_LT(static_cast<std::size_t>(p_slot), m_data->m_environmentType.size()) << p_name;
        EXPECT_EQ(m_data->m_environmentType[static_cast<std::size_t>(p_slot)], Assets::Load<Map>("Map/" + p_map)->m_defaultEnvironment)
            << p_name;
    };
    // Additional stages are skipped, as they all share the place -1. The map's name comes from the
    // stage's plan file.
    for (const auto& stage : m_data->m_campaign)
        if (!stage->m_isAdditionalCampaign)
            take(stage->m_locationIndex, stage->m_nameKey,
                 Server::ReadContentFile("assets/data/stages/" + stage->m_nameKey + ".json")["m_plan"]["outpost_name_key"].AsText());
    for (const auto& outpost : m_data->m_outposts)
        take(outpost->m_location, outpost->m_mapNameKey, outpost->m_mapNameKey);
}

TEST_F(BalanceTest, EveryOutpostHasAMineInEveryLeague)
{
    ASSERT_GE(Revision("league").Size(), 6u);
    for (const auto& outpost : m_data->m_outposts)
    {
        ASSERT_TRUE(outpost->m_map) << outpost->m_mapNameKey;
        EXPECT_EQ(outpost->m_map->m_nameKey, outpost->m_mapNameKey);
        // Exactly one record per league: the outpost must neither lack a mine there nor have two.
        for (const Value& league : Revision("league").Items())
            if (!league["min_trophies"].IsNone()) // no trophies lead into the last one, "champion"
                EXPECT_EQ(std::ranges::count(outpost->m_mineData, league["name_key"].AsText(), &OutpostMineData::m_leagueNameKey), 1);
    }
}

TEST_F(BalanceTest, EachMineMakesMoreThanTheOneBeforeAndItsTreasuryTakesAllOfIt)
{
    for (const auto& mine : m_data->m_minesData)
    {
        const auto treasury =
            std::ranges::find(m_data->m_storagesData, mine->m_currency, [](const auto& p_each) { return p_each->m_currency; });
        ASSERT_NE(treasury, m_data->m_storagesData.end());
        // Starting at 0 also demands a positive rate from the first level.
        float before = 0;
        for (std::size_t level = 0; level < mine->m_evolutions.size(); ++level)
        {
            const auto& record = *mine->m_evolutions[level];
            EXPECT_GT(record.m_productionRate, before) << "level " << level + 1;
            // A full mine must fit into the treasury of the same level: if a mine of level 3
            // stores 900, that treasury needs room for at least 900. at() also fails the test when
            // the treasury has fewer levels than the mine.
            EXPECT_GE((*treasury)->m_evolutions.at(level)->m_storageCapacity, record.m_storageLocal) << "level " << level + 1;
            before = record.m_productionRate;
        }
    }
}

TEST_F(BalanceTest, TheFirstGoldPaysForTheLessons)
{
    constexpr int kTraining = 10; // price of the sculptor's training during the lessons
    // Takes the level as players count it, from 1, and returns the price in gold.
    const auto price = [&](std::string_view p_camp, std::size_t p_level)
    {
        for (const auto& camp : m_data->m_campDataBase->m_unitCamps)
            if (camp->m_nameKey == p_camp)
                return camp->m_evolutions.at(p_level - 1)->m_upgrade.m_price.Value(CurrencyType::Freemium1);
        return -1;
    };
    EXPECT_EQ(price("camp.archer.name", 1), 200);
    // With the archers' camp at 200 and the training at 10, the second level of the peasants' camp
    // may cost at most the starting gold less 210.
    EXPECT_LE(kTraining + price("camp.peasant.name", 2) + price("camp.archer.name", 1), m_account["money"]["Freemium1"].AsInt());
}

TEST_F(BalanceTest, TheTutorialFindsWhatItNeeds)
{
    // The position matters, not just the content: the gold storage and the gold mine have to come
    // first in their tables.
    const auto& treasury = *m_data->m_storagesData.at(0);
    EXPECT_EQ(treasury.m_currency, CurrencyType::Freemium1);
    EXPECT_GE(treasury.m_evolutions.at(0)->m_storageCapacity, 700);
    EXPECT_EQ(m_data->m_minesData.at(0)->m_currency, CurrencyType::Freemium1);
    EXPECT_GE(m_data->m_outposts.size(), 2u);
    EXPECT_EQ(m_data->m_tutorialFakeReward.size(), 6u);
    ASSERT_TRUE(m_data->m_tutorialConquest);

    // Loads the tutorial's plan in the same way as the plan of a stage, so a wrong name in it
    // shows up here.
    PVEStageData plan;
    plan.m_plan = m_data->m_tutorialPlan;
    plan.Load(TeamPlayer::Passive);
    ASSERT_TRUE(plan.m_army);
    // Compares the map objects, so the plan has to lie on the map of the first outpost in the
    // table.
    EXPECT_EQ(plan.m_army->m_map, m_data->m_outposts[0]->m_map);
    EXPECT_EQ(plan.m_army->m_squads.size(), 2u);
}

TEST_F(BalanceTest, AnUnlockedTroopNamesTheCampItNeeds)
{
    for (const auto& [unit, battle, camp] : {std::tuple("unit.guard.name", "Win campaign battle 9", "Build first: Guardhouse"),
                                             std::tuple("unit.horseman.name", "Win campaign battle 12", "Build first: Stables")})
    {
        // The same question is asked twice. Before the unlocking the answer names the battle to
        // win, afterwards the camp that is still missing, so the order of these lines is the test.
        const auto troop = Session::FindUnit(unit);
        EXPECT_EQ(CampaignStage::CampaignLockedString(troop), battle);
        Session::UserCurrent()->UnlockUnit(troop);
        EXPECT_EQ(CampaignStage::CampaignLockedString(troop), camp);
    }
    // The unlocked troops belong to the session's user, which is shared state; without this call
    // they would carry over into later tests.
    Session::ForgetAll();
}

TEST_F(BalanceTest, EverythingHasAName)
{
    // Collects the keys first and then checks each language against them. A set, because several
    // records share a category.
    std::set<std::string> keys = {"strength"};
    for (const auto& unit : m_data->m_units)
    {
        keys.insert({unit->m_nameKey, unit->m_pluralNameKey, "description." + unit->m_nameKey});
        if (unit->m_isHero)
        {
            const PowerInfo& power = unit->m_power1;
            keys.insert({unit->m_nameKey + ".recruit", power.m_nameKey, power.m_nameKey + ".first", power.m_nameKey + ".description",
                         power.m_descriptionBattleKey, power.m_descriptionPlanKey});
        }
        // Lines of the power type are left out, so their categories need no text.
        for (const auto& record : unit->m_evolutions)
            if (record->m_sortType != SortType::Power)
                keys.insert({record->m_category, record->m_category + ".description"});
    }
    for (const auto& camp : m_data->m_campDataBase->m_unitCamps)
        keys.insert(camp->m_nameKey);
    for (const auto& map : m_data->m_maps)
        keys.insert(map->m_nameKey);
    for (const auto& stage : m_data->m_PVE)
        keys.insert(stage->m_name);
    for (const Value& league : Revision("league").Items())
        keys.insert("league." + league["name_key"].AsText());
    for (const auto& stage : m_data->m_PVE)
        if (!stage->m_unlockBuilding.empty())
            keys.insert("battleresult.unlock." + boost::algorithm::to_lower_copy(stage->m_unlockBuilding));
    // Gives two keys per mine: Freemium1 leads to "mine.upgrade.freemium1" and
    // "mine.upgrade.maxfreemium1", with no dot after "max".
    for (const auto& mine : m_data->m_minesData)
        for (const char* value : {"mine.upgrade.", "mine.upgrade.max"})
            keys.insert(value + boost::algorithm::to_lower_copy(std::string(boost::describe::enum_to_string(mine->m_currency, ""))));

    for (const std::string& language : Quorvel::LanguageSettings::Languages())
    {
        pugi::xml_document file;
        ASSERT_TRUE(file.load_file((Assets::Folder() / "Languages" / (language + ".xml")).c_str()));
        // Only the presence of a key is checked, so a text that exists but says nothing still
        // passes.
        std::set<std::string> known;
        for (const pugi::xml_node text : file.child("root"))
            known.insert(text.attribute("key").value());
        for (const std::string& key : keys)
            EXPECT_TRUE(known.contains(key)) << language << " lacks " << key;
    }
}
