#pragma once
// Finds the name of a request by its method and path, in the catalogue that the client uses, too.
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Server
{
class RequestNames
{
public:
    /// Throws when the catalogue can't be used: without it nobody can play.
    explicit RequestNames(const std::filesystem::path& p_catalog);

    /// The request's name; empty for an unknown one.
    std::string_view Find(std::string_view p_method, std::string_view p_path) const;
    /// All names, in the catalogue's order.
    const std::vector<std::string>& All() const { return _names; }

private:
    std::vector<std::string> _names;
    std::unordered_map<std::string, std::string> _byRoute; ///< names by method and path, like "GET /api/v1/news"
};
} // namespace Server
