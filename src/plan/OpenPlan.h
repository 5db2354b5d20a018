#pragma once
// The button that leads to the defence plan of the map on the screen. It hides during an attack, in a shared replay and where the
// player can't edit plans.
#include "engine/object/Component.h"

class Map;

class OpenPlan : public Component
{
public:
    void Start() override;

    /// Opens the map's selected plan in the editor. In a replay, first selects the index of the attacked plan.
    void Open();

    /// Whether the player holds the outpost that lies on this map.
    static bool OwnOutpost(const std::shared_ptr<Map>& p_map);
    /// Whether the player can edit this map's plans: on own outposts, or everywhere once that is unlocked.
    static bool CanEdit(const std::shared_ptr<Map>& p_map);

private:
    BOOST_DESCRIBE_CLASS(OpenPlan, (Component), (Open), (), ())
};
