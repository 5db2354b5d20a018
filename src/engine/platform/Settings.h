#pragma once
// The user's own settings, above all keys, which don't belong in the repository: game/settings.json in the configuration folder, made with
// random keys by tools/setup.sh. All clones of the project share it, because they share the player's files, which its keys decrypt.
// GAME_SETTINGS in the environment names another file. Never log what is read here.
#include <optional>
#include <string>
#include <string_view>

namespace Settings
{
/// A setting's text; empty, with one log line, when it can't be read. The file is read at each call.
std::string Text(std::string_view p_name);
/// The same for an optional setting; none, without a log line, when it can't be read.
std::optional<std::string> TryText(std::string_view p_name);
} // namespace Settings
