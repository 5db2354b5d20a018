#include "social/league/LeaguePreviousRankingDisplay.h"

#include "army/card/OptionalParts.h"
#include "social/LeagueResult.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueDisplay.h"
#include "social/league/LeagueEntryList.h"

void LeaguePreviousRankingDisplay::SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult)
{
    m_displayed = DisplayState::League;
    for (const Ref<SceneObject>& each : m_objectsToDeactivate)
        OptionalParts::Show(each, false);
    if (m_entryDisplay)
        m_entryDisplay->SetLeague(p_leagueResult->m_lastLeague, true);
    if (auto* const display = Owner().GetComponentInChildren<LeagueDisplay>(true))
        display->SetLeague(p_leagueResult->m_lastLeague);
    if (auto* const tier = Owner().GetComponentInChildren<LeagueDataDisplay>(true))
        tier->SetLeagueData(p_leagueResult->m_data, nullptr, true);
}
