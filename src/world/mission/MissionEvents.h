#pragma once
// What is told about the daily mission.
#include "economy/Money.h"

#include <glm/vec3.hpp>

namespace ZerkavonsDailyMission
{
/// The session's mission is another one, or its points changed.
struct DailyMissionUpdateEvent
{
};

/// The player has picked his reward.
struct DailyMissionRewardCollectEvent
{
    glm::vec3 m_origin{0}; ///< place of the reward's button in the world
    int m_quantity = 0;
    CurrencyType m_currency = CurrencyType::Freemium1;
};
} // namespace ZerkavonsDailyMission
