#pragma once
// Texts for ranks.
#include "core/language/LanguageManager.h"

namespace LeagueRank
{
/// The rank as "12.".
inline std::string Number(int p_rank)
{
    return std::to_string(p_rank) + ".";
}

/// The rank as an ordinal number in the player's language: "12th". "12." if the language has no text for it.
inline std::string Ordinal(int p_rank)
{
    using Quorvel::LanguageManager;
    const std::string number = std::to_string(p_rank), own = "league.rank." + number;
    if (LanguageManager::HasStringForKey(own))
        return LanguageManager::GetStringForKey(own);
    const int tens = p_rank / 10 % 10, last = p_rank % 10;
    const char* const ending = tens == 1 || last == 0 || last > 3 ? "th" : last == 1 ? "st" : last == 2 ? "nd" : "rd";
    const std::string general = std::string("league.rank.") + ending;
    return LanguageManager::HasStringForKey(general) ? LanguageManager::GetStringForKey(general, {{"[N]", number}}) : Number(p_rank);
}
} // namespace LeagueRank
