#pragma once
// How places in a table are written.
#include "core/language/LanguageManager.h"

namespace LeagueRank
{
/// "12."
inline std::string Number(int p_rank)
{
    return std::to_string(p_rank) + ".";
}

/// "First" for the places that the language has a word for.
inline std::string Text(int p_rank)
{
    const std::string key = "league.rank." + std::to_string(p_rank);
    return Quorvel::LanguageManager::HasStringForKey(key) ? Quorvel::LanguageManager::GetStringForKey(key) : Number(p_rank);
}
} // namespace LeagueRank
