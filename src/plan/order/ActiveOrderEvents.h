#pragma once
// Events about live orders (see ActiveOrderSystem).
#include "army/ActiveOrderType.h"
#include "engine/object/Color.h"

#include <memory>

class SceneObject;
class SquadGroup;

/// The player has given an order. The squad may be unable to follow it.
struct ActiveOrderEvent
{
};

/// Another kind of order is shown.
struct UpdateActiveOrderTypeEvent
{
    ActiveOrderType m_type = ActiveOrderType::Normal;
};

// --- The charge of the selected hero. Every group may be null ---

struct ChargeGroupTargetedEvent
{
    std::shared_ptr<SquadGroup> m_groupTargeted;
    std::shared_ptr<SquadGroup> m_previousGroupTargeted;
    Color m_improvedChargeColor; ///< set, like the distance, only for heroes with an improved charge
    float m_improvedChargeDistance = 0;
};

/// The charge was held on its target long enough. Without m_complete: the last complete charge has ended, perhaps some time ago.
struct ChargeCompleteEvent
{
    std::shared_ptr<SquadGroup> m_groupTargeted;
    bool m_complete = false;
};

/// Published in every frame with a target, for heroes with m_updateCharge.
struct ChargeUpdateEvent
{
    std::shared_ptr<SquadGroup> m_groupTargeted;
};

/// Published in every frame while the selected hero has an improved charge: groups farther away than the distance are marked.
struct ImprovedChargeUpdateEvent
{
    Color m_improvedChargeColor;
    float m_improvedChargeDistance = 0;
    std::shared_ptr<SceneObject> m_template; ///< of the mark on those groups; may be null
};
