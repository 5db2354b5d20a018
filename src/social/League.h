#pragma once
// A season of a league, with its table. Replies replace the object instead of changing it.
#include "engine/object/Object.h"

#include <memory>
#include <string>
#include <vector>

class League;
class LeagueReward;
class Outpost;
class Value;

/// The league was loaded, or the end of a season changed the player's trophies.
struct LeagueUpdateEvent
{
};

class LeagueEntry : public Object
{
public:
    std::string m_id;   ///< user id; may be empty
    std::string m_name; ///< nickname

    LeagueEntry(const std::shared_ptr<::League>& p_league, const std::string& p_id, const std::string& p_name, int p_score)
        : m_id(p_id), m_name(p_name), _score(p_score), _league(p_league)
    {
    }

    int Score() const { return _score; }
    void IncreaseScore(int p_points) { _score += p_points; }
    int Rank() const { return _rank; } ///< rank in the table, from 1
    void SetRank(int p_rank) { _rank = p_rank; }
    std::vector<std::shared_ptr<Outpost>> OutpostOwned() const;         ///< this player's outposts on the world map
    std::shared_ptr<::League> League() const { return _league.Lock(); } ///< null once the league no longer exists

private:
    int _score = 0;
    int _rank = 0;
    Ref<::League> _league;
};

class League : public Object
{
public:
    League(const std::string& p_nameKey, int p_leagueEnd, const std::string& p_channelURL);

    /// The league's tier when this object was built; null for an unknown name.
    const std::shared_ptr<LeagueReward>& Data() const { return _data; }
    std::vector<std::shared_ptr<LeagueEntry>>& Entries() { return _entries; }
    int LeagueEnd() const { return _leagueEnd; } ///< Unix seconds, on the server's clock; 0 when unknown
    double TimeLeft() const;                     ///< seconds; below 0 once the season is over
    const std::string& ChannelURL() const { return _channelURL; }
    int OriginalSize() const { return _originalSize; } ///< number of entries read from the server's reply
    void SetOriginalSize(int p_size) { _originalSize = p_size; }

    /// The player's entry, found by nickname; null when there is none.
    std::shared_ptr<LeagueEntry> UserEntry() const;
    /// Adds points to the player's entry, if there is one, and updates all ranks.
    void IncreaseUserScore(int p_points);

    /// Sorts the table by score and numbers the entries. Equal scores keep their order.
    void UpdateEntriesRank();
    /// Fills the table from a reply's "leaderboard" and ranks it. Rows without nick or score are skipped.
    static void ReadLeaderboard(const std::shared_ptr<League>& p_league, const Value& p_leaderboard);

private:
    std::shared_ptr<LeagueReward> _data;
    int _leagueEnd = 0;
    std::string _channelURL;
    std::vector<std::shared_ptr<LeagueEntry>> _entries;
    int _originalSize = 0;
};
