/*
 * Looks up colours by name in one loaded asset. Has and Get both go through Find, which gives null
 * for a missing asset as well as for an unknown name.
 */
#include "core/look/ColorPalette.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <set>

std::shared_ptr<ColorPalette> ColorPalette::Data()
{
    return Assets::Load<ColorPalette>("ColorPalette");
}

const Color* ColorPalette::Find(std::string_view p_name)
{
    const auto data = Data(); // Assets keeps it, so the entry outlives this call
    if (!data)
        return nullptr;
    // A linear search, so the first of several entries with the same name wins.
    const auto found =
        std::find_if(data->m_colors.begin(), data->m_colors.end(), [&](const auto& p_each) { return p_each.m_name == p_name; });
    return found == data->m_colors.end() ? nullptr : &found->m_color;
}

bool ColorPalette::Has(std::string_view p_name)
{
    return Find(p_name) != nullptr;
}

Color ColorPalette::Get(std::string_view p_name)
{
    if (const Color* color = Find(p_name))
        return *color;
    // Remembers the names already reported: emplace tells true only for a new one, so a colour
    // requested in every frame logs once.
    static std::set<std::string, std::less<>> missed;
    if (missed.emplace(p_name).second)
        Log::Error("The colour palette has no \"{}\"", p_name);
    return {};
}
