/*
 * Builds the table of a league as cells under m_root and puts reward headers between them.
 * OnEnable takes the session's league unless SetLeague has given another, which then stays.
 * UpdateCarouselData matches the existing rows with the league's entries, adds what is missing,
 * and then calls UpdateHeaders, whose positions depend on the finished rows.
 */
#include "social/league/LeagueEntryList.h"

#include "core/list/CellBackgroundColor.h"
#include "services/ScreenView.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/league/LeagueEntryDisplay.h"
#include "social/league/LeagueRewardDisplay.h"
#include "social/league/LeagueRow.h"

#include <algorithm>

void LeagueEntryList::OnEnable()
{
    if (!_customLeague)
        _league = Session::LeagueCurrent();
    UpdateCarouselData();
}

void LeagueEntryList::Start()
{
    NotificationSystem::Subscribe(this);
    ScreenView::Log("League");
}

void LeagueEntryList::HandleEvent(const LeagueUpdateEvent&)
{
    OnEnable();
}

void LeagueEntryList::SetLeague(const std::shared_ptr<League>& p_league, bool p_previousRanking)
{
    _customLeague = true;
    _league = p_league;
    _previousRanking = p_previousRanking;
    UpdateCarouselData();
}

void LeagueEntryList::UpdateCarouselData()
{
    if (!m_root || !m_cell)
        return;
    std::vector<std::shared_ptr<LeagueEntry>> missing;
    if (_league)
        missing = _league->Entries();
    // Highest score first. Entries with equal scores keep their order from Entries().
    std::ranges::stable_sort(missing, std::greater(), &LeagueEntry::Score);
    // Erasing does two jobs: an entry that already has a row leaves the list of missing ones, and
    // a result of 0 means that the row's entry is no longer in the league. Entries are compared by
    // pointer, so a new object for the same player gets a new row. Headers are passed over because
    // they have no LeagueEntryDisplay.
    for (const auto& child : m_root->Children())
        if (const auto* const row = child->GetComponent<LeagueEntryDisplay>(); row && std::erase(missing, row->m_leagueEntry) == 0)
            RemoveCell(*child);

    for (int position = 0; const auto& entry : missing)
    {
        const SceneObject& cell = AddCell();
        cell.GetComponent<LeagueEntryDisplay>()->SetLeague(entry, false, _previousRanking);
        if (auto* const background = cell.GetComponent<CellBackgroundColor>())
            background->UpdateWithPosition(position, entry->m_name == Session::UserCurrent()->NickName());
        ++position;
    }
    UpdateHeaders();
}

void LeagueEntryList::UpdateHeaders()
{
    // The indexes computed below count only rows and new headers, so the old headers go first.
    for (const Ref<SceneObject>& header : _headers)
        if (header)
            LeagueRow::Remove(*header);
    _headers.clear();
    const std::shared_ptr<LeagueReward> tier = _league ? _league->Data() : nullptr;
    if (!tier || !m_headerReward)
        return;
    // A header's index includes the headers above it.
    std::optional<int> before;
    for (std::size_t i = 0; i < tier->m_rewardList.size(); ++i)
    {
        const LeagueRewardInfo& line = tier->m_rewardList[i];
        // Skips a group that no entry reaches. With maximum ranks 3 and 10 and then an open group,
        // 20 entries put headers at 0, 3 + 1 = 4 and 10 + 2 = 12. With 8 entries the third is left
        // out, since 10 < 8 is false.
        if (!before || *before < static_cast<int>(_league->Entries().size()))
        {
            SceneObject& header = Instantiate(*m_headerReward, m_root.Get());
            header.GetComponent<LeagueRewardDisplay>()->SetReward(tier, line.m_reward);
            header.SetSiblingIndex(before ? static_cast<std::size_t>(*before) + i : 0);
            _headers.emplace_back(&header);
        }
        if (line.m_maxRank)
            before = line.m_maxRank;
    }
}

SceneObject& LeagueEntryList::AddCell()
{
    return Instantiate(*m_cell, m_root.Get());
}

void LeagueEntryList::RemoveCell(SceneObject& p_cell)
{
    LeagueRow::Remove(p_cell);
}
