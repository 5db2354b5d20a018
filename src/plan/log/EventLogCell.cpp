#include "plan/log/EventLogCell.h"

#include "army/card/OptionalParts.h"
#include "core/language/LanguageManager.h"
#include "plan/EventLogLeagueResult.h"
#include "plan/log/DefenseLogCell.h"
#include "social/LeagueDataDisplay.h"
#include "social/LeagueResult.h"
#include "social/LeagueResultDisplay.h"

using Quorvel::LanguageManager;

namespace
{
/// "1st". Only the first ranks have a word of their own.
std::string RankText(int p_rank)
{
    const std::string key = "league.rank." + std::to_string(p_rank);
    return LanguageManager::HasStringForKey(key) ? LanguageManager::GetStringForKey(key) : std::to_string(p_rank) + ".";
}
} // namespace

void EventLogCell::UpdateWith(const std::shared_ptr<EventLogLeagueResult>& p_eventLog, int p_index)
{
    const auto& result = p_eventLog->m_leagueResult;
    UpdateBackground(p_index);
    if (m_leagueDataDisplay)
        m_leagueDataDisplay->SetLeagueData(result->m_data, nullptr, false);
    if (m_leagueResultDisplay)
        m_leagueResultDisplay->SetLeagueResult(result);
    OptionalParts::Write(m_rankLabel, LanguageManager::GetStringForKey("league.finalrank", {{"[RANK]", RankText(result->m_rank)}}));
    OptionalParts::Write(m_eventDate, DefenseLogCell::Age(p_eventLog->m_date));
}

void EventLogCell::UpdateBackground(int p_index)
{
    if (m_backgroundImage && p_index % 2 != 0)
        m_backgroundImage->m_color = m_alternateBackgroundColor;
}
