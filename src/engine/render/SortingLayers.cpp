/*
 * Turns the name of a sorting layer into its signed distance from "Default" in one replaceable
 * list.
 */
#include "engine/render/SortingLayers.h"

#include "engine/platform/Log.h"

#include <algorithm>
#include <set>

namespace
{
std::vector<std::string>& Names()
{
    static std::vector<std::string> names{"Ground", "Default", "Effects", "Overlay"};
    return names;
}
} // namespace

void SortingLayers::Define(std::vector<std::string> p_names)
{
    // Order subtracts the position of "Default" without checking that it was found, so the list
    // must never lack it.
    if (std::ranges::find(p_names, "Default") == p_names.end())
        p_names.emplace_back("Default");
    Names() = std::move(p_names);
}

int SortingLayers::Order(std::string_view p_name)
{
    const auto& names = Names();
    const auto base = std::ranges::find(names, "Default");
    const auto found = std::ranges::find(names, p_name);
    // With the starting names, "Ground" gives 0 - 1 = -1 and "Overlay" 3 - 1 = 2.
    if (found != names.end())
        return static_cast<int>(found - base);
    static std::set<std::string, std::less<>> reported;
    if (reported.emplace(p_name).second)
        Log::Warning("there is no sorting layer \"{}\"", p_name);
    return 0;
}
