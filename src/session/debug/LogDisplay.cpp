/*
 * Gathers entries in one static text, which the "Analytics" window draws.
 */
#include "session/debug/LogDisplay.h"

#include "engine/debug/DebugWindows.h"
#include "services/analytics/TrackingAnalytics.h"

#include <imgui.h>

void LogDisplay::Start()
{
    DebugWindows::Add("Analytics", &LogDisplay::Draw);
}

void LogDisplay::Log(const std::string& p_text)
{
    _text += p_text + "\n-----------\n";
}

void LogDisplay::Draw()
{
    if (!TrackingAnalytics::Debug())
        return;
    static std::size_t shown = 0;
    ImGui::TextUnformatted(_text.data(), _text.data() + _text.size());
    // Scrolls to the end only when the text has changed, so that one can scroll back in between.
    if (std::exchange(shown, _text.size()) != _text.size())
        ImGui::SetScrollHereY(1);
}
