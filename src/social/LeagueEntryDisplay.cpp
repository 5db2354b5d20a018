/*
 * Fills one row from a league entry: SetLeague stores the entry and draws it at once. A later
 * change of its rank or score shows only after another UpdateDisplay.
 */
#include "social/LeagueEntryDisplay.h"

#include "army/card/OptionalParts.h"
#include "social/League.h"

using namespace OptionalParts;

void LeagueEntryDisplay::SetLeague(const std::shared_ptr<LeagueEntry>& p_entry)
{
    _leagueEntry = p_entry;
    UpdateDisplay();
}

void LeagueEntryDisplay::UpdateDisplay()
{
    Show(m_scoreContainer, _leagueEntry != nullptr);
    Show(m_notRankedContainer, _leagueEntry == nullptr);
    Write(m_name, _leagueEntry ? _leagueEntry->m_name : "");
    Write(m_rank, _leagueEntry ? std::to_string(_leagueEntry->Rank()) + "." : "");
    Write(m_score, _leagueEntry ? std::to_string(_leagueEntry->Score()) : "");
}
