/*
 * Tells whether the player has unlocked guilds and writes the texts about the leagues involved.
 * The same option key serves the check and the search for the unlocking league.
 */
#include "social/guild/GuildUnlock.h"

#include "core/language/LanguageManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"

#include <algorithm>

namespace
{
constexpr const char* kOption = "team";
}

bool GuildUnlock::IsUnlocked()
{
    return std::ranges::count(Session::UserCurrent()->OptionsUnlocked(), kOption) > 0;
}

std::string GuildUnlock::TextWithLeague(const char* p_key)
{
    // If no league unlocks the option, "[LEAGUE]" is replaced with nothing.
    const auto league = LeagueContent::LeagueUnlockingOption(kOption);
    return Quorvel::LanguageManager::GetStringForKey(p_key, {{"[LEAGUE]", league ? league->NameLocalized() : ""}});
}

std::string GuildUnlock::ConditionText(const std::string& p_leagueNameKey)
{
    const auto league = LeagueContent::Reward(p_leagueNameKey);
    // Indexes 0 and 1 give the text for "any"; from index 2 on, the league's own name appears.
    if (p_leagueNameKey.empty() || (league && LeagueContent::IndexOf(league) <= 1))
        return Quorvel::LanguageManager::GetStringForKey("faction.entryCondition.any");
    return league ? league->NameLocalized() : p_leagueNameKey;
}
