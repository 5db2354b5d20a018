#pragma once
// The reports to the analytics services, from the journal of service calls.
#include "engine/platform/ServiceCalls.h"

#include <regex>
#include <string>
#include <utility>
#include <vector>

/// Empties the journal, and returns its reports. Those to the publisher are shortened to name and data. Player and battle ids, and values
/// that differ from battle to battle, are written as "?".
inline std::vector<std::string> TakeReports()
{
    static const std::regex report("(screen|event|item|transaction|attribution [A-Z]).*");
    static const std::regex publisher(
        R"re(VaskoSDK \[Android\] fireEvent: (\S+) contents: \{"version":"[^"]+","user_id":"[^"]+",?(.*)\})re");
    static const std::regex measured(
        R"re(((?:user_id|metric[3479])=|"(?:ftue_temp_id|battle_id|duration|duration_pct|fps|rem_troop_pct)":)[^ ,}]+)re");
    std::vector<std::string> reports;
    for (const std::string& call : std::exchange(ServiceCalls::Journal(), {}))
    {
        std::smatch match;
        if (std::regex_match(call, match, publisher))
            reports.push_back("publisher " + match.str(1) + (match.length(2) ? " " + match.str(2) : ""));
        else if (std::regex_match(call, report))
            reports.push_back(call);
        else
            continue;
        reports.back() = std::regex_replace(reports.back(), measured, "$1?");
    }
    return reports;
}
