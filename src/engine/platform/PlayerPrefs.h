#pragma once
// Small values that outlive a run, by key: the language, the volume, this installation's ids. Not for accounts or secrets.
//
// Kept in one readable file in the data folder, read on the first use. Save() writes it; a change that is not saved is
// lost with the process. Without a folder, the values live in memory only. Main thread only.
#include <filesystem>
#include <string>
#include <string_view>

class PlayerPrefs
{
public:
    /// Sets the folder of the file and forgets all values: the next call reads the file there.
    static void SetFolder(const std::filesystem::path& p_folder);

    static bool HasKey(std::string_view p_key);
    /// Returns p_fallback when the value is missing or isn't a text. The next two return it when the value isn't a number.
    static std::string GetString(std::string_view p_key, std::string_view p_fallback = {});
    static int GetInt(std::string_view p_key, int p_fallback = 0);
    static float GetFloat(std::string_view p_key, float p_fallback = 0);

    static void SetString(std::string_view p_key, std::string_view p_value);
    static void SetInt(std::string_view p_key, int p_value);
    static void SetFloat(std::string_view p_key, float p_value);
    static void DeleteKey(std::string_view p_key);

    static void Save();
};
