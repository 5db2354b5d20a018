#pragma once
// Every text that the player reads, by key, in the language of the device or the one that the player chose.
//
// Ready at any time: the first question chooses and loads the language. A key without a text is shown itself, so a
// missing text is seen at once. Shown texts change with the language only when they ask again. Main thread only.
#include "core/language/LanguageSettings.h"
#include "engine/platform/Device.h"

#include <optional>

namespace Quorvel
{
class LanguageManager
{
public:
    /// What the text leaves open, as {"[N]", "3"}.
    using Placeholders = std::initializer_list<std::pair<std::string_view, std::string>>;

    static std::string GetStringForKey(std::string_view p_key);
    /// Each placeholder is filled in wherever it stands.
    static std::string GetStringForKey(std::string_view p_key, const Placeholders& p_values);
    static bool HasStringForKey(std::string_view p_key);
    /// The first key, in the order of the file, that begins so.
    static std::optional<std::string> GetKeyStartingWith(std::string_view p_partialKey);

    /// Also the name of its table; in lower case the server's name for it.
    static std::string LanguageName();
    static DeviceLanguage CurrentLanguage(); ///< Unknown for a custom language
    static bool IsLanguageSet();             ///< the player has chosen one
    static bool IsCustomLanguage();

    /// Used when the chosen language has no table.
    static DeviceLanguage DefaultLanguage();
    static const LanguageSettings& Settings();

    /// Without a table for it the old texts stay in force. p_settingLanguage: it is the player's choice, remember it.
    static void SetLanguage(DeviceLanguage p_language, const std::string& p_customLanguage, bool p_settingLanguage);
    static void SetCustomLanguage(const std::string& p_languageName, bool p_settingLanguage);

    /// Does nothing once a table is loaded.
    static void Init();
    /// As at the start of the program: for tests.
    static void Reset();
};
} // namespace Quorvel
