#pragma once
#include "core/language/LanguageManager.h"

#include <boost/algorithm/string/case_conv.hpp>

/// The server's name for the player's language. The server suggests guilds of the same language.
inline std::string GuildLanguage()
{
    return boost::algorithm::to_lower_copy(Quorvel::LanguageManager::LanguageName());
}
