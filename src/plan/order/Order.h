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
    OnDetector = 1 ///< due at once: the timer is ignored
};
BOOST_DESCRIBE_ENUM(TriggerType, OnTime, OnDetector)

/// The selected order changed, or Squad::SetCanEditOrder was called.
struct OrderSelectionEvent
{
};

class Order : public Object
{
public:
    DeployOption m_deployOption = DeployOption::None;
    glm::vec3 m_destination{0};
    bool m_waypointEnabled = false;
    glm::vec3 m_waypoint{0};                 ///< kept also while the waypoint is off
    Ref<SceneObject> m_transformDestination; ///< the banner in the plan editor
    Ref<SceneObject> m_transformWaypoint;    ///< the waypoint's marker in the plan editor
    std::shared_ptr<Timer> m_timer = std::make_shared<Timer>(0);
    std::shared_ptr<Timer> m_timerWaypoint = std::make_shared<Timer>(0); ///< how long the squad pauses at the waypoint
    TriggerType m_triggerType = TriggerType::OnTime;
    bool m_done = false;         ///< launched; false again during the pause at the waypoint
    bool m_doneWaypoint = false; ///< the pause at the waypoint has begun
    bool m_dirty = false;        ///< the path on the screen has to be drawn again

    explicit Order(const std::shared_ptr<Squad>& p_squad);

    /// The order that is edited; null when none is.
    static std::shared_ptr<Order> Selected() { return _selected.Lock(); }
    static void SetSelected(const std::shared_ptr<Order>& p_order);

    std::shared_ptr<Squad> OwnerSquad() const { return _squad.Lock(); }

    /// The order as text, always with its planned time: "None_OnTime_35_(12.5, 0.0, -4.2)_True_(3.0, 0.0, 7.1)_5".
    std::string JSON() const;
    /// Reads such a text, but ignores one with fewer than six fields. A position without three parts becomes (0, 0, 0). Other unreadable
    /// fields throw std::invalid_argument; the fields before them are set by then.
    void Parse(std::string_view p_text);

    // In battle.
    bool ShouldTrigger() const;
    /// Starts the pause at the waypoint: the order is due again at this battle time. The planned time is kept.
    void Rearm(int p_triggerTime);
    /// Prepares the order for a battle: due at its planned time, not launched yet.
    void Reset();

    // In the plan editor.
    /// Places the waypoint's marker on the waypoint. While the waypoint is off, the marker stands half-way to the destination, and is
    /// hidden on short paths and in the tutorial. Creates the marker from p_marker when there is none yet.
    void UpdateWaypointTransform(const std::shared_ptr<Squad>& p_squad, const std::shared_ptr<SceneObject>& p_marker);
    /// Switches the waypoint off and moves its marker back onto the path.
    void RemoveWaypoint(const std::shared_ptr<Squad>& p_squad);
    void Remove(); ///< removes the waypoint's marker

private:
    static inline Ref<Order> _selected;

    Ref<Squad> _squad;
    std::optional<int> _plannedTime; ///< set while Rearm has changed the time of m_timer
};
