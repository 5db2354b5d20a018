#pragma once
#include "core/language/LanguageManager.h"

#include <algorithm>

/// The server's name for the player's language, by which guilds find members who understand each other.
inline std::string GuildLanguage()
{
    std::string name = Quorvel::LanguageManager::LanguageName();
    std::ranges::transform(name, name.begin(), [](char p_letter) { return static_cast<char>(std::tolower(p_letter)); });
    return name;
}
