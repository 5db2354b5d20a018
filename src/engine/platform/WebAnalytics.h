#pragma once
// The web-analytics service: which screens players see, and who they are. Its stand-in only notes the calls in the journal.
#include "engine/platform/ServiceCalls.h"

#include <string>

class WebAnalytics
{
public:
    static void LogScreen(const std::string& p_screen) { ServiceCalls::Note("screen " + p_screen); }
    static void SetUserId(const std::string& p_id) { ServiceCalls::Note("analytics user " + p_id); }
};
