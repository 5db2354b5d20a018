/*
 * Writes the calls to the attribution service into the journal, one entry each. The switch
 * silences only tracked events: starting and switching are noted even while it is off.
 */
#include "engine/platform/Attribution.h"

#include "engine/platform/ServiceCalls.h"

#include <fmt/format.h>

std::shared_ptr<Attribution> Attribution::MakeOwn()
{
    return std::make_shared<LocalAttribution>();
}

void LocalAttribution::Start(const std::string& p_environment)
{
    ServiceCalls::Note("attribution start " + p_environment);
}

void LocalAttribution::SetEnabled(bool p_enabled)
{
    _enabled = p_enabled;
    ServiceCalls::Note(p_enabled ? "attribution on" : "attribution off");
}

void LocalAttribution::TrackEvent(const AttributionEvent& p_event)
{
    if (!_enabled)
        return;
    // An event "buy" with the parameter item=gem and a revenue of 4.99 in EUR gives "attribution
    // buy item=gem revenue=4.99 EUR".
    std::string call = "attribution " + p_event.m_name;
    for (const auto& [name, text] : p_event.m_callbackParameters)
        call += fmt::format(" {}={}", name, text);
    // The currency code decides, not the amount: a revenue of 0 with a code is written too.
    if (!p_event.m_currencyCode.empty())
        call += fmt::format(" revenue={} {}", p_event.m_revenue, p_event.m_currencyCode);
    ServiceCalls::Note(std::move(call));
}
