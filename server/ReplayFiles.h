#pragma once
// The recordings of battles that clients upload, as files in one folder. The address is made when the battle starts; whoever
// knows it can upload once and download from then on. Threads may use it at once.
#include <filesystem>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace Server
{
class ReplayFiles
{
public:
    static constexpr std::size_t kNameLength = 24;

    explicit ReplayFiles(std::filesystem::path p_folder) : _folder(std::move(p_folder)) {}

    /// Before anybody asks for one.
    void SetServer(const std::string& p_address) { _server = p_address; }
    /// Where clients upload and download it.
    std::string Address(const std::string& p_name) const { return _server + "/replays/" + p_name; }

    /// A new name, free for one upload.
    std::string Promise() const;
    /// False when nobody was promised this name, or it has been used.
    bool Store(const std::string& p_name, std::string_view p_bytes) const;
    std::optional<std::string> Find(const std::string& p_name) const;
    bool Has(const std::string& p_name) const;
    void Remove(const std::string& p_name) const;
    /// Those that only a killed server or game still promised, or that were replaced halfway.
    void RemoveOthers(const std::set<std::string>& p_named) const;

private:
    std::filesystem::path _folder;
    std::string _server;
};
} // namespace Server
