/*
 * Looks once a second for unread attacks and opens the popup of recent ones when nothing else is
 * in the way. The date in m_replayNewFilter links the steps: DefenseLogDisplay uses it to tell
 * whether there is anything to show and then to fill the popup, and only afterwards does it move
 * forward.
 */
#include "plan/log/Report.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"
#include "plan/log/DefenseLogDisplay.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ScreenView.h"
#include "session/Session.h"

void Report::Start()
{
    StartRoutine(UpdateReportDisplay());
    if (Session::State() == UserState::EditingPassive && Session::UserCurrent()->IsTutorialDone())
        Session::RefreshReport(Session::MapCurrent(), true);
}

Routine Report::UpdateReportDisplay()
{
    while (true)
    {
        ShowReportDisplay();
        co_await Seconds(1);
    }
}

bool Report::CanShow()
{
    const User& user = *Session::UserCurrent();
    const TutorialState state = user.TutoState();
    return (state == TutorialState::Done || state == TutorialState::Step06_WatchingReplay) && user.m_replayNew && !user.m_postTuto &&
           !PopupSystem::DisplayingPopup() && !Session::LeagueResult() && !CameraFade::Loading();
}

void Report::ShowReportDisplay()
{
    if (!CanShow())
        return;
    User& user = *Session::UserCurrent();
    // Cleared before the checks below, so an attempt that ends early is not repeated every second;
    // the next one waits until the flag is set again.
    user.m_replayNew = false;
    if (!DefenseLogDisplay::HasRecent(user.m_replayNewFilter))
        return; // the only new attack was that of the tutorial
    const bool isTutorial = !user.IsTutorialDone();
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupDefenseLogsRecent"));
    if (!popup)
        return;
    // Has to run before the popup is shown and before the filter moves on, or the log would miss
    // the very entries it was opened for.
    if (auto* const log = popup->GetComponentInChildren<DefenseLogDisplay>(true))
        log->SetTimestampFilter(user.m_replayNewFilter);
    ScreenView::Log("Replay Popup");
    AudioGlobalEmitter::PostEvent("UI_PopUp");
    PopupSystem::ShowPopup(popup, BlurMode::Normal, false, isTutorial);
    user.m_replayNewFilter = isTutorial ? Quorvel::Utils::Timestamp(true) : user.m_replayTimestampLastReceived;
    user.SaveUserPref();
}

void ReportSwitch::ShowReport(bool p_show)
{
    for (const auto& part : m_reportUI)
        if (part)
            part->SetActive(p_show);
}
