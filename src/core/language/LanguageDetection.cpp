#include "core/language/LanguageDetection.h"

#include "core/language/LanguageManager.h"

void LanguageDetection::Start()
{
    constexpr std::string_view kBrazilian = "pt-BR";
    const DeviceLocale locale = Device::Locale();
    // Every text holds the empty one, and many devices name no language at all.
    if (locale.m_language.empty())
        return;
    const bool matches =
        kBrazilian.find(locale.m_language) != std::string_view::npos && kBrazilian.find(locale.m_country) != std::string_view::npos;
    if ((matches || locale.m_language == kBrazilian) && !Quorvel::LanguageManager::IsLanguageSet())
        Quorvel::LanguageManager::SetCustomLanguage("Brazilian", false);
}
