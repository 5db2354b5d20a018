/*
 * Fills the global game data and the session's user with a small, known world before each test, on
 * top of the network fixture. The constructor first enters camp types, units and the map, and then
 * gives the user camps, an empty attack army and a stocked roster. The helpers add squads and
 * plans to these same shared objects, so code under test finds them through the session, without
 * being handed anything. The tests count on the numbers set here.
 */
#pragma once
// A player with two troop camps and two heroes, in the camp, after the tutorial.
//
// Peasants: 12 places, 5 owned. Archers: 6 places, 6 owned. The dwarf leads 5 peasants or 3 archers, the sculptor 4 peasants.
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/stat/UnitsBundleManager.h"
#include "base/Camp.h"
#include "core/event/Heard.h"
#include "net/NetFixture.h"
#include "plan/Zerkavon.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

#include <gmock/gmock.h>

class ArmyFixture : public NetFixture
{
public:
    using Unit = std::shared_ptr<UnitData>;

    ArmyFixture()
    {
        m_data->m_mutagenDataBase = std::make_shared<MutagenDataBase>();
        m_data->m_campDataBase = std::make_shared<CampDataBase>();
        // A peasant takes 10 seconds and an archer 30, which the test of the refill time counts
        // with.
        AddCampType("camp.peasant", m_peasant, 10, 12);
        AddCampType("camp.archer", m_archer, 30, 6);
        m_data->m_units = {m_peasant, m_archer, m_dwarf, m_sculptor, m_stranger};
        m_map->m_nameKey = "map.beach";
        m_data->m_maps = {m_map};

        Session::SetState(UserState::EditingActive);
        m_user->SetTutoState(TutorialState::Done);
        m_user->m_camps = {std::make_shared<Camp>("camp.peasant", 1, -1), std::make_shared<Camp>("camp.archer", 1, -1)};
        m_user->SetActiveArmy(std::make_shared<Army>(""));
        m_user->SetUnitRoster(std::make_shared<Roster>());
        Stock(m_peasant, 5);
        Stock(m_archer, 6);
        Stock(m_dwarf, 1);
        Stock(m_sculptor, 1);
    }

    // A unit that leads anyone is a hero. The pair {"peasant", 5} becomes the variable
    // "leadership.peasant" with the value 5, and the name "dwarf" the key "unit.dwarf.name".
    static Unit MakeUnit(const std::string& p_name, int p_ordering, std::vector<std::pair<std::string, int>> p_leads = {})
    {
        auto unit = std::make_shared<UnitData>();
        unit->m_nameKey = "unit." + p_name + ".name";
        unit->m_ordering = p_ordering;
        unit->m_isHero = !p_leads.empty();
        for (const auto& [troop, number] : p_leads)
            unit->m_template.m_intVariables.emplace_back("leadership." + troop, number);
        return unit;
    }
    void AddCampType(const std::string& p_name, const Unit& p_unit, int p_rate, int p_population)
    {
        auto level = std::make_shared<CampEvolution>();
        level->m_upgrade.m_level = 1;
        level->m_productionRate = p_rate;
        level->m_maxPopulation = p_population;
        auto camp = std::make_shared<CampData>();
        camp->m_nameKey = p_name;
        camp->m_unit = p_unit;
        camp->m_evolutions = {level};
        m_data->m_campDataBase->m_unitCamps.push_back(camp);
    }
    void Stock(const Unit& p_unit, int p_number) { m_user->UnitRoster()->SetStock(p_unit, p_number, -1); }

    // An army with a map is a plan and gets a passive squad, one without a map is the attack army
    // and gets an active one. The number is checked neither against the stock nor against what the
    // hero can lead, so tests can start from impossible squads. The troop may be null if the
    // number is 0.
    std::shared_ptr<Squad> AddSquad(const std::shared_ptr<Army>& p_army, int p_index, const Unit& p_hero, const Unit& p_troop, int p_number)
    {
        const auto squad = p_army->AddSquad(p_army->m_map ? TeamPlayer::Passive : TeamPlayer::Active, p_index);
        squad->m_hero = p_hero;
        squad->SetUnitType(p_troop);
        squad->m_units.assign(static_cast<std::size_t>(p_number), p_troop);
        return squad;
    }
    // All plans share the one map, so they end up together in the first entry of the user's plans.
    // An empty id stands for a plan that the server has not made yet.
    std::shared_ptr<Army> AddPlan(const std::string& p_id)
    {
        const auto plan = std::make_shared<Army>(m_map);
        plan->m_id = p_id;
        User::AddPlan(plan);
        return plan;
    }

    // These are initialised before the body of the constructor runs, which already uses all of
    // them.
    GlobalData* const m_data = &GlobalDataManager::Data();
    const std::shared_ptr<User> m_user = Session::UserCurrent();
    const std::shared_ptr<Map> m_map = std::make_shared<Map>();
    const Unit m_peasant = MakeUnit("peasant", 0);
    const Unit m_archer = MakeUnit("archer", 1);
    const Unit m_dwarf = MakeUnit("dwarf", 2, {{"peasant", 5}, {"archer", 3}});
    const Unit m_sculptor = MakeUnit("sculptor", 3, {{"peasant", 4}});
    const Unit m_stranger = MakeUnit("stranger", 4, {{"peasant", 2}}); ///< a hero that the player doesn't own
};
