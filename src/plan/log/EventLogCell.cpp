/*
 * Fills the row of a finished season from its league result, skipping the league displays and the
 * background where they are absent. UpdateWith also sets the background, so its caller needs no
 * separate call.
 */
#include "plan/log/EventLogCell.h"

#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "plan/EventLogLeagueResult.h"
#include "plan/log/DefenseLogCell.h"
#include "social/LeagueResult.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueRank.h"
#include "social/league/LeagueResultDisplay.h"

using Quorvel::LanguageManager;

void EventLogCell::UpdateWith(const std::shared_ptr<EventLogLeagueResult>& p_eventLog, int p_index)
{
    const auto& result = p_eventLog->m_leagueResult;
    UpdateBackground(p_index);
    if (m_leagueDataDisplay)
        m_leagueDataDisplay->SetLeagueData(result->m_data, nullptr, false);
    if (m_leagueResultDisplay)
        m_leagueResultDisplay->SetLeagueResult(result);
    OptionalParts::Write(m_rankLabel,
                         LanguageManager::GetStringForKey("league.finalrank", {{"[RANK]", LeagueRank::Ordinal(result->m_rank)}}));
    OptionalParts::Write(m_eventDate, DefenseLogCell::Age(p_eventLog->m_date));
}

void EventLogCell::UpdateBackground(int p_index)
{
    // Rows 1, 3, 5 and so on are tinted. Rows 0, 2, 4 keep the template's colour, which is never
    // restored here, so a cell should not move from an odd to an even index.
    if (m_backgroundImage && p_index % 2 != 0)
        m_backgroundImage->m_color = m_alternateBackgroundColor;
}
