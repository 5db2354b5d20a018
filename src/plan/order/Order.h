#pragma once
// A squad's step in a defence plan: when it leaves its place, where it goes, and perhaps where it pauses on its way.
//
// Belongs to its squad. Its one-line text stands in the squad's data on the server and in replays.
#include "engine/object/Object.h"
#include "plan/order/Timer.h"

#include <boost/describe/enum.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <string_view>

class SceneObject;
class Squad;

/// Kept for the server; nothing depends on it.
enum class DeployOption
{
    None = 0,
    Outflank = 1,
    Bury = 2
};
BOOST_DESCRIBE_ENUM(DeployOption, None, Outflank, Bury)

enum class TriggerType
{
    OnTime = 0,
    OnDetector = 1 ///< due as soon as the battle has begun
};
BOOST_DESCRIBE_ENUM(TriggerType, OnTime, OnDetector)

/// Another order is selected, or a squad's permission to edit its order was set.
struct OrderSelectionEvent
{
};

class Order : public Object
{
public:
    DeployOption m_deployOption = DeployOption::None;
    glm::vec3 m_destination{0};
    bool m_waypointEnabled = false;
    glm::vec3 m_waypoint{0};                 ///< kept also while it is off
    Ref<SceneObject> m_transformDestination; ///< the banner in the plan editor
    Ref<SceneObject> m_transformWaypoint;    ///< its marker for the waypoint
    std::shared_ptr<Timer> m_timer = std::make_shared<Timer>(0);
    std::shared_ptr<Timer> m_timerWaypoint = std::make_shared<Timer>(0); ///< how long it pauses at the waypoint
    TriggerType m_triggerType = TriggerType::OnTime;
    bool m_done = false;         ///< launched
    bool m_doneWaypoint = false; ///< has paused at the waypoint
    bool m_dirty = false;        ///< the path on the screen has to be drawn again

    explicit Order(const std::shared_ptr<Squad>& p_squad);

    /// The order that is edited; null when none is.
    static std::shared_ptr<Order> Selected() { return _selected.Lock(); }
    static void SetSelected(const std::shared_ptr<Order>& p_order);

    std::shared_ptr<Squad> OwnerSquad() const { return _squad.Lock(); }

    /// "None_OnTime_35_(12.5, 0.0, -4.2)_True_(3.0, 0.0, 7.1)_5", with the planned time also while a battle has moved it.
    std::string JSON() const;
    /// Reads such a text; one of fewer than six fields changes nothing. Throws std::invalid_argument at a field that it
    /// can't read: those before it have their new values.
    void Parse(std::string_view p_text);

    // In battle.
    bool ShouldTrigger() const;
    /// At its waypoint the squad waits: the order is due again at this battle time. The planned time is kept.
    void Rearm(int p_triggerTime);
    /// Before a battle: as planned, not launched yet.
    void Reset();

    // In the plan editor.
    /// Puts the waypoint's marker to its place: on the waypoint, or half-way to the destination while it is off, where only ways
    /// that are long enough for one show it. Made from the template when there is none yet.
    void UpdateWaypointTransform(const std::shared_ptr<Squad>& p_squad, const std::shared_ptr<SceneObject>& p_marker);
    /// Off, with the marker back on the way.
    void RemoveWaypoint(const std::shared_ptr<Squad>& p_squad);
    void Remove(); ///< the waypoint's marker

private:
    static inline Ref<Order> _selected;

    Ref<Squad> _squad;
    std::optional<int> _plannedTime; ///< set while a battle has moved the timer
};
