/*
 * Draws the daily mission in one of three states, which UpdateDisplay picks: completed, waiting
 * for the next mission, or in progress. Mission events, the end of the countdown and some
 * animation callbacks lead back to it, so it first resets the parts that the states share. New
 * points pass through ShowProgress, which compares the mission's points with the static count last
 * shown; if they complete the mission, the chest fills only after the pips have lit up. The chest
 * opens and closes by animator triggers, and its animation calls back to show the reward window,
 * remove the pips and update the button.
 */
#include "world/mission/DailyMissionStatusDisplay.h"

#include "base/view/TimerDisplay.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "core/look/ColorPalette.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "world/DailyMission.h"
#include "world/mission/DailyMissionObjectiveDisplay.h"

#include <utility>

using Quorvel::LanguageManager;
using namespace OptionalParts;

void DailyMissionStatusDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

// --- Events ---

void DailyMissionStatusDisplay::HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent&)
{
    // On a chest that isn't full, the trigger could stay set and close the chest at a later
    // opening.
    if (m_animator && m_animator->GetBool("IsFull"))
        CloseChest();
}

void DailyMissionStatusDisplay::HandleEvent(const PopupDisplayedEvent&)
{
    const auto& mission = Session::MissionCurrent();
    if (!_reward || !mission || !mission->Completed())
        return;
    // Cleared first, so that one opening of the reward window closes the chest at most once from
    // here.
    _reward = false;
    CloseChest();
}

void DailyMissionStatusDisplay::HandleEvent(const WorldMapDismissPopupEvent&)
{
    if (_popup)
        Destroy(_popup.Get());
}

void DailyMissionStatusDisplay::HandleEvent(const BackButtonEvent& p_event)
{
    // The order matters: the event is taken only while the info popup is open, and is otherwise
    // left to other listeners.
    if (_popup && p_event.Take())
        Destroy(_popup.Get());
}

// --- Display ---

void DailyMissionStatusDisplay::UpdateDisplay()
{
    const auto mission = Session::MissionCurrent();
    Show(m_root, mission != nullptr);
    if (!mission)
        return;
    if (m_background)
        m_background->SetEnabled(true);
    Show(m_rewardButton, false);
    Show(m_iconGlow, false);
    Show(m_objectiveRoot, true);
    // A countdown from an earlier call would go on writing its time over the new state's text.
    _countDown.Stop();
    // Points not yet shown rule out the first two states. A mission that was just completed
    // therefore goes to ShowProgress, which clears m_shouldAnimate, and reaches ShowCompleted
    // through OnAnimationCompleteEnd.
    if (mission->Completed() && !m_shouldAnimate)
        ShowCompleted();
    else if (!mission->Ongoing() && mission->TimeUntilNext() > 0 && !m_shouldAnimate)
        ShowWaiting(mission);
    else
        ShowProgress(*mission);
}

void DailyMissionStatusDisplay::ShowCompleted()
{
    UpdateInfo(*Session::MissionCurrent(), false);
    SetChest(true, 1);
    // With no pips left to shrink, the chest jumps straight to its full state. Otherwise each pip
    // plays its end animation first.
    if (_isFullyReset)
    {
        if (m_animator)
            m_animator->CrossFade("Full", 0);
        if (m_background)
            m_background->SetEnabled(false);
    }
    else
    {
        constexpr float kBetween = 0.15f;
        float delay = 0;
        // The exchange passes the old delay and stores the next, so the pips shrink after 0, 0.15,
        // 0.3 seconds and so on.
        for (const auto& objective : Objectives())
            objective->Reset(std::exchange(delay, delay + kBetween));
    }
    Show(m_iconGlow, true);
    Write(m_nextMission, "");
    Show(m_rewardButton, true);
}

void DailyMissionStatusDisplay::ShowWaiting(const std::shared_ptr<DailyMission>& p_mission)
{
    UpdateInfo(*p_mission, true);
    SetChest(false, 0);
    if (m_nextMission)
        _countDown = StartRoutine(CountDown(p_mission));
}

// Holds the mission by a shared pointer of its own, since the session may replace its mission
// during a wait. The text is checked again after each wait for the same reason: it may be gone by
// then.
Routine DailyMissionStatusDisplay::CountDown(std::shared_ptr<DailyMission> p_mission)
{
    constexpr float kPeriod = 0.5f;
    while (m_nextMission && p_mission->TimeUntilNext() > 0)
    {
        m_nextMission->m_text = TimerDisplay::StringForTime(p_mission->TimeUntilNext(), true, false);
        co_await Seconds(kPeriod);
    }
    // The time has run out, so UpdateDisplay no longer picks the waiting state for this mission.
    UpdateDisplay();
}

/// Also called for a completed mission whose last points haven't been shown yet.
void DailyMissionStatusDisplay::ShowProgress(const DailyMission& p_mission)
{
    constexpr float kBetween = 0.5f, kUntilFull = 2.5f;
    Write(m_nextMission, "");
    SetChest(false, 1);
    UpdateInfo(p_mission, false);
    MakeObjectives(p_mission.m_missionPointsGoal);
    float delay = 0;
    int index = 0;
    for (const auto& objective : Objectives())
    {
        // With 2 points shown before and 5 now, pips 2, 3 and 4 are new and light up after 0.5, 1
        // and 1.5 seconds. The others are set at once.
        const bool isNew = index >= _lastMissionPoints && index < p_mission.m_missionPoints && m_shouldAnimate;
        delay = isNew ? delay + kBetween : 0;
        objective->SetCompleted(index < p_mission.m_missionPoints, isNew, delay);
        ++index;
    }
    // In a completed mission no unlit pips follow the new ones, so delay still holds the last new
    // pip's delay: 1.5 seconds there means that the chest fills after 4. Exchanging the flag keeps
    // later updates from animating the same points again.
    if (std::exchange(m_shouldAnimate, false) && p_mission.Completed())
    {
        _isFullyReset = false;
        CallLater("OnAnimationCompleteEnd", delay + kUntilFull);
    }
    // Static, so the next map compares with it too. A new mission with 0 points sets it back to 0.
    _lastMissionPoints = p_mission.m_missionPoints;
}

