#include "world/mission/DailyMissionRewards.h"

#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <vector>

using Quorvel::RequestManager;

namespace ZerkavonsDailyMission
{
namespace
{
/// The part of the reward that the camp has room for: the player gets only this.
MissionReward Fitting(MissionReward p_reward)
{
    const Price price(p_reward.m_currencyType, p_reward.m_amount);
    p_reward.m_amount = Session::UserCurrent()->Bank().Fitting(price).Value(p_reward.m_currencyType);
    return p_reward;
}
} // namespace

void DailyMissionResultDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    const auto mission = Session::MissionCurrent();
    if (!mission || !m_rewardsRoot || !m_rewardTemplate)
        return;
    std::vector<CurrencyType> full;
    for (const MissionReward& offered : mission->m_rewards)
    {
        const MissionReward reward = Fitting(offered);
        if (reward.m_amount == 0)
            full.push_back(reward.m_currencyType);
        SceneObject& cell = Instantiate(*m_rewardTemplate, m_rewardsRoot.Get());
        if (auto* const display = cell.GetComponent<DailyMissionRewardDisplay>())
            display->UpdateWithMissionReward(reward);
        if (auto* const choice = cell.GetComponent<DailyMissionRewardChoice>())
            choice->UpdateWithMissionReward(offered);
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
}

void DailyMissionRewardChoice::ChooseReward()
{
    RequestManager::BatchEvent("mission_rewards", Value::Of({{"reward_id", _reward.m_id}}));
    RequestManager::BatchEvent("mission_status");
    RequestManager::BatchSend();
    if (const auto& mission = Session::MissionCurrent())
        mission->m_rewards.clear(); // so that the player can't choose again before the reply arrives
    // Add sends no event: the bars show the reward when its coins land.
    const MissionReward reward = Fitting(_reward);
    Session::UserCurrent()->Bank().Add(reward.m_currencyType, reward.m_amount, false);
    NotificationSystem::Publish(DailyMissionRewardCollectEvent{Owner().Position(), reward.m_amount, reward.m_currencyType});
}
} // namespace ZerkavonsDailyMission
