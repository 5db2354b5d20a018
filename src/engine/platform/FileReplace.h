#pragma once
// Reads and writes whole files. A kill or a full disk while writing leaves the old content or the new one, never half of it. Written files
// can be read only by their owner.
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// False, with one log line, when the new content can't be stored; the old file then stays untouched.
bool ReplaceFile(const std::filesystem::path& p_file, std::string_view p_bytes);

/// Renames a file that can't be read, so that a new one can take its place: "chat.json" becomes "chat.json.unreadable", or
/// "chat.json.unreadable2" and so on when that name is taken. Logs what it did. False when the file stays where it is.
bool SetAside(const std::filesystem::path& p_file);

/// The whole content; none when the file is missing or can't be read to its end.
std::optional<std::string> ReadFile(const std::filesystem::path& p_file);
