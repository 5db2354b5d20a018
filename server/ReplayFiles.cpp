#include "server/ReplayFiles.h"

#include "engine/platform/FileReplace.h"
#include "server/Refusal.h"
#include "server/Secrets.h"

std::string Server::ReplayFiles::Promise() const
{
    std::error_code error;
    std::filesystem::create_directories(_folder, error);
    std::string name = RandomText(24);
    if (!ReplaceFile(_folder / name, "")) // stands for the promise
        throw Refusal(500, "there is no room for replays");
    return name;
}

bool Server::ReplayFiles::Store(const std::string& p_name, std::string_view p_bytes) const
{
    const auto promise = ReadFile(_folder / p_name);
    return promise && promise->empty() && !p_bytes.empty() && ReplaceFile(_folder / p_name, p_bytes);
}

std::optional<std::string> Server::ReplayFiles::Find(const std::string& p_name) const
{
    return Has(p_name) ? ReadFile(_folder / p_name) : std::nullopt;
}

bool Server::ReplayFiles::Has(const std::string& p_name) const
{
    std::error_code error;
    const auto size = std::filesystem::file_size(_folder / p_name, error);
    return !error && size > 0;
}

void Server::ReplayFiles::Remove(const std::string& p_name) const
{
    std::error_code missing;
    std::filesystem::remove(_folder / p_name, missing);
}
