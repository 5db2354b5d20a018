/*
 * Keeps all values in one dictionary, which the other methods reach through Values(), where the
 * first use reads the file. Setters change only this dictionary, and Save writes it whole through
 * PlayerFile.
 */
#include "engine/platform/PlayerPrefs.h"

#include "engine/object/Json.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerFile.h"

namespace
{
constexpr const char* kFileName = "preferences.json";

struct Store
{
    std::filesystem::path m_folder;
    Value m_values = Value::NewDictionary();
    bool m_read = false;
};

Store& TheStore()
{
    static Store store;
    return store;
}

Value& Values()
{
    Store& store = TheStore();
    if (store.m_read)
        return store.m_values;
    // Set before reading, so that a missing or damaged file is tried, and warned about, only once.
    store.m_read = true;
    if (store.m_folder.empty())
        return store.m_values;
    const auto text = PlayerFile::Read(store.m_folder / kFileName);
    if (!text)
        return store.m_values;
    JsonResult read = ReadJson(*text);
    // Valid JSON that isn't a dictionary, such as [1, 2], counts as damaged too.
    if (read && read.m_value.IsDictionary())
        store.m_values = std::move(read.m_value);
    else
        Log::Warning("{} is damaged: the player's choices start anew", kFileName);
    return store.m_values;
}
} // namespace

void PlayerPrefs::SetFolder(const std::filesystem::path& p_folder)
{
    // Replaces the whole store, so m_values and m_read start anew.
    TheStore() = {p_folder};
}

bool PlayerPrefs::HasKey(std::string_view p_key)
{
    return Values().Has(p_key);
}

std::string PlayerPrefs::GetString(std::string_view p_key, std::string_view p_fallback)
{
    const Value& value = Values()[p_key];
    return value.IsText() ? value.AsText() : std::string(p_fallback);
}

int PlayerPrefs::GetInt(std::string_view p_key, int p_fallback)
{
    return Values()[p_key].AsInt(p_fallback);
}

float PlayerPrefs::GetFloat(std::string_view p_key, float p_fallback)
{
    return Values()[p_key].AsFloat(p_fallback);
}

void PlayerPrefs::SetString(std::string_view p_key, std::string_view p_value)
{
    Values().Set(p_key, p_value);
}

void PlayerPrefs::SetInt(std::string_view p_key, int p_value)
{
    Values().Set(p_key, p_value);
}

void PlayerPrefs::SetFloat(std::string_view p_key, float p_value)
{
    Values().Set(p_key, p_value);
}

void PlayerPrefs::DeleteKey(std::string_view p_key)
{
    // The pointer can be used unchecked: m_values starts as a dictionary and is replaced only by
    // another one.
    Values().AsDictionary()->Remove(p_key);
}

void PlayerPrefs::Save()
{
    const Store& store = TheStore();
    // Values() rather than m_values: if nothing has read the file yet, this does, and saving
    // doesn't replace it with an empty dictionary.
    if (!store.m_folder.empty())
        PlayerFile::Write(store.m_folder / kFileName, WriteJson(Values()));
}
