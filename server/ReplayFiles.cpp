/*
 * Keeps each recording in a file whose size is its state: a missing file allows no upload, an
 * empty one is promised, and a filled one is stored. Promise makes the empty file, Store fills it,
 * and Find and Has see only filled ones. Store, Find and Has check a name before it becomes part
 * of a path.
 */
#include "server/ReplayFiles.h"

#include "engine/platform/FileReplace.h"
#include "server/Refusal.h"
#include "server/Secrets.h"

#include <algorithm>
#include <cctype>
#include <vector>

namespace
{
/// Tells recordings from other files. Clients may reach only recordings, and others must stay when recordings are removed.
bool IsReplayName(const std::string& p_name)
{
    return p_name.size() == Server::ReplayFiles::kNameLength &&
           std::ranges::all_of(p_name, [](unsigned char p_each) { return std::isupper(p_each) || std::isdigit(p_each); });
}
} // namespace

std::string Server::ReplayFiles::Promise() const
{
    // Not checked, because without the folder the file can't be written either, which leads to the
    // refusal below.
    std::error_code error;
    std::filesystem::create_directories(_folder, error);
    std::string name = RandomText(kNameLength);
    if (!ReplaceFile(_folder / name, "")) // an empty file allows the upload
        throw Refusal(FailureCode::ServerFailed, "there is no room for replays");
    return name;
}

bool Server::ReplayFiles::Store(const std::string& p_name, std::string_view p_bytes) const
{
    const auto promise = IsReplayName(p_name) ? ReadFile(_folder / p_name) : std::nullopt;
    // An upload without bytes is turned down, since its file would still look like a promise.
    return promise && promise->empty() && !p_bytes.empty() && ReplaceFile(_folder / p_name, p_bytes);
}

std::optional<std::string> Server::ReplayFiles::Find(const std::string& p_name) const
{
    return Has(p_name) ? ReadFile(_folder / p_name) : std::nullopt;
}

bool Server::ReplayFiles::Has(const std::string& p_name) const
{
    std::error_code error;
    // For a missing file, file_size sets the error and returns the largest number, so the size
    // alone wouldn't do.
    const auto size = IsReplayName(p_name) ? std::filesystem::file_size(_folder / p_name, error) : 0;
    return !error && size > 0;
}

void Server::ReplayFiles::Remove(const std::string& p_name) const
{
    std::error_code missing;
    std::filesystem::remove(_folder / p_name, missing);
}

void Server::ReplayFiles::RemoveOthers(const std::set<std::string>& p_named) const
{
    std::error_code error;
    // Collected first, because it is unspecified whether a running iteration notices removed
    // files.
    std::vector<std::filesystem::path> others;
    // The stem lacks the extension, so a recording's name with an extension added is removed even
    // when `p_named` contains that name. Promises that aren't named go, too.
    for (std::filesystem::directory_iterator file(_folder, error), end; !error && file != end; file.increment(error))
        if (const std::string name = file->path().stem(); IsReplayName(name) && (file->path().has_extension() || !p_named.contains(name)))
            others.push_back(file->path());
    for (const auto& path : others)
        std::filesystem::remove(path, error);
}
