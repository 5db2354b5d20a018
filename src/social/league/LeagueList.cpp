/*
 * Lays out the tiers as a row of cells and dots, rebuilt from scratch by each UpdateDisplay. The
 * league only decides which tier counts as current. If none was set before Start, the list takes
 * the session's league and follows its updates; otherwise it ignores them.
 */
#include "social/league/LeagueList.h"

#include "engine/object/World.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/widget/ScrollView.h"
#include "session/SessionState.h"
#include "session/content/LeagueContent.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueRow.h"

#include <utility>

void LeagueList::Start()
{
    // Must be read before _league is filled in below, or the list would never count as the
    // player's own.
    _isOwn = !_league;
    if (_isOwn)
        _league = Session::LeagueCurrent();
    UpdateDisplay();
    NotificationSystem::Subscribe(this);
}

void LeagueList::HandleEvent(const LeagueUpdateEvent&)
{
    // Each reply brings a new League, but the list changes only with the tier.
    const auto tier = [](const std::shared_ptr<League>& p_league) { return p_league ? LeagueContent::IndexOf(p_league->Data()) : -1; };
    if (!_isOwn || tier(_league) == tier(Session::LeagueCurrent()))
        return;
    _league = Session::LeagueCurrent();
    UpdateDisplay();
}

void LeagueList::SetLeague(const std::shared_ptr<League>& p_league)
{
    _league = p_league;
    UpdateDisplay();
}

void LeagueList::UpdateDisplay()
{
    if (!m_root || !m_cell)
        return;
    for (const auto& child : m_root->Children())
        LeagueRow::Remove(*child);
    // Without a league, current is -1, so the dots are all unchecked.
    const int current = _league ? LeagueContent::IndexOf(_league->Data()) : -1;
    const SceneObject* own = nullptr;
    for (int i = 0; const auto& tier : LeagueContent::Leagues())
    {
        // With current 2, the dots before tiers 1 and 2 are checked and the one before tier 3 is
        // unchecked.
        if (i > 0 && m_dotCheck && m_dotUncheck)
            Instantiate(i > current ? *m_dotUncheck : *m_dotCheck, m_root.Get());
        if (tier->m_threshold >= 0)
        {
            SceneObject& cell = Instantiate(*m_cell, m_root.Get());
            cell.GetComponent<LeagueDataDisplay>()->SetLeagueData(tier, _league, false);
            // The exchange runs only once the current tier is found, and it clears the flag, so
            // later rebuilds leave the scroll position alone. The first tier needs no scrolling.
            if (i > 0 && i == current && std::exchange(m_scrollToCurrentLeague, false))
                own = &cell;
        }
        // Also counts tiers without a cell, because current is an index into the full list of
        // tiers.
        ++i;
    }
    if (own)
        ScrollTo(*own);
}

void LeagueList::ScrollTo(const SceneObject& p_cell) const
{
    auto* const scroll = Owner().GetComponentInChildren<ScrollView>(true);
    const auto* const rect = p_cell.GetComponent<RectTransform>();
    if (!scroll || !scroll->m_content || !rect)
        return;
    // The cells were only just created, so the layout has to be rebuilt before their positions can
    // be read.
    CanvasSystem::ForceRebuildLayout(*scroll->m_content);
    // Distance from the top of the content to the cell's upper edge. A cell at y -300 with height
    // 100 and pivot 0.5 gives 300 - 50 = 250.
    const float top = -rect->AnchoredPosition().y - rect->Size().y * (1 - rect->m_pivot.y);
    scroll->m_content->SetAnchoredPosition({scroll->m_content->AnchoredPosition().x, top});
}
