/*
 * Closes all popups on both paths, then hands over to AutoLogout::SaveAndReboot or checks the
 * local notification and quits.
 */
#include "session/ExitGame.h"

#include "engine/platform/Application.h"
#include "presentation/popup/PopupSystem.h"
#include "start/AutoLogout.h"

void ExitGame::Exit()
{
    PopupSystem::CloseAllPopups();
    if (m_reboot)
        return AutoLogout::SaveAndReboot();
    AutoLogout::CheckLocalNotification();
    Application::Quit();
}
