#pragma once
// Players unlock guilds by reaching a league. Each guild may require a higher one.
#include <string>

namespace GuildUnlock
{
bool IsUnlocked();
/// The text of this key, with the league that unlocks guilds in place of "[LEAGUE]".
std::string TextWithLeague(const char* p_key);
/// The name of the league that a guild requires; its key when unknown. The second league is the lowest that a guild can require, and means
/// "any league".
std::string ConditionText(const std::string& p_leagueNameKey);
} // namespace GuildUnlock
