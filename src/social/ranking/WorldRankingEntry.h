#pragma once
// A player's place in the world ranking.
#include "engine/object/Value.h"

#include <string>
#include <vector>

struct WorldRankingEntry
{
    std::string m_id;
    std::string m_nick;
    int m_trophies = 0;
    int m_position = 0;

    /// Those that are complete, from the first place down.
    static std::vector<WorldRankingEntry> Read(const Value& p_rows);
};
