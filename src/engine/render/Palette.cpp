/*
 * Reads the palette file once, at the first question about a name, and answers from that map until
 * the program ends. Entries that are no colour are reported and left out, so asking for them later
 * counts as an unknown name.
 */
#include "engine/render/Palette.h"

#include "engine/content/Assets.h"
#include "engine/content/ContentFile.h"
#include "engine/platform/Log.h"

#include <map>
#include <set>
#include <string>

namespace
{
using Colors = std::map<std::string, Color, std::less<>>;

Colors ReadFile()
{
    Colors colors;
    const ContentFile file(Assets::Folder() / "palette.json");
    for (const auto& [name, value] : file.Content().Members())
        if (const auto color = Color::FromText(value.AsText()))
            colors.emplace(name, *color);
        else
            file.Complain(file.Content(), name, "is no colour");
    return colors;
}

const Colors& NamedColors()
{
    static const Colors colors = ReadFile();
    return colors;
}
} // namespace

bool Palette::Has(std::string_view p_name)
{
    return NamedColors().contains(p_name);
}

Color Palette::Get(std::string_view p_name)
{
    if (const auto found = NamedColors().find(p_name); found != NamedColors().end())
        return found->second;
    static std::set<std::string, std::less<>> reported;
    // emplace tells whether the name is new to the set, so a colour asked for in each frame is
    // logged once.
    if (reported.emplace(p_name).second)
        Log::Error("the palette has no colour \"{}\"", p_name);
    return {1, 0, 1, 1};
}

Color Palette::Read(std::string_view p_text)
{
    // Number notation goes first, so a palette name that reads as a colour could not be reached
    // here.
    if (const auto color = Color::FromText(p_text))
        return *color;
    return Get(p_text);
}
