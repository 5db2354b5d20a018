#pragma once
// Guilds open with a league.
#include <string>

namespace GuildUnlock
{
bool IsUnlocked();
/// A sentence in which "[LEAGUE]" stands for the league that opens them.
std::string TextWithLeague(const char* p_key);
} // namespace GuildUnlock
