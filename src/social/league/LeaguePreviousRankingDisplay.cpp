/*
 * Switches a popup between the present season and a finished one. SetLeagueResult and
 * SetLastWorldRanking record in m_displayed what is shown, hide the objects of the present season
 * and pass the data on to the displays. m_displayed then decides whether the back key is handled
 * and, with _resultDisplay, whether going back closes the popup or returns to the current ranking.
 */
#include "social/league/LeaguePreviousRankingDisplay.h"

#include "core/event/NotificationSystem.h"
#include "core/widget/OptionalParts.h"
#include "engine/ui/LayoutGroup.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "social/LeagueResult.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueDisplay.h"
#include "social/league/LeagueEntryList.h"
#include "social/ranking/WorldRankingList.h"

void LeaguePreviousRankingDisplay::Awake()
{
    // Saved here because SetLastWorldRanking overwrites the popup's value, and
    // CloseLastWorldRanking needs the old one to restore it.
    if (const auto* const popup = GetComponent<Popup>())
        _oldMenuCategory = popup->m_hideMenuCategory;
}

void LeaguePreviousRankingDisplay::HandleEvent(const BackButtonEvent& p_event)
{
    // The state is tested first, so the event is not taken while no finished season is shown.
    if (m_displayed != DisplayState::None && p_event.Take())
        OnBackButtonClick();
}

void LeaguePreviousRankingDisplay::SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult)
{
    m_displayed = DisplayState::League;
    // The result itself must not be null. The flag marks the rows as belonging to a season that is
    // over.
    if (m_entryDisplay)
        m_entryDisplay->SetLeague(p_leagueResult->m_lastLeague, true);
    ShowPresent(false);
    if (auto* const display = Owner().GetComponentInChildren<LeagueDisplay>(true))
        display->SetLeague(p_leagueResult->m_lastLeague);
    // No league is passed for comparison, and the last argument keeps the display from using the
    // player's current one.
    if (auto* const tier = Owner().GetComponentInChildren<LeagueDataDisplay>(true))
        tier->SetLeagueData(p_leagueResult->m_data, nullptr, true);
}

void LeaguePreviousRankingDisplay::SetLastWorldRanking(const std::string& p_worldRankingId, bool p_resultDisplay)
{
    m_displayed = DisplayState::WorldRanking;
    _resultDisplay = p_resultDisplay;
    HideMenus(MenuCategory::All);
    if (m_entryDisplay)
        m_entryDisplay->Owner().SetActive(false);
    ShowPresent(false);
    if (!m_worldRankingDisplay)
        return;
    // Automatic reloading is off while the finished ranking is shown; CloseLastWorldRanking turns
    // it on again and refreshes the list.
    m_worldRankingDisplay->m_autoReload = false;
    m_worldRankingDisplay->Owner().SetActive(true);
    m_worldRankingDisplay->UpdatePreviousRanking(p_worldRankingId);
}

void LeaguePreviousRankingDisplay::CloseLastWorldRanking()
{
    m_displayed = DisplayState::None;
    HideMenus(_oldMenuCategory);
    ShowPresent(true);
    if (!m_worldRankingDisplay)
        return;
    m_worldRankingDisplay->m_autoReload = true;
    m_worldRankingDisplay->RefreshWorldRanking();
}

void LeaguePreviousRankingDisplay::OnBackButtonClick()
{
    // Only a world ranking opened from the current one has something to return to. A league
    // result, or a world ranking opened with p_resultDisplay, closes the popup.
    if (m_displayed == DisplayState::WorldRanking && !_resultDisplay)
        CloseLastWorldRanking();
    else if (auto* const popup = GetComponent<Popup>())
        popup->Close();
}

// False hides the objects of the present season and centres the layout; true shows them again and
// aligns it to the left.
void LeaguePreviousRankingDisplay::ShowPresent(bool p_visible) const
{
    for (const Ref<SceneObject>& each : m_objectsToDeactivate)
        OptionalParts::Show(each, p_visible);
    if (m_horizontalLayoutGroup)
        m_horizontalLayoutGroup->m_childAlignment = p_visible ? Alignment::MiddleLeft : Alignment::MiddleCenter;
}

void LeaguePreviousRankingDisplay::HideMenus(MenuCategory p_categories) const
{
    if (auto* const popup = GetComponent<Popup>())
        popup->m_hideMenuCategory = p_categories;
    // Published after the category is set, so that a listener reading it from the popup gets the
    // new value.
    NotificationSystem::Publish(PopupDisplayedEvent());
}
