#pragma once
// Draws the order that the player is dragging from a squad during a battle. No scene has it yet.
#include "engine/object/Color.h"
#include "plan/order/ActiveOrderType.h"

#include <glm/vec3.hpp>
#include <memory>
#include <optional>

class SquadGroup;

/// Another kind of order is shown.
struct UpdateActiveOrderTypeEvent
{
    ActiveOrderType m_type = ActiveOrderType::Normal;
};

class ActiveOrderSystem
{
public:
    /// Where the order points now.
    static glm::vec3 ActiveOrderPosition() { return glm::vec3(0); }
    /// The squad at which the player aims a charge; null when there is none.
    static std::shared_ptr<SquadGroup> ChargeGroupTargeted() { return nullptr; }
    /// The charge's value means nothing.
    static void ChangeActiveOrder(ActiveOrderType, float /*p_chargeMax*/) {}
    /// Colours that are none stay as they are.
    static void ColorActiveOrderDisplay(const std::optional<Color>& /*p_lit*/, const std::optional<Color>& /*p_unlit*/,
                                        const std::optional<Color>& /*p_shadow*/)
    {
    }
};
