#pragma once
// What sequences tell the analytics services: how far players come in a tutorial, for instance.
#include <boost/describe/class.hpp>
#include <string>

class AnalyticsMethods
{
public:
    static void AnalyticsEvent(const std::string& p_category, const std::string& p_action);
    /// A screen for the web's service, an event for the publisher's; an empty name is not sent.
    static void AnalyticsScreen(const std::string& p_screen, const std::string& p_screenVasko);

private:
    BOOST_DESCRIBE_CLASS(AnalyticsMethods, (), (AnalyticsEvent, AnalyticsScreen), (), ())
};
