/*
 * Passes names given by sequences straight on to the analytics services and keeps no state.
 */
#include "sequence/library/AnalyticsMethods.h"

#include "engine/platform/WebAnalytics.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "session/debug/LogDisplay.h"

void AnalyticsMethods::AnalyticsEvent(const std::string& p_category, const std::string& p_action)
{
    WebAnalytics::LogEvent({p_category, p_action});
}

void AnalyticsMethods::AnalyticsScreen(const std::string& p_screen, const std::string& p_screenVasko)
{
    // Logged before the tests for empty names, so in debug mode both names show up even if one of
    // them, or neither, is sent.
    if (TrackingAnalytics::Debug())
        LogDisplay::Log("ScreenName: " + p_screen + "\nVasko Event: " + p_screenVasko);
    if (!p_screen.empty())
        WebAnalytics::LogScreen(p_screen);
    if (!p_screenVasko.empty())
        VaskoAnalytics::FireEvent(p_screenVasko);
}
