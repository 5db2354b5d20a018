/*
 * Gives tests a small, fixed set of game data and notes which scenes are opened. The constructor
 * writes into the shared GlobalData, so changing m_settings in a test changes what the session
 * code reads. The scene source hands back an empty list of objects, so a test creates the objects
 * it needs itself. Counter collects events of one class for tests that must know how often
 * something was announced.
 */
#pragma once
// A new player: settings with two maps and a few units, and no reply of the server yet.
#include "army/Army.h"
#include "army/UnitData.h"
#include "core/event/RebootEvent.h"
#include "engine/platform/GameServices.h"
#include "engine/platform/ServiceCalls.h"
#include "net/AuthenticationSystem.h"
#include "net/NetFixture.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

/// Keeps the events of one class.
template <class Event>
class Counter : public Object,
                public Hears<Counter<Event>, Event>
{
public:
    static std::shared_ptr<Counter> Make()
    {
        auto counter = std::make_shared<Counter>();
        // The subscription gets a plain pointer. The returned shared_ptr keeps the counter alive,
        // so hold it while counting.
        NotificationSystem::Subscribe(counter.get());
        return counter;
    }
    void HandleEvent(const Event& p_event) { m_events.push_back(p_event); }
    // Counting also empties the list: after two events this gives 2, and a second call right after
    // it gives 0.
    int Take() { return static_cast<int>(std::exchange(m_events, {}).size()); }
    std::vector<Event> m_events;
};

class SessionFixture : public NetFixture
{
public:
    SessionFixture()
    {
        m_settings.m_maps = {m_forest, m_harbour};
        // The ordering numbers 3, 2, 1, 4 are deliberately unsorted, so a test can tell a sorted
        // catalogue from this list.
        m_settings.m_units = {AddUnit("unit.wolf.name", 3, true), AddUnit("unit.archer.name", 2, false),
                              AddUnit("unit.peasant.name", 1, false), AddUnit("unit.bear.name", 4, true)};
        const auto storage = std::make_shared<StorageEvolution>();
        storage->m_upgrade.m_level = 1;
        storage->m_storageCapacity = 1000;
        m_settings.m_storagesData = {std::make_shared<StorageData>()};
        m_settings.m_storagesData[0]->m_evolutions = {storage};
        m_world.SetSceneSource(
            [this](const std::string& p_scene)
            {
                m_scenes.push_back(p_scene);
                return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>();
            });
    }

    static std::shared_ptr<UnitData> AddUnit(const std::string& p_nameKey, int p_ordering, bool p_isHero)
    {
        auto unit = std::make_shared<UnitData>();
        unit->m_nameKey = p_nameKey;
        unit->m_ordering = p_ordering;
        unit->m_isHero = p_isHero;
        return unit;
    }
    static std::shared_ptr<Map> AddMap(const std::string& p_nameKey, EnvironmentType p_environment)
    {
        auto map = std::make_shared<Map>();
        map->m_nameKey = p_nameKey;
        map->m_defaultEnvironment = p_environment;
        return map;
    }
    static User& Player() { return *Session::UserCurrent(); }

    GlobalData& m_settings = GlobalDataManager::Data();
    const std::shared_ptr<Map> m_forest = AddMap("MapForest", EnvironmentType::Forest);
    const std::shared_ptr<Map> m_harbour = AddMap("MapHarbour", EnvironmentType::Desert);
    std::vector<std::string> m_scenes; ///< in the order in which they were opened
};
