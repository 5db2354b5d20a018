/*
 * Reads a JSON file whose top level must be a dictionary, and keeps its short name and member
 * lines for messages.
 */
#include "engine/content/ContentFile.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"

ContentFile::ContentFile(const std::filesystem::path& p_file) : _name(Assets::ShortPath(p_file))
{
    const auto text = Assets::ReadText(p_file);
    if (!text)
    {
        Log::Error("{}: can't be read", _name);
        return;
    }
    JsonResult read = ReadJson(*text, &_lines);
    if (!read)
        Log::Error("{}:{}: {}", _name, read.m_line, read.m_error);
    else if (!read.m_value.IsDictionary())
        Log::Error("{}:1: expected an object in braces", _name);
    else
    {
        // Reached only when all checks pass; after a fault _content stays a default Value, so
        // callers ask IsGood() first.
        _content = std::move(read.m_value);
        _good = true;
    }
}

void ContentFile::Complain(const Value& p_dictionary, std::string_view p_member, std::string_view p_problem) const
{
    Log::Error("{}:{}: {}", _name, _lines.Of(p_dictionary, p_member), p_problem);
}
