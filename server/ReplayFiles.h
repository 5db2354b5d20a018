#pragma once
// The recordings of battles that clients upload, as files in one folder. Each gets its address when the battle starts. Anybody with the
// address can upload once, then download. Several threads may use the files at once.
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

    /// Sets the server's address. Call it before Address.
    void SetServer(const std::string& p_address) { _server = p_address; }
    /// Where clients upload and download this recording.
    std::string Address(const std::string& p_name) const { return _server + "/replays/" + p_name; }

    /// Creates a new name, free for one upload. Refuses when its file can't be written.
    std::string Promise() const;
    /// Stores a recording under an unused name from Promise. False when it can't.
    bool Store(const std::string& p_name, std::string_view p_bytes) const;
    std::optional<std::string> Find(const std::string& p_name) const;
    bool Has(const std::string& p_name) const;
    void Remove(const std::string& p_name) const;
    /// Removes recordings that aren't in `p_named`, and half-written files.
    void RemoveOthers(const std::set<std::string>& p_named) const;

private:
    std::filesystem::path _folder;
    std::string _server;
};
} // namespace Server
