/*
 * Runs the small dialog that offers the film. Start either destroys the object or draws the closed
 * state; after that, opening and closing both go through SetDialog, which stores the state and
 * redraws from it. PlayVideoHint announces the film, adapts the session and the sound, and opens
 * the link last.
 */
#include "world/outpost/OutpostVideoHint.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/util/DeviceUtils.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "session/SessionState.h"
#include "start/AutoLogout.h"
#include "world/Map.h"
#include "world/outpost/OutpostEvents.h"

using OptionalParts::Show;

void OutpostVideoHint::Start()
{
    const auto map = Session::MapCurrent();
    if (!map || map->m_youtubeHint.empty())
        Destroy(&Owner());
    else
        UpdateDisplay();
}

void OutpostVideoHint::SetDialog(bool p_active)
{
    _dialogActive = p_active;
    UpdateDisplay();
}

void OutpostVideoHint::UpdateDisplay() const
{
    // Drawing the closed state logs nothing, so the view is counted when the dialog opens.
    if (_dialogActive)
        ScreenView::Log("Plan Tips popup", {{GAKey::DimMap, Session::MapCurrent()->m_nameKey}});
    Show(m_iconNotification, !_dialogActive);
    Show(m_cancel, _dialogActive);
    Show(m_dialog, _dialogActive);
    if (_dialogActive && m_dialog && m_dialogPosition)
        m_dialog->SetPosition(m_dialogPosition->Position());
}

void OutpostVideoHint::PlayVideoHint()
{
    constexpr int kLongestFilm = 300; // seconds in the background before the session restarts
    const auto map = Session::MapCurrent();
    if (!map || map->m_youtubeHint.empty())
        return;
    NotificationSystem::Publish(WatchPlanTipsEvent{map});
    // Raised before the link opens, because the game is in the background while the film plays.
    // The 300 seconds allow for 5 minutes.
    AutoLogout::m_thresholdBackgroundReboot = kLongestFilm;
    StartRoutine(HushGame());
    Quorvel::Utils::OpenURL(map->m_youtubeHint);
}

// Holds the sound parameter at 1 for half a second while the link opens, then returns it to 0. As
// a routine, it can wait without holding up PlayVideoHint.
Routine OutpostVideoHint::HushGame()
{
    constexpr float kOpening = 0.5f;
    AudioGlobalEmitter::SetRTPCValue("Screen_loading", 1);
    co_await Seconds(kOpening);
    AudioGlobalEmitter::SetRTPCValue("Screen_loading", 0);
}
