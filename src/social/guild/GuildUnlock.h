#pragma once
// Guilds open with a league, and each may ask for a higher one.
#include <string>

namespace GuildUnlock
{
bool IsUnlocked();
/// A sentence in which "[LEAGUE]" stands for the league that opens them.
std::string TextWithLeague(const char* p_key);
/// The league that a guild asks for, in words; an unknown one by its key. The lowest that it can ask for is the second, which shuts
/// nobody out.
std::string ConditionText(const std::string& p_leagueNameKey);
} // namespace GuildUnlock
