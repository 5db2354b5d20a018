#pragma once
#include "core/language/LanguageManager.h"

#include <boost/algorithm/string/case_conv.hpp>

/// The server's name for the player's language, by which guilds find members who understand each other.
inline std::string GuildLanguage()
{
    return boost::algorithm::to_lower_copy(Quorvel::LanguageManager::LanguageName());
}
