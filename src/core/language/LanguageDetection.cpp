/*
 * Picks the Brazilian texts from the device's locale at start, without storing this as the
 * player's choice.
 */
#include "core/language/LanguageDetection.h"

#include "core/language/LanguageManager.h"

void LanguageDetection::Start()
{
    constexpr std::string_view kBrazilian = "pt-BR";
    const DeviceLocale locale = Device::Locale();
    // Many devices name no language, and an empty one would match below.
    if (locale.m_language.empty())
        return;
    // Looks for both parts inside "pt-BR": "pt" with "BR" matches, and so does "pt" with an empty
    // country, but not "pt" with "PT".
    const bool matches =
        kBrazilian.find(locale.m_language) != std::string_view::npos && kBrazilian.find(locale.m_country) != std::string_view::npos;
    if ((matches || locale.m_language == kBrazilian) && !Quorvel::LanguageManager::IsLanguageSet())
        Quorvel::LanguageManager::SetCustomLanguage("Brazilian", false);
}
