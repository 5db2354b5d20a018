#pragma once
// Functions that send events of sequences to the analytics services: how far players come in a tutorial, for instance.
#include <boost/describe/class.hpp>
#include <string>

class AnalyticsMethods
{
public:
    static void AnalyticsEvent(const std::string& p_category, const std::string& p_action);
    /// Sends p_screen to WebAnalytics and p_screenVasko to VaskoAnalytics. Empty names are not sent.
    static void AnalyticsScreen(const std::string& p_screen, const std::string& p_screenVasko);

private:
    BOOST_DESCRIBE_CLASS(AnalyticsMethods, (), (AnalyticsEvent, AnalyticsScreen), (), ())
};
