/*
 * Opens the league popup and, if a league was set, hands it to whichever of the list, entries,
 * header and data parts the popup contains. Without a set league it asks WorldmapPullSystem
 * instead and leaves those parts alone.
 */
#include "social/league/OpenLeague.h"

#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/League.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueDisplay.h"
#include "social/league/LeagueEntryList.h"
#include "social/league/LeagueList.h"
#include "world/WorldmapPullSystem.h"

void OpenLeague::Open()
{
    // The chat does not count as a cover. A set league ignores covers altogether, so it can be
    // opened from within another popup.
    const bool isCovered = PopupSystem::DisplayingPopup() && !PopupSystem::PopupDisplayed("Chat");
    if (!Session::UserCurrent()->IsTutorialDone() || (isCovered && !_league))
        return;
    SceneObject* const popup = PopupSystem::CreateAndShowPopup(m_popup, BlurMode::Normal, false, false);
    if (!_league)
        WorldmapPullSystem::Ask();
    if (!popup || !_league)
        return;
    if (auto* const list = popup->GetComponentInChildren<LeagueList>(true))
        list->SetLeague(_league);
    if (auto* const entries = popup->GetComponentInChildren<LeagueEntryList>(true))
        entries->SetLeague(_league, false);
    if (auto* const display = popup->GetComponentInChildren<LeagueDisplay>(true))
        display->SetLeague(_league);
    if (auto* const data = popup->GetComponentInChildren<LeagueDataDisplay>(true))
        data->SetLeagueData(_league->Data(), nullptr, false);
}
