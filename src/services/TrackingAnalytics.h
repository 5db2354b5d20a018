#pragma once
// Tells the analytics services what the player does. Nothing is measured yet.
#include <string_view>

class TrackingAnalytics
{
public:
    static void StartTimer(std::string_view /*p_category*/, std::string_view /*p_name*/, std::string_view /*p_label*/) {}
};
