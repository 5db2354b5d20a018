/*
 * Asks SDL and the Linux system for facts about the device and brings them into the game's form.
 * Language builds on Locale and finds its result in a table, except for Chinese, where the country
 * decides. Model reads files of the system and falls back to the processor. Nothing is remembered,
 * so each call asks anew.
 */
#include "engine/platform/Device.h"

#include <SDL2/SDL_locale.h>
#include <SDL2/SDL_stdinc.h>
#include <algorithm>
#include <fstream>
#include <memory>
#include <string_view>
#include <sys/utsname.h>

namespace
{
// Several codes may lead to one language: "iw" and "in" are older forms of "he" and "id".
struct LanguageCode
{
    std::string_view m_code;
    DeviceLanguage m_language;
};
using enum DeviceLanguage;
// clang-format off
constexpr LanguageCode kLanguageCodes[] = {
    {"af", Afrikaans}, {"ar", Arabic}, {"eu", Basque}, {"be", Belarusian}, {"bg", Bulgarian},
    {"ca", Catalan}, {"cs", Czech}, {"da", Danish}, {"nl", Dutch}, {"en", English},
    {"et", Estonian}, {"fo", Faroese}, {"fi", Finnish}, {"fr", French}, {"de", German},
    {"el", Greek}, {"he", Hebrew}, {"iw", Hebrew}, {"hu", Hungarian}, {"is", Icelandic},
    {"id", Indonesian}, {"in", Indonesian}, {"it", Italian}, {"ja", Japanese}, {"ko", Korean},
    {"lv", Latvian}, {"lt", Lithuanian}, {"no", Norwegian}, {"nb", Norwegian}, {"nn", Norwegian},
    {"pl", Polish}, {"pt", Portuguese}, {"ro", Romanian}, {"ru", Russian}, {"sr", SerboCroatian},
    {"hr", SerboCroatian}, {"bs", SerboCroatian}, {"sk", Slovak}, {"sl", Slovenian}, {"es", Spanish},
    {"sv", Swedish}, {"th", Thai}, {"tr", Turkish}, {"uk", Ukrainian}, {"vi", Vietnamese},
};
// clang-format on

std::string FirstLine(const char* p_file)
{
    // Stays empty when the file can't be opened, which makes Model go on to its next source.
    std::string line;
    std::ifstream file(p_file);
    std::getline(file, line, '\n');
    // Device trees end their texts with a zero.
    std::erase(line, '\0');
    return line;
}
} // namespace

DeviceLocale Device::Locale()
{
    // SDL lists the user's languages with the preferred one first, and only that one is used. The
    // list and its texts are one allocation, so a single SDL_free is enough.
    const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
    // An entry without a language ends the list, so a null here means that the list is empty.
    if (!locales || !locales->language)
        return {};
    DeviceLocale locale{locales->language, locales->country ? locales->country : ""};
    // "C" and "POSIX" stand for "no language".
    if (locale.m_language == "C" || locale.m_language == "POSIX")
        locale.m_language.clear();
    return locale;
}

DeviceLanguage Device::Language()
{
    const DeviceLocale locale = Locale();
    if (locale.m_language == "zh")
    {
        // The country stands in for the script: "CN" gives the simplified one, "TW" the
        // traditional one, and no country leaves it open.
        if (locale.m_country == "CN" || locale.m_country == "SG")
            return ChineseSimplified;
        return locale.m_country.empty() ? Chinese : ChineseTraditional;
    }
    // The country plays no part here: "pt" is Portuguese with "BR" as with "PT". An empty language
    // isn't in the table and gives Unknown.
    const auto found = std::ranges::find(kLanguageCodes, locale.m_language, &LanguageCode::m_code);
    return found == std::ranges::end(kLanguageCodes) ? Unknown : found->m_language;
}

std::string Device::OperatingSystem()
{
    // Zeroed first, so that the fields are valid, empty texts even if uname fails.
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.release;
}

std::string Device::Model()
{
    // PCs have the first file, boards with a device tree the second. The first one with any text
    // wins.
    for (const char* file : {"/sys/class/dmi/id/product_name", "/sys/firmware/devicetree/base/model"})
        if (std::string model = FirstLine(file); !model.empty())
            return model;
    utsname system{};
    uname(&system);
    return system.machine;
}

std::string Device::AdvertisingId()
{
    return {};
}
