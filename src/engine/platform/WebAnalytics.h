#pragma once
// The web-analytics service: which screens players see, what they do, and who they are. Its stand-in only notes the calls in the journal.
#include "engine/platform/ServiceCalls.h"

#include <map>
#include <string>

class WebAnalytics
{
public:
    /// With custom dimensions by their number.
    static void LogScreen(const std::string& p_screen, const std::map<int, std::string>& p_dimensions = {})
    {
        std::string call = "screen " + p_screen;
        for (const auto& [number, text] : p_dimensions)
            call += " " + std::to_string(number) + "=" + text;
        ServiceCalls::Note(std::move(call));
    }
    static void LogEvent(const std::string& p_category, const std::string& p_action)
    {
        ServiceCalls::Note("event " + p_category + " " + p_action);
    }
    static void SetUserId(const std::string& p_id) { ServiceCalls::Note("analytics user " + p_id); }
};
