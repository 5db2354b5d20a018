/*
 * Passes a screen view on to the web analytics, but only once the current user has finished the
 * tutorial.
 */
#include "services/ScreenView.h"

#include "engine/platform/WebAnalytics.h"
#include "session/SessionState.h"
#include "session/User.h"

void ScreenView::Log(const std::string& p_screen, const std::map<int, std::string>& p_dimensions)
{
    if (Session::UserCurrent()->IsTutorialDone())
        WebAnalytics::LogScreen(p_screen, p_dimensions);
}
