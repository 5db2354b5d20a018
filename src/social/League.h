#pragma once
// The league season in which the player competes, with its table. Replaced by each league reply; the session holds the
// current one.
#include "engine/object/Object.h"

#include <memory>
#include <string>
#include <vector>

class League;
class LeagueReward;
class Outpost;
class Value;

/// The league changed, or the player's trophies.
struct LeagueUpdateEvent
{
};

class LeagueEntry : public Object
{
public:
    std::string m_id;   ///< the player's account id; may be empty
    std::string m_name; ///< his nick

    LeagueEntry(const std::shared_ptr<::League>& p_league, const std::string& p_id, const std::string& p_name, int p_score)
        : m_id(p_id), m_name(p_name), _score(p_score), _league(p_league)
    {
    }

    int Score() const { return _score; }
    void IncreaseScore(int p_points) { _score += p_points; }
    int Rank() const { return _rank; } ///< from 1
    void SetRank(int p_rank) { _rank = p_rank; }
    std::vector<std::shared_ptr<Outpost>> OutpostOwned() const;         ///< on the world map, in its order
    std::shared_ptr<::League> League() const { return _league.Lock(); } ///< null once it was replaced

private:
    int _score = 0;
    int _rank = 0;
    Ref<::League> _league;
};

class League : public Object
{
public:
    League(const std::string& p_nameKey, int p_leagueEnd, const std::string& p_channelURL);

    /// Its tier, as it was when the league was built; null for an unknown name.
    const std::shared_ptr<LeagueReward>& Data() const { return _data; }
    std::vector<std::shared_ptr<LeagueEntry>>& Entries() { return _entries; }
    int LeagueEnd() const { return _leagueEnd; } ///< Unix seconds, on the server's clock
    double TimeLeft() const;                     ///< seconds; below 0 once the season is over
    const std::string& ChannelURL() const { return _channelURL; }
    int OriginalSize() const { return _originalSize; } ///< of the table as received
    void SetOriginalSize(int p_size) { _originalSize = p_size; }

    /// The player's own, found by his nick; null when he is not listed.
    std::shared_ptr<LeagueEntry> UserEntry() const;
    /// Adds to it and ranks the table anew.
    void IncreaseUserScore(int p_points);

    /// Orders the table by score and numbers it. Equal scores keep their order.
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
