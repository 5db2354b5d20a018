#pragma once
// The reward of a season flies to the bars of its currencies.
#include "base/collect/CollectEvents.h"
#include "core/event/NotificationSystem.h"
#include "economy/Price.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <glm/vec3.hpp>

namespace SeasonReward
{
/// The bank has it already: the bars show it when it has flown there from this point of the screen.
template <class TCollectEvent>
void SendFrom(const glm::vec3& p_position, const Price& p_reward)
{
    for (const Money& money : p_reward.m_values)
        if (money.m_value > 0)
        {
            const int before = std::max(0, Session::UserCurrent()->Bank().Get(money.m_currency) - money.m_value);
            NotificationSystem::Publish(CurrencyCollectedEvent{money.m_currency, before});
            NotificationSystem::Publish(TCollectEvent{p_position, money.m_value, money.m_currency});
        }
}
} // namespace SeasonReward
