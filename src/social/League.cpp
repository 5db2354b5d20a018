/*
 * Keeps a league's table sorted and ranked, and finds the player's row in it. ReadLeaderboard
 * fills the rows from a reply and ranks them; afterwards IncreaseUserScore changes one score and
 * has the whole table ranked again. Players are matched by nickname, both for the player's own row
 * and for the outposts on the map.
 */
#include "social/League.h"

#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"

#include <algorithm>
#include <iterator>

std::vector<std::shared_ptr<Outpost>> LeagueEntry::OutpostOwned() const
{
    std::vector<std::shared_ptr<Outpost>> owned;
    // An outpost held by the Skulls is left out even if its owner name equals this nickname.
    std::ranges::copy_if(StagesContainer::Outposts(), std::back_inserter(owned),
                         [this](const auto& p_outpost)
                         { return p_outpost->Owner() != OutpostOwner::Skulls && p_outpost->OwnerName() == m_name; });
    return owned;
}

League::League(const std::string& p_nameKey, int p_leagueEnd, const std::string& p_channelURL)
    : _data(LeagueContent::Reward(p_nameKey)), _leagueEnd(p_leagueEnd), _channelURL(p_channelURL)
{
}

double League::TimeLeft() const
{
    return _leagueEnd - Quorvel::Utils::TimestampDouble(true);
}

std::shared_ptr<LeagueEntry> League::UserEntry() const
{
    const auto found = std::ranges::find(_entries, Session::UserCurrent()->NickName(), &LeagueEntry::m_name);
    return found == _entries.end() ? nullptr : *found;
}

void League::IncreaseUserScore(int p_points)
{
    if (const auto entry = UserEntry())
    {
        entry->IncreaseScore(p_points);
        UpdateEntriesRank();
    }
}

void League::UpdateEntriesRank()
{
    // Equal scores don't share a rank: 50, 70, 50 is sorted to 70, 50, 50 and gets the ranks 1, 2,
    // 3.
    std::ranges::stable_sort(_entries, std::greater(), &LeagueEntry::Score);
    int rank = 0;
    for (const auto& entry : _entries)
        entry->SetRank(++rank);
}

void League::ReadLeaderboard(const std::shared_ptr<League>& p_league, const Value& p_leaderboard)
{
    for (const Value& row : p_leaderboard.Items())
        if (const auto score = Reading::TryInteger(row, "score"); score && row.Has("nick"))
            p_league->_entries.push_back(std::make_shared<LeagueEntry>(p_league, row["id"].AsText(), row["nick"].AsText(), *score));
    // Counts the rows that were kept, without the skipped ones.
    p_league->_originalSize = static_cast<int>(p_league->_entries.size());
    p_league->UpdateEntriesRank();
}
