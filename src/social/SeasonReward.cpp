/*
 * Announces the balance without a reward: with 500 in the bank and a reward of 120, it publishes
 * 380.
 */
#include "social/SeasonReward.h"

#include "base/collect/CollectEvents.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

void SeasonReward::HoldBack(const Money& p_money)
{
    const int before = std::max(0, Session::UserCurrent()->Bank().Get(p_money.m_currency) - p_money.m_value);
    NotificationSystem::Publish(CurrencyCollectedEvent{p_money.m_currency, before});
}
