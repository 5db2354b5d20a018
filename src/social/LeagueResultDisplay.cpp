/*
 * Writes the trophies that the player has after a season; without a result, the text stays as it
 * is.
 */
#include "social/LeagueResultDisplay.h"

#include "army/card/OptionalParts.h"
#include "social/LeagueResult.h"

void LeagueResultDisplay::SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult)
{
    _leagueResult = p_leagueResult;
    UpdateDisplay();
}

void LeagueResultDisplay::UpdateDisplay()
{
    if (_leagueResult)
        OptionalParts::Write(m_textNewTrophyValue, std::to_string(_leagueResult->m_newTrophies));
}
