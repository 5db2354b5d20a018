#pragma once
// What the live orders of a battle tell the squads, and whoever shows them.
#include "army/ActiveOrderType.h"
#include "engine/object/Color.h"

#include <memory>

class SceneObject;
class SquadGroup;

/// The player has given one.
struct ActiveOrderEvent
{
};

/// Another kind of order is shown.
struct UpdateActiveOrderTypeEvent
{
    ActiveOrderType m_type = ActiveOrderType::Normal;
};

// --- The charge of the selected hero, while the order is dragged. Every group may be null ---

struct ChargeGroupTargetedEvent
{
    std::shared_ptr<SquadGroup> m_groupTargeted;
    std::shared_ptr<SquadGroup> m_previousGroupTargeted;
    Color m_improvedChargeColor; ///< this and the distance only for heroes with an improved charge
    float m_improvedChargeDistance = 0;
};

/// The order was held on its target long enough, or is no longer.
struct ChargeCompleteEvent
{
    std::shared_ptr<SquadGroup> m_groupTargeted;
    bool m_complete = false;
};

/// In every frame with a target, for heroes who ask for it.
struct ChargeUpdateEvent
{
    std::shared_ptr<SquadGroup> m_groupTargeted;
};

/// In every frame with a selected hero whose charge is improved: squads farther from his than this show it.
struct ImprovedChargeUpdateEvent
{
    Color m_improvedChargeColor;
    float m_improvedChargeDistance = 0;
    std::shared_ptr<SceneObject> m_template; ///< of the sign on those squads; may be null
};
