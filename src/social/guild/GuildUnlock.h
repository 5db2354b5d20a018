#pragma once
// Players unlock guilds by reaching a league. Each guild may require a higher one.
#include <string>

namespace GuildUnlock
{
bool IsUnlocked();
/// The text of this key, in which "[LEAGUE]" is replaced by the league that unlocks guilds.
std::string TextWithLeague(const char* p_key);
/// The name of the league that a guild requires, or its key when the league is unknown. The second league is the lowest that a guild can
/// require. It means "any league", because the server then lets everybody join.
std::string ConditionText(const std::string& p_leagueNameKey);
} // namespace GuildUnlock
