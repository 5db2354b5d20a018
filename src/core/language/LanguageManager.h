#pragma once
// The game's texts by key, in the language of the device or the one that the player chose.
//
// The language is chosen and loaded on first use. A key without a text is shown itself, so a missing text is seen at once. Texts on the
// screen keep the old language until they are read again. Main thread only.
#include "core/language/LanguageSettings.h"
#include "engine/platform/Device.h"

#include <optional>

namespace Quorvel
{
class LanguageManager
{
public:
    /// Placeholders and their values, such as {"[N]", "3"}.
    using Placeholders = std::initializer_list<std::pair<std::string_view, std::string>>;

    static std::string GetStringForKey(std::string_view p_key);
    /// Replaces each placeholder wherever it occurs.
    static std::string GetStringForKey(std::string_view p_key, const Placeholders& p_values);
    static bool HasStringForKey(std::string_view p_key);
    /// The first key in the file that begins with p_partialKey.
    static std::optional<std::string> GetKeyStartingWith(std::string_view p_partialKey);

    /// The current language, such as "English": the name of its table, and in lower case the server's name for it.
    static std::string LanguageName();
    static DeviceLanguage CurrentLanguage(); ///< Unknown for a custom language
    static bool IsLanguageSet();             ///< the player has chosen one
    static bool IsCustomLanguage();

    /// Loaded at the start when the wanted language has no usable table.
    static DeviceLanguage DefaultLanguage();
    static const LanguageSettings& Settings();

    /// Makes the language the current one and loads its texts; the old texts stay when it has no usable table. With p_settingLanguage it is
    /// stored as the player's choice.
    static void SetLanguage(DeviceLanguage p_language, const std::string& p_customLanguage, bool p_settingLanguage);
    static void SetCustomLanguage(const std::string& p_languageName, bool p_settingLanguage);

    /// Chooses and loads the language, unless a table is loaded.
    static void Init();
    /// Restores the state at the start of the program, for tests.
    static void Reset();
};
} // namespace Quorvel
