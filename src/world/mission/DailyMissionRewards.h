#pragma once
// The window in which the player chooses the reward for a completed mission, and its cells.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"
#include "events/SessionEvents.h"
#include "world/DailyMission.h"
#include "world/mission/MissionEvents.h"

#include <memory>

class Button;
class Image;
class Text;

namespace ZerkavonsDailyMission
{
/// Shows a cell for each reward of the session's mission, with the amount that the camp has room for. Needs a canvas in Overlay mode: coins
/// start at a cell, and their start is given in pixels of the screen.
class DailyMissionResultDisplay
    : public Component,
      public Hears<DailyMissionResultDisplay, DailyMissionRewardCollectEvent, BankUpdateEvent, StorageUpgradeEvent>
{
public:
    Ref<SceneObject> m_rewardsRoot;
    std::shared_ptr<SceneObject> m_rewardTemplate;
    Ref<Text> m_fullStorages; ///< names the currencies that the camp has no room for

    void Start() override;
    void HandleEvent(const DailyMissionRewardCollectEvent&);
    void HandleEvent(const BankUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const StorageUpgradeEvent&) { UpdateDisplay(); }

private:
    void UpdateDisplay();

    BOOST_DESCRIBE_CLASS(DailyMissionResultDisplay, (Component), (m_rewardsRoot, m_rewardTemplate, m_fullStorages), (), ())
};

class DailyMissionRewardDisplay : public Component
{
public:
    Ref<Image> m_image;
    Ref<Text> m_amount;
    Ref<Button> m_take; ///< can't be used while the amount is 0

    void UpdateWithMissionReward(const MissionReward& p_reward);

private:
    BOOST_DESCRIBE_CLASS(DailyMissionRewardDisplay, (Component), (m_image, m_amount, m_take), (), ())
};

class DailyMissionRewardChoice : public Component
{
public:
    void UpdateWithMissionReward(const MissionReward& p_reward) { _reward = p_reward; }
    /// The part of the reward that the camp has room for: the player gets only this.
    MissionReward Fitting() const;
    /// Bound to the cell's button. Does nothing when the camp has no room for the reward, so that the player can take it later.
    void ChooseReward();

private:
    MissionReward _reward;

    BOOST_DESCRIBE_CLASS(DailyMissionRewardChoice, (Component), (ChooseReward), (), ())
};
} // namespace ZerkavonsDailyMission
