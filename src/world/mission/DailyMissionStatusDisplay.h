#pragma once
// The chest of the daily mission on the world map: a pip for each point of the goal, a countdown to the next mission, and the button for
// the reward. Points from a battle light up one by one when the map opens next.
//
// Its animator needs the bool "IsFull", the float "Saturation", the triggers "TriggerOpen" and "TriggerClose" and the state "Full".
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "world/mission/MissionEvents.h"

#include <memory>

class Animator;
class Image;
class Text;

class DailyMissionObjectiveDisplay;
namespace ZerkavonsDailyMission
{
class DailyMission;
}

class DailyMissionStatusDisplay
    : public Component,
      public Hears<DailyMissionStatusDisplay, ZerkavonsDailyMission::DailyMissionUpdateEvent,
                   ZerkavonsDailyMission::DailyMissionRewardCollectEvent, PopupDisplayedEvent, WorldMapDismissPopupEvent, BackButtonEvent>
{
public:
    using DailyMission = ZerkavonsDailyMission::DailyMission;

    // Kept from the end of a battle until the map shows the points.
    static inline bool m_shouldAnimate = false;   ///< the points from the last battle haven't been shown yet
    static inline int m_missionPointAnimated = 0; ///< number of these points; the next raid marker to disappear shows them, too
    static void Forget() { m_shouldAnimate = m_missionPointAnimated = _lastMissionPoints = 0; }

    Ref<SceneObject> m_root;
    Ref<Image> m_icon;
    Ref<Image> m_background; ///< behind the pips
    Ref<SceneObject> m_iconGlow;
    Ref<SceneObject> m_rewardButton;
    Ref<Text> m_nextMission; ///< the countdown, may be absent
    Ref<Text> m_info;        ///< may be absent
    Ref<SceneObject> m_objectiveRoot;
    std::shared_ptr<SceneObject> m_objectiveTemplate; ///< template with a DailyMissionObjectiveDisplay
    Ref<Animator> m_animator;
    std::shared_ptr<SceneObject> m_infoPopup;
    std::shared_ptr<SceneObject> m_resultPopup;

    void Start() override;
    void HandleEvent(const ZerkavonsDailyMission::DailyMissionUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent&);
    void HandleEvent(const PopupDisplayedEvent&);
    void HandleEvent(const WorldMapDismissPopupEvent&);
    void HandleEvent(const BackButtonEvent& p_event);

    void UpdateDisplay();

    // TapChest and OpenChest are bound to buttons.
    /// Opens the chest while its reward can be taken, else shows the info.
    void TapChest();
    void OpenChest();
    void CloseChest();
    void DisplayInfoPopup();

    // Called by the chest's animation, the last one by CallLater.
    void AnimationEvent_DisplayResultPopup();
    void AnimationEvent_EnableRewardButtonButton(int p_enable);
    void AnimationEvent_ClearMissionPoint();
    void OnAnimationCompleteEnd();

private:
    void ShowCompleted();
    void ShowWaiting(const std::shared_ptr<DailyMission>& p_mission);
    void ShowProgress(const DailyMission& p_mission);
    void UpdateInfo(const DailyMission& p_mission, bool p_isWaiting);
    void SetChest(bool p_isFull, float p_saturation);
    void MakeObjectives(int p_goal);
    void RemoveObjectives();
    std::vector<std::shared_ptr<DailyMissionObjectiveDisplay>> Objectives() const;
    Routine CountDown(std::shared_ptr<DailyMission> p_mission);

    static inline int _lastMissionPoints = 0; ///< points that ShowProgress has last shown

    Ref<SceneObject> _popup;   ///< the open copy of m_infoPopup; null when there is none
    bool _reward = false;      ///< the reward window is open; the chest closes after it
    bool _isFullyReset = true; ///< false when ShowCompleted must let the pips shrink away
    RoutineHandle _countDown;

    BOOST_DESCRIBE_CLASS(DailyMissionStatusDisplay, (Component),
                         (m_root, m_icon, m_background, m_iconGlow, m_rewardButton, m_nextMission, m_info, m_objectiveRoot,
                          m_objectiveTemplate, m_animator, m_infoPopup, m_resultPopup, TapChest, OpenChest, CloseChest, DisplayInfoPopup,
                          AnimationEvent_DisplayResultPopup, AnimationEvent_EnableRewardButtonButton, AnimationEvent_ClearMissionPoint,
                          OnAnimationCompleteEnd),
                         (), ())
};
