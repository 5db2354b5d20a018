#pragma once
// Reads and writes most files that keep the game's data between runs: "user.dat", "pref.dat", "audio.dat"...
//
// A file holds one text, usually a JSON object, in a small binary frame; some are encrypted, such as the credentials. If the game is killed
// during a save, the old or the new file remains. A damaged file counts as missing. If it is encrypted, a save renames it instead
// of replacing it, because perhaps only the key has changed.
#include "engine/object/Value.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace LocalFile
{
enum class Form
{
    Plain,
    Encrypted
};

/// False, with a log line, when the object could not be stored; the old content stays on the disk. When the disk is full, for instance, the
/// object waits in memory for PlayerFile::WriteWaiting(), and Read() returns it already.
bool Write(const std::filesystem::path& p_file, const Value& p_object, Form p_form = Form::Plain);
/// None for a missing or unreadable file, else a dictionary.
Value Read(const std::filesystem::path& p_file, Form p_form = Form::Plain);

/// Writes or reads a plain text, in the same binary frame.
bool WriteText(const std::filesystem::path& p_file, std::string_view p_text);
std::optional<std::string> ReadText(const std::filesystem::path& p_file);
} // namespace LocalFile
