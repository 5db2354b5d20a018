#pragma once
// One JSON file of content while it is read: its members, and their lines for log messages.
#include "engine/object/Json.h"

#include <filesystem>
#include <string>
#include <string_view>

class ContentFile
{
public:
    /// Reads the file; a fault is logged and leaves IsGood() false.
    explicit ContentFile(const std::filesystem::path& p_file);

    bool IsGood() const { return _good; }
    const Value& Content() const { return _content; }

    /// Logs the problem with the file's name and the line of the member, or of p_dictionary when the member is missing.
    void Complain(const Value& p_dictionary, std::string_view p_member, std::string_view p_problem) const;

private:
    std::string _name;
    Value _content;
    JsonLines _lines;
    bool _good = false;
};
