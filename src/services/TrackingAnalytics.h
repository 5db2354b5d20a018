#pragma once
// Tells the analytics services what the player does. Nothing is measured yet.
#include "engine/platform/ServiceCalls.h"

#include <string_view>

class TrackingAnalytics
{
public:
    static inline bool m_debug = false; ///< the names of screens and events are logged, too

    static void StartTimer(std::string_view /*p_category*/, std::string_view /*p_name*/, std::string_view /*p_label*/) {}
    static void LogTimer(std::string_view /*p_category*/, std::string_view /*p_name*/, std::string_view /*p_label*/) {}
    /// Of the attribution service, which rests during a battle.
    static void EnableAttribution(bool p_enable) { ServiceCalls::Note(p_enable ? "attribution on" : "attribution off"); }
    /// Gives the player a new temporary id.
    static void ClearLocalData() {}
};
