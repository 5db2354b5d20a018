/*
 * Finds texts by key in the table of the current language. The text lookups go through Init, which
 * loads a table on first use from the stored choice, else the device's language, else the default.
 * SetLanguage replaces the table and can store the choice for the next start. All of it shares one
 * State, where a custom language is held as Unknown plus a name.
 */
#include "core/language/LanguageManager.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"

#include <boost/algorithm/string/replace.hpp>
#include <boost/describe.hpp>
#include <boost/mp11.hpp>

namespace Quorvel
{
namespace
{
constexpr const char* kLanguageKey = "default_lang";
constexpr const char* kCustomLanguageKey = "default_custom_lang";

struct State
{
    DeviceLanguage m_system = DeviceLanguage::Unknown;
    std::string m_custom;
    std::shared_ptr<LanguageSettings> m_settings;
    DeviceLanguage m_default = DeviceLanguage::English;
    std::shared_ptr<LanguageTable> m_table;
    // True when a choice is stored in PlayerPrefs, not when a language was merely applied.
    bool m_isSet = false;
    bool m_toldMissing = false;
};

State& The()
{
    static State state;
    return state;
}

std::string NameOf(DeviceLanguage p_language)
{
    return boost::describe::enum_to_string(p_language, "Unknown");
}

/// The language with this name; Unknown when there is none.
DeviceLanguage LanguageOf(const std::string& p_name)
{
    // Stays Unknown if the name isn't found, because enum_from_string then leaves it untouched.
    DeviceLanguage language = DeviceLanguage::Unknown;
    boost::describe::enum_from_string(p_name.c_str(), language);
    return language;
}

const LanguageTable* Table()
{
    LanguageManager::Init();
    // Null when not even the default language could be loaded.
    return The().m_table.get();
}

/// False when the language has no usable table; the old table stays then.
bool Load(const std::string& p_language)
{
    auto table = LanguageManager::Settings().LoadLanguageXML(p_language);
    if (!table)
        return false;
    // Replaced only after a successful load. This frees the old table unless someone else shares
    // it, so pointers from Table must not be kept across a language change.
    The().m_table = std::move(table);
    return true;
}
} // namespace

std::string LanguageManager::GetStringForKey(std::string_view p_key)
{
    const LanguageTable* const table = Table();
    const Value* const text = table && !p_key.empty() ? table->Find(p_key) : nullptr;
    // A missing key comes back as its own text.
    return text ? text->AsText() : std::string(p_key);
}

std::string LanguageManager::GetStringForKey(std::string_view p_key, const Placeholders& p_values)
{
    std::string text = GetStringForKey(p_key);
    // Replaced one after another in the same text, so a value that contains a later placeholder
    // has that one filled in too.
    for (const auto& [placeholder, value] : p_values)
        boost::algorithm::replace_all(text, placeholder, value);
    return text;
}

bool LanguageManager::HasStringForKey(std::string_view p_key)
{
    const LanguageTable* const table = Table();
    return table && !p_key.empty() && table->Has(p_key);
}

std::optional<std::string> LanguageManager::GetKeyStartingWith(std::string_view p_partialKey)
{
    // Returns the first match in the table's own order. An empty prefix would match every key, so
    // it is refused.
    if (const LanguageTable* const table = Table(); table && !p_partialKey.empty())
        for (const auto& [key, text] : *table)
            if (key.starts_with(p_partialKey))
                return key;
    return std::nullopt;
}

std::string LanguageManager::LanguageName()
{
    Init();
    return IsCustomLanguage() ? The().m_custom : NameOf(The().m_system);
}

DeviceLanguage LanguageManager::CurrentLanguage()
{
    Init();
    return The().m_system;
}

bool LanguageManager::IsLanguageSet()
{
    Init();
    return The().m_isSet;
}

bool LanguageManager::IsCustomLanguage()
{
    // Must not call Init, because Init calls this before a table is set and would recurse without
    // end.
    return The().m_system == DeviceLanguage::Unknown && !The().m_custom.empty();
}

DeviceLanguage LanguageManager::DefaultLanguage()
{
    return The().m_default;
}

const LanguageSettings& LanguageManager::Settings()
{
    // Also used by Load inside Init, so this too works without calling Init.
    State& state = The();
    if (!state.m_settings)
    {
        if (Assets::Has<LanguageSettings>("LanguageSettings"))
            state.m_settings = Assets::Load<LanguageSettings>("LanguageSettings");
        // Default settings stand in when there is no asset, so the reference returned is always
        // valid.
        if (!state.m_settings)
            state.m_settings = std::make_shared<LanguageSettings>();
        if (state.m_settings->m_selectedLanguage.empty())
            state.m_settings->m_selectedLanguage = NameOf(state.m_default);
    }
    return *state.m_settings;
}

void LanguageManager::SetLanguage(DeviceLanguage p_language, const std::string& p_customLanguage, bool p_settingLanguage)
{
    State& state = The();
    state.m_system = p_language;
    state.m_custom = p_customLanguage;
    // Without this flag the language applies only to the running session, and IsLanguageSet keeps
    // its answer.
    if (p_settingLanguage)
    {
        // A custom language is stored as "Unknown" plus its name. Init reads both back and so
        // arrives at the custom name again.
        PlayerPrefs::SetString(kLanguageKey, NameOf(p_language));
        PlayerPrefs::SetString(kCustomLanguageKey, p_customLanguage);
        PlayerPrefs::Save();
        state.m_isSet = true;
    }
    Load(p_language == DeviceLanguage::Unknown ? p_customLanguage : NameOf(p_language));
}

void LanguageManager::SetCustomLanguage(const std::string& p_languageName, bool p_settingLanguage)
{
    SetLanguage(DeviceLanguage::Unknown, p_languageName, p_settingLanguage);
}

void LanguageManager::Init()
{
    State& state = The();
    // A loaded table marks the work as done, including one that SetLanguage loaded before the
    // first Init.
    if (state.m_table)
        return;
    state.m_isSet = PlayerPrefs::HasKey(kLanguageKey);
    // The device's language counts only while nothing is stored.
    state.m_system = LanguageOf(PlayerPrefs::GetString(kLanguageKey, NameOf(Device::Language())));
    state.m_custom = PlayerPrefs::GetString(kCustomLanguageKey);
    // Only for the device's answer: plain Chinese becomes the simplified variant, while a stored
    // choice is left as it is.
    if (!state.m_isSet && state.m_system == DeviceLanguage::Chinese)
        state.m_system = DeviceLanguage::ChineseSimplified;
    if (Load(IsCustomLanguage() ? state.m_custom : NameOf(state.m_system)))
        return;

    // From here on the state names the default, so that LanguageName agrees with the texts shown.
    // The stored choice isn't touched and is tried again after a Reset or at the next start.
    state.m_system = state.m_default;
    state.m_custom.clear();
    if (!Load(NameOf(state.m_default)) && !state.m_toldMissing)
    {
        // Every call tries again, but one log line is enough.
        state.m_toldMissing = true;
        Log::Error("There is no text table, not even for {}: keys are shown instead", NameOf(state.m_default));
    }
}

void LanguageManager::Reset()
{
    // Drops the table and the settings but not the stored choice, so the next lookup runs Init
    // afresh. References from Settings must not be used after this.
    The() = State();
}
} // namespace Quorvel
