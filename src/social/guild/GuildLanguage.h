#pragma once
#include "core/language/LanguageManager.h"

#include <boost/algorithm/string/case_conv.hpp>

/// The name of the player's language, for requests that create guilds or ask for suggestions.
inline std::string GuildLanguage()
{
    return boost::algorithm::to_lower_copy(Quorvel::LanguageManager::LanguageName());
}
