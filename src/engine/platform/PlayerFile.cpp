/*
 * Holds in memory what could not be stored, and lets Read prefer it to the older file.
 */
#include "engine/platform/PlayerFile.h"

#include "engine/platform/FileReplace.h"

#include <map>

namespace
{
std::map<std::filesystem::path, std::string> s_waiting; ///< the newest content by file
} // namespace

bool PlayerFile::Write(const std::filesystem::path& p_file, std::string p_bytes)
{
    if (!ReplaceFile(p_file, p_bytes))
    {
        s_waiting[p_file] = std::move(p_bytes);
        return false;
    }
    // Older content that still waits must go, or WriteWaiting would later put it over the newer
    // file.
    s_waiting.erase(p_file);
    return true;
}

std::optional<std::string> PlayerFile::Read(const std::filesystem::path& p_file)
{
    const auto waiting = s_waiting.find(p_file);
    return waiting == s_waiting.end() ? ReadFile(p_file) : waiting->second;
}

void PlayerFile::WriteWaiting()
{
    // Removes just the entries that were stored; the others wait for the next try.
    std::erase_if(s_waiting, [](const auto& p_each) { return ReplaceFile(p_each.first, p_each.second); });
}

void PlayerFile::ForgetWaiting()
{
    s_waiting.clear();
}
