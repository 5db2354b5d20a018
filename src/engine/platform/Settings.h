#pragma once
// Settings of this user that are no part of the project, keys above all: game/settings.json in the configuration folder,
// made with random keys by tools/setup.sh. All clones share it, as they share the player's files, which it opens.
// GAME_SETTINGS in the environment names another file. Never log what is read here.
#include <optional>
#include <string>
#include <string_view>

namespace Settings
{
/// A setting's text; empty, with one log line, when it can't be read. The file is read at each call.
std::string Text(std::string_view p_name);
/// The same for one that need not be there.
std::optional<std::string> TryText(std::string_view p_name);
} // namespace Settings
