/*
 * Keeps the known tags in one set for the whole program, made at its first use.
 */
#include "engine/content/Tags.h"

#include <functional>
#include <set>
#include <string>

namespace
{
std::set<std::string, std::less<>>& Names()
{
    static std::set<std::string, std::less<>> names;
    return names;
}
} // namespace

bool Tags::IsKnown(std::string_view p_name)
{
    return Names().contains(p_name);
}

void Tags::Define(std::string_view p_name)
{
    Names().emplace(p_name);
}
