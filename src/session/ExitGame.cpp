#include "session/ExitGame.h"

#include "engine/platform/Application.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"
#include "start/AutoLogout.h"

void ExitGame::Exit()
{
    PopupSystem::CloseAllPopups();
    if (m_reboot)
        return Session::Reboot(false, false, false);
    AutoLogout::CheckLocalNotification();
    Application::Quit();
}
