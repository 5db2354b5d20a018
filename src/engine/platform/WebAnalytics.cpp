/*
 * Writes each analytics call as one line of text into the journal of ServiceCalls. All calls go
 * through NoteHit, which drops them unless the tracker given to Start is there.
 */
#include "engine/platform/WebAnalytics.h"

#include "engine/platform/ServiceCalls.h"

#include <fmt/format.h>

namespace
{
Ref<Object> s_tracker;

// Callers build the text before this test, so a dropped hit still costs its formatting.
void NoteHit(std::string p_hit)
{
    if (s_tracker)
        ServiceCalls::Note(std::move(p_hit));
}

// Numbers 1 and 3 with the texts 20 and 35 and the prefix "metric" give " metric1=20 metric3=35".
// The space in front lets an empty map add nothing, and the map's order keeps the line the same
// for equal hits.
std::string Joined(const WebAnalytics::Texts& p_texts, const char* p_prefix)
{
    std::string joined;
    for (const auto& [number, text] : p_texts)
        joined += fmt::format(" {}{}={}", p_prefix, number, text);
    return joined;
}
} // namespace

void WebAnalytics::Start(const Ref<Object>& p_tracker, const std::string& p_bundleVersion)
{
    // Must be set before the note, or the start itself would be dropped.
    s_tracker = p_tracker;
    NoteHit("analytics start " + p_bundleVersion);
}

void WebAnalytics::SetUserId(const std::string& p_id)
{
    NoteHit("analytics user " + p_id);
}

void WebAnalytics::LogScreen(const std::string& p_screen, const Texts& p_dimensions, const Texts& p_metrics)
{
    NoteHit("screen " + p_screen + Joined(p_dimensions, "") + Joined(p_metrics, "metric"));
}

void WebAnalytics::LogEvent(const EventHit& p_hit)
{
    // A missing label or value leaves no gap. Category shop, action open, label gem and value 5
    // give: event shop open "gem" value=5.
    NoteHit(fmt::format("event {} {}{}{}{}{}", p_hit.m_category, p_hit.m_action, p_hit.m_label ? " \"" + *p_hit.m_label + "\"" : "",
                        p_hit.m_value ? fmt::format(" value={}", *p_hit.m_value) : "", Joined(p_hit.m_dimensions, ""),
                        Joined(p_hit.m_metrics, "metric")));
}

void WebAnalytics::LogItem(const ItemHit& p_hit)
{
    NoteHit(fmt::format("item {} \"{}\" {} \"{}\" {} x{} {}", p_hit.m_transactionId, p_hit.m_name, p_hit.m_sku, p_hit.m_category,
                        p_hit.m_price, p_hit.m_quantity, p_hit.m_currencyCode));
}

void WebAnalytics::LogTransaction(const TransactionHit& p_hit)
{
    NoteHit(fmt::format("transaction {} {} {} tax={} shipping={} {}", p_hit.m_transactionId, p_hit.m_affiliation, p_hit.m_revenue,
                        p_hit.m_tax, p_hit.m_shipping, p_hit.m_currencyCode));
}
