/*
 * Looks up one text in the user's JSON file, which is read anew each time, so an edited file takes
 * effect without a restart.
 */
#include "engine/platform/Settings.h"

#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "engine/platform/UserFolder.h"

#include <cstdlib>
#include <nlohmann/json.hpp>

std::optional<std::string> Settings::TryText(std::string_view p_name)
{
    const char* const chosen = std::getenv("GAME_SETTINGS");
    const auto file = ReadFile(chosen ? chosen : UserFolder("XDG_CONFIG_HOME", ".config") / "game/settings.json");
    // With exceptions turned off, text that isn't JSON gives a discarded value, which fails the
    // test for an object below.
    const auto settings = nlohmann::json::parse(file.value_or(""), nullptr, false);
    // A setting of another type, such as a number, counts as missing.
    if (settings.is_object())
        if (const auto setting = settings.find(p_name); setting != settings.end() && setting->is_string())
            return setting->get<std::string>();
    return std::nullopt;
}

std::string Settings::Text(std::string_view p_name)
{
    auto text = TryText(p_name);
    if (!text)
        Log::Error("The setting \"{}\" is missing: tools/setup.sh makes the settings file", p_name);
    return std::move(text).value_or("");
}
