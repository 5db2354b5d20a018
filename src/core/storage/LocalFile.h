#pragma once
// The files in which the game remembers things between runs: "user.dat", "pref.dat", "audio.dat"... All of them are
// written and read here.
//
// A file holds one text, a JSON object, in a small binary frame; those with credentials and progress are encrypted.
// A kill at any moment of a save leaves the old or the new file. A damaged file reads like a missing one; an encrypted one
// is never replaced, but set aside: perhaps only the key is another one.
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

/// False, with a log line, when it could not be stored; the old file is untouched then.
bool Write(const std::filesystem::path& p_file, const Value& p_object, Form p_form = Form::Plain);
/// None for a missing or unreadable file, else a dictionary.
Value Read(const std::filesystem::path& p_file, Form p_form = Form::Plain);

/// The same for the text alone.
bool WriteText(const std::filesystem::path& p_file, std::string_view p_text);
std::optional<std::string> ReadText(const std::filesystem::path& p_file);
} // namespace LocalFile
