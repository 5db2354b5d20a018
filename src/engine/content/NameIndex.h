#pragma once
// The files of one kind, found by their whole path without the ending or by as much of its end as names one alone.
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class NameIndex
{
public:
    /// Looks through the folder and all below it; a missing one is an empty index.
    NameIndex(const std::filesystem::path& p_folder, const std::vector<std::string>& p_endings);

    /// The whole name ("ui/Panel") for a whole or short one; empty when no file or more than one has it.
    std::string Find(std::string_view p_name) const;
    std::filesystem::path File(std::string_view p_wholeName) const;
    /// Whole names, sorted, of the files below a folder; all of them for an empty one.
    std::vector<std::string> Names(std::string_view p_folder = {}) const;

private:
    std::map<std::string, std::filesystem::path, std::less<>> _files;
    std::map<std::string, std::string, std::less<>> _shortNames; ///< to whole names; empty where several files have it
};
