#pragma once
// Players unlock guilds by reaching a league. Each guild may require a higher one.
#include <string>

namespace GuildUnlock
{
bool IsUnlocked();
/// The text of this key, with the league that unlocks guilds in place of "[LEAGUE]".
std::string TextWithLeague(const char* p_key);
/// The name of the league that a guild requires; its key when unknown. The text "any league" for the two lowest leagues and an empty key.
std::string ConditionText(const std::string& p_leagueNameKey);
} // namespace GuildUnlock
