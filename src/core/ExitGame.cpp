/*
 * Closes the popups, then either reboots the session or, without m_reboot, checks the local
 * notification and quits.
 */
#include "core/ExitGame.h"

#include "core/PopupSystem.h"
#include "engine/platform/Application.h"
#include "net/AutoLogout.h"
#include "session/Session.h"

void ExitGame::Exit()
{
    PopupSystem::CloseAllPopups();
    if (m_reboot)
        return Session::Reboot(false, false, false);
    AutoLogout::CheckLocalNotification();
    Application::Quit();
}
