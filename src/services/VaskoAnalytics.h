#pragma once
// The publisher's analytics service. Its stand-in only notes the events in the journal.
#include "engine/platform/ServiceCalls.h"

#include <map>
#include <string>

class VaskoAnalytics
{
public:
    /// Starts a session. Once more for each sign-in.
    static void Init() { ServiceCalls::Note("publisher session"); }
    /// Empty texts stand for none.
    static void FireEvent(const std::string& p_eventName, const std::string& p_value = {}, const std::string& p_label = {},
                          const std::map<std::string, std::string>& p_params = {})
    {
        std::string call =
            "publisher event " + p_eventName + (p_value.empty() ? "" : " " + p_value) + (p_label.empty() ? "" : " " + p_label);
        for (const auto& [name, text] : p_params)
            call += " " + name + "=" + text;
        ServiceCalls::Note(std::move(call));
    }
};
