/*
 * Reads the XML catalogue once, in which each element holds its route as JSON text, and maps
 * method and full path to the element's name. Find builds its key in the same form, so a change to
 * one format must be made in the other.
 */
#include "server/RequestNames.h"

#include "engine/object/Json.h"

#include <fmt/format.h>
#include <pugixml.hpp>
#include <stdexcept>

namespace
{
constexpr int kApiVersion = 1;
}

Server::RequestNames::RequestNames(const std::filesystem::path& p_catalog)
{
    pugi::xml_document catalog;
    if (const auto result = catalog.load_file(p_catalog.c_str()); !result)
        throw std::runtime_error(fmt::format("{}: {}", p_catalog.filename().string(), result.description()));
    for (const pugi::xml_node& request : catalog.document_element().children())
    {
        const Value route = ReadJson(request.text().get()).m_value;
        const std::string method = route.Has("method") ? route["method"].AsText() : "GET";
        // A route with the path "news" and no method becomes "GET /api/v1/news".
        const std::string key = fmt::format("{} /api/v{}/{}", method, kApiVersion, route["path"].AsText());
        if (!_byRoute.emplace(key, request.name()).second)
            throw std::runtime_error(fmt::format("{}: two requests are \"{}\"", p_catalog.filename().string(), key));
        _names.emplace_back(request.name());
    }
}

std::string_view Server::RequestNames::Find(std::string_view p_method, std::string_view p_path) const
{
    const auto found = _byRoute.find(fmt::format("{} {}", p_method, p_path));
    // The view points into the map, which doesn't change after the constructor, so it stays valid
    // as long as this object.
    return found == _byRoute.end() ? std::string_view() : found->second;
}
