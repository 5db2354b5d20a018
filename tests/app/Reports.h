#pragma once
// What the analytics services were told: their lines of the journal, without the noise of their clients.
#include "engine/platform/ServiceCalls.h"

#include <regex>
#include <string>
#include <utility>
#include <vector>

/// Since the last call. Of the publisher's events only the name and what is told: the version and the player's id stand in each.
/// Ids, and what another battle would measure otherwise, are written as "?".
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
