/*
 * Fills the window with a cell for each reward and pays out the one that the player chooses. In a
 * cell, the choice keeps the full reward and works out the part that fits the bank, while the
 * display draws that part. Bank and storage events draw the cells again, so the amounts follow the
 * free room. Choosing sends the request, pays the bank and publishes the collect event, on which
 * the window closes.
 */
#include "world/mission/DailyMissionRewards.h"

#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "engine/ui/widget/Button.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <vector>

using Quorvel::RequestManager;

namespace ZerkavonsDailyMission
{
void DailyMissionResultDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    const auto mission = Session::MissionCurrent();
    if (!mission || !m_rewardsRoot || !m_rewardTemplate)
        return;
    for (const MissionReward& reward : mission->m_rewards)
        if (auto* const choice = Instantiate(*m_rewardTemplate, m_rewardsRoot.Get()).GetComponent<DailyMissionRewardChoice>())
            choice->UpdateWithMissionReward(reward);
    // Must follow the loop: UpdateDisplay reads the rewards back from the cells, not from the
    // mission.
    UpdateDisplay();
}

void DailyMissionResultDisplay::UpdateDisplay()
{
    if (!m_rewardsRoot)
        return;
    std::vector<CurrencyType> full;
    for (const auto& choice : m_rewardsRoot->GetComponentsInChildren<DailyMissionRewardChoice>())
    {
        const MissionReward reward = choice->Fitting();
        // Nothing fits, so the currency is named in the text about full storages.
        if (reward.m_amount == 0)
            full.push_back(reward.m_currencyType);
        if (auto* const display = choice->GetComponent<DailyMissionRewardDisplay>())
            display->UpdateWithMissionReward(reward);
    }
    OptionalParts::Write(m_fullStorages, Money::FullText(full));
}

void DailyMissionResultDisplay::HandleEvent(const DailyMissionRewardCollectEvent&)
{
    PopupSystem::ClosePopup(true);
}

void DailyMissionRewardDisplay::UpdateWithMissionReward(const MissionReward& p_reward)
{
    OptionalParts::Draw(m_image, Money::Portrait(p_reward.m_currencyType));
    OptionalParts::Write(m_amount, Quorvel::Utils::GroupNumberSeparated(p_reward.m_amount));
    if (m_take)
        m_take->m_interactable = p_reward.m_amount > 0;
}

// Changes only the amount of a copy: a reward of 500 with room for 200 gives 200. The full 500
// stays in _reward, so the result can grow once there is more room.
MissionReward DailyMissionRewardChoice::Fitting() const
{
    MissionReward reward = _reward;
    const Price price(reward.m_currencyType, reward.m_amount);
    reward.m_amount = Session::UserCurrent()->Bank().Fitting(price).Value(reward.m_currencyType);
    return reward;
}

void DailyMissionRewardChoice::ChooseReward()
{
    // Worked out again at the moment of the choice, because this amount is what the bank receives.
    // The request carries only the reward's id.
    const MissionReward reward = Fitting();
    if (reward.m_amount == 0)
        return;
    RequestManager::BatchEvent("mission_rewards", Value::Of({{"reward_id", _reward.m_id}}));
    RequestManager::BatchEvent("mission_status");
    RequestManager::BatchSend();
    if (const auto& mission = Session::MissionCurrent())
        mission->m_rewards.clear(); // so that the player can't choose again before the reply arrives
    // Add sends no event: the bars show the reward when its coins land.
    Session::UserCurrent()->Bank().Add(reward.m_currencyType, reward.m_amount, false);
    // Published after the payment, so that listeners find the bank changed and the mission's
    // rewards empty.
    NotificationSystem::Publish(DailyMissionRewardCollectEvent{Owner().Position(), reward.m_amount, reward.m_currencyType});
}
} // namespace ZerkavonsDailyMission
