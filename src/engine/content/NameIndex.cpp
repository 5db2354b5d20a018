/*
 * Lists a folder once, when constructed, and answers all searches from two maps, one by whole and
 * one by short name.
 */
#include "engine/content/NameIndex.h"

#include <algorithm>

NameIndex::NameIndex(const std::filesystem::path& p_folder, const std::vector<std::string>& p_endings)
{
    std::error_code error;
    // With an error code, a missing folder ends the loop at once instead of throwing.
    for (std::filesystem::recursive_directory_iterator each(p_folder, error), end; !error && each != end; each.increment(error))
    {
        const std::filesystem::path& file = each->path();
        if (!each->is_regular_file() || std::find(p_endings.begin(), p_endings.end(), file.extension()) == p_endings.end())
            continue;
        const std::string name = file.lexically_relative(p_folder).replace_extension().generic_string();
        _files[name] = file;
        // "base/ui/Panel" adds the short names "ui/Panel" and "Panel".
        for (auto slash = name.find('/'); slash != std::string::npos; slash = name.find('/', slash + 1))
        {
            const auto [entry, isNew] = _shortNames.emplace(name.substr(slash + 1), name);
            // A second file with this short name empties the entry, and emplace never refills it.
            // Files that differ only in their ending share one whole name and don't clash.
            if (!isNew && entry->second != name)
                entry->second.clear();
        }
    }
}

std::string NameIndex::Find(std::string_view p_name) const
{
    // Whole names win: with "Panel" and "ui/Panel", "Panel" means the first.
    if (_files.find(p_name) != _files.end())
        return std::string(p_name);
    const auto found = _shortNames.find(p_name);
    return found == _shortNames.end() ? std::string() : found->second;
}

std::filesystem::path NameIndex::File(std::string_view p_wholeName) const
{
    const auto found = _files.find(p_wholeName);
    return found == _files.end() ? std::filesystem::path() : found->second;
}

std::vector<std::string> NameIndex::Names(std::string_view p_folder) const
{
    std::string start(p_folder);
    // Without the slash, "ui" would also match "uiOld/Panel".
    if (!start.empty() && start.back() != '/')
        start += '/';
    std::vector<std::string> names;
    for (const auto& [name, file] : _files)
        if (name.starts_with(start))
            names.push_back(name);
    return names;
}
