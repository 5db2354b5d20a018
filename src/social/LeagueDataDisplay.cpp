/*
 * Writes the name and the icon of a league tier into the scene; a call without a tier keeps what
 * was shown before.
 */
#include "social/LeagueDataDisplay.h"

#include "army/card/OptionalParts.h"
#include "session/content/LeagueContent.h"

void LeagueDataDisplay::SetLeagueData(const std::shared_ptr<LeagueReward>& p_leagueData, const std::shared_ptr<League>&, bool)
{
    _leagueData = p_leagueData;
    UpdateDisplay();
}

void LeagueDataDisplay::UpdateDisplay()
{
    if (!_leagueData)
        return;
    OptionalParts::Write(m_name, _leagueData->NameLocalized());
    OptionalParts::Draw(m_icon, _leagueData->Icon());
}
