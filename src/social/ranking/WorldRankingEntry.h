#pragma once
// A player's entry in the world ranking.
#include "engine/object/Value.h"

#include <string>
#include <vector>

struct WorldRankingEntry
{
    std::string m_id;
    std::string m_nick;
    int m_trophies = 0;
    int m_position = 0;

    /// Reads all complete rows, sorted by position.
    static std::vector<WorldRankingEntry> Read(const Value& p_rows);
};
