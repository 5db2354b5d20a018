#pragma once
// Finds the files of one kind by their path without the ending ("base/ui/Panel"), or by the end of that path ("ui/Panel", "Panel") if
// only one file has it.
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class NameIndex
{
public:
    /// Lists the files with these endings in the folder and below it; none when the folder is missing.
    NameIndex(const std::filesystem::path& p_folder, const std::vector<std::string>& p_endings);

    /// The whole name ("ui/Panel") for a whole or short one; empty for an unknown or ambiguous one.
    std::string Find(std::string_view p_name) const;
    std::filesystem::path File(std::string_view p_wholeName) const;
    /// Sorted whole names of the files below p_folder; of all files when it is empty.
    std::vector<std::string> Names(std::string_view p_folder = {}) const;

private:
    std::map<std::string, std::filesystem::path, std::less<>> _files;
    std::map<std::string, std::string, std::less<>> _shortNames; ///< whole name by short name; empty if ambiguous
};
