#pragma once
// The events of the daily mission.
#include "economy/Money.h"

#include <glm/vec3.hpp>

namespace ZerkavonsDailyMission
{
/// The session's mission was read from the server.
struct DailyMissionUpdateEvent
{
};

/// The player has chosen a reward.
struct DailyMissionRewardCollectEvent
{
    glm::vec3 m_origin{0}; ///< position of the reward's cell, in pixels of the screen
    int m_quantity = 0;
    CurrencyType m_currency = CurrencyType::Freemium1;
};
} // namespace ZerkavonsDailyMission
