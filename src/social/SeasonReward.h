#pragma once
// The reward of a season flies to the bars of its currencies.
#include "core/event/NotificationSystem.h"
#include "economy/Price.h"
#include "engine/render/Graphics.h"
#include "events/SessionEvents.h"

#include <glm/vec3.hpp>

namespace SeasonReward
{
/// Makes the coins of each currency fly from p_position on the screen to their bar. The bank already has the money, but the bar adds it
/// when the coins land. Each further currency starts one line lower.
template <class TCollectEvent>
void SendFrom(const glm::vec3& p_position, const Price& p_reward)
{
    constexpr float kLine = 0.07f; ///< height of a line, in screen heights
    glm::vec3 from = p_position;
    for (const Money& money : p_reward.m_values)
        if (money.m_value > 0)
        {
            NotificationSystem::Publish(TCollectEvent{from, money.m_value, money.m_currency});
            NotificationSystem::Publish(BankUpdateEvent{money.m_currency}); // the bar showed the reward, and now leaves it out
            from.y -= kLine * static_cast<float>(Graphics::Size().y);
        }
}
} // namespace SeasonReward
