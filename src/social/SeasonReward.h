#pragma once
// The reward of a season flies to the bars of its currencies.
#include "core/event/NotificationSystem.h"
#include "economy/Price.h"

#include <glm/vec3.hpp>

namespace SeasonReward
{
/// The bank has it already: its bar goes back to the balance before, until the money lands there.
void HoldBack(const Money& p_money);

/// TCollectEvent makes it fly from this point of the screen.
template <class TCollectEvent>
void SendFrom(const glm::vec3& p_position, const Price& p_reward)
{
    for (const Money& money : p_reward.m_values)
        if (money.m_value > 0)
        {
            HoldBack(money);
            NotificationSystem::Publish(TCollectEvent{p_position, money.m_value, money.m_currency});
        }
}
} // namespace SeasonReward