void DailyMissionStatusDisplay::UpdateInfo(const DailyMission& p_mission, bool p_isWaiting)
{
    if (!m_info)
        return;
    if (p_isWaiting)
    {
        m_info->m_text = LanguageManager::GetStringForKey("daily.info.timerup");
        return;
    }
    // Points beyond the goal count as none left: a goal of 10 with 12 points gives 0, not -2.
    const int rest = std::max(p_mission.m_missionPointsGoal - p_mission.m_missionPoints, 0);
    const std::string number = Quorvel::Utils::GetSizeString(
        static_cast<int>(m_info->m_fontSize) + 6, Quorvel::Utils::GetColorString(ColorPalette::Get("UnitPlayer"), std::to_string(rest)));
    m_info->m_text = IconQuads::WriteQuadsClass(LanguageManager::GetStringForKey("daily.info.ongoing", {{"[NI]", number}}));
}

void DailyMissionStatusDisplay::SetChest(bool p_isFull, float p_saturation)
{
    if (!m_animator)
        return;
    // The animator also serves as the store of this state: the handler of the collect event reads
    // IsFull back from it.
    m_animator->SetBool("IsFull", p_isFull);
    m_animator->SetFloat("Saturation", p_saturation);
}

// --- The pips ---

std::vector<std::shared_ptr<DailyMissionObjectiveDisplay>> DailyMissionStatusDisplay::Objectives() const
{
    if (!m_objectiveRoot)
        return {};
    return m_objectiveRoot->GetComponentsInChildren<DailyMissionObjectiveDisplay>(true);
}

/// Creates new pips when their number is wrong.
void DailyMissionStatusDisplay::MakeObjectives(int p_goal)
{
    constexpr int kMost = 50; // more pips wouldn't fit the row, and a damaged goal could fill the memory
    const int count = std::min(p_goal, kMost);
    // The right number of pips is kept, so ordinary updates don't rebuild the row. Otherwise all
    // are replaced: a goal going from 5 to 8 removes five and makes eight.
    if (!m_objectiveRoot || !m_objectiveTemplate || static_cast<int>(Objectives().size()) == count)
        return;
    RemoveObjectives();
    for (int i = 0; i < count; ++i)
        Instantiate(*m_objectiveTemplate, m_objectiveRoot.Get());
}

void DailyMissionStatusDisplay::RemoveObjectives()
{
    for (const auto& objective : Objectives())
    {
        objective->Owner().SetActive(false);
        Destroy(&objective->Owner());
    }
}

// --- The chest ---

void DailyMissionStatusDisplay::TapChest()
{
    m_rewardButton && m_rewardButton->IsActive() ? OpenChest() : DisplayInfoPopup();
}

void DailyMissionStatusDisplay::OpenChest()
{
    if (!m_animator)
        return;
    m_animator->ResetTrigger("TriggerClose"); // it stays set until a transition uses it
    m_animator->SetTrigger("TriggerOpen");
}

void DailyMissionStatusDisplay::CloseChest()
{
    if (m_animator)
        m_animator->SetTrigger("TriggerClose");
}

void DailyMissionStatusDisplay::DisplayInfoPopup()
{
    const auto& mission = Session::MissionCurrent();
    if (!m_infoPopup || !mission || mission->Completed() || _popup)
        return;
    // Must come before the new copy is made: this class hears the event too and destroys _popup,
    // so the other order could close the new popup at once.
    NotificationSystem::Publish(WorldMapDismissPopupEvent());
    _popup = Instantiate(*m_infoPopup, &Owner());
}

void DailyMissionStatusDisplay::AnimationEvent_DisplayResultPopup()
{
    if (!m_resultPopup)
        return;
    PopupSystem::CreateAndShowPopup(m_resultPopup, BlurMode::Dark, false, false);
    _reward = true; // only now, because the opening of the popup also publishes PopupDisplayedEvent
}

void DailyMissionStatusDisplay::AnimationEvent_EnableRewardButtonButton(int p_enable)
{
    const auto& mission = Session::MissionCurrent();
    // The closing chest has hidden the pips. If the next mission arrived before that, nothing else shows them again.
    if (p_enable != 0 && mission && !mission->Completed())
        return UpdateDisplay();
    // Once a reward was taken, the mission has no rewards until the server's reply.
    Show(m_rewardButton, p_enable != 0 && mission && !mission->m_rewards.empty());
}

void DailyMissionStatusDisplay::AnimationEvent_ClearMissionPoint()
{
    if (m_background)
        m_background->SetEnabled(false);
    Show(m_objectiveRoot, false);
    const auto& mission = Session::MissionCurrent();
    // A completed mission keeps its full chest; in other cases it turns empty and grey along with
    // the removal of the pips.
    if (!mission || !mission->Completed())
        SetChest(false, 0);
    RemoveObjectives();
    // From now on ShowCompleted shows the full chest directly, as there are no pips left to
    // shrink.
    _isFullyReset = true;
}

void DailyMissionStatusDisplay::OnAnimationCompleteEnd()
{
    AudioGlobalEmitter::PostEvent("UI_ChestAvailable");
    // ShowProgress cleared m_shouldAnimate before it scheduled this call, so a mission that is
    // still completed now gets its full chest and reward button, unless new points have come in.
    UpdateDisplay();
}
