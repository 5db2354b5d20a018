/*
 * Turns the program's arguments into a CommandLine, or into a message and no value. Read looks
 * each argument up among the switches, which stand alone, and otherwise treats it as an option
 * that takes the next argument as its value. Both tables hold pointers into the same options
 * object, so a match writes straight into the field. The first bad argument ends the reading.
 */
#include "app/CommandLine.h"

#include "engine/content/Assets.h"
#include "engine/object/NumberText.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>
#include <string_view>

namespace
{
// Text that isn't a number becomes 0 and so fails just like 0 or a negative number. p_number is
// overwritten even then.
template <class T>
bool ReadPositive(std::string_view p_text, T& p_number)
{
    p_number = ReadNumber<T>(p_text).value_or(0);
    return p_number > 0;
}

// "1280x720" splits at index 4 into 1280 and 720. Text without an x fails, and so does a side
// above 8192, while 8192 itself passes.
bool ReadSize(std::string_view p_text, CommandLine& p_options)
{
    const auto cross = p_text.find('x');
    return cross != std::string_view::npos && ReadPositive(p_text.substr(0, cross), p_options.m_width) &&
           ReadPositive(p_text.substr(cross + 1), p_options.m_height) && p_options.m_width <= 8192 && p_options.m_height <= 8192;
}
} // namespace

std::optional<CommandLine> CommandLine::Read(int p_count, const char* const* p_arguments, std::string& p_message, bool& p_isFault)
{
    CommandLine options;
    const std::pair<std::string_view, std::string*> texts[] = {{"--data", &options.m_data},     {"--scene", &options.m_scene},
                                                               {"--input", &options.m_input},   {"--shot", &options.m_shot},
                                                               {"--server", &options.m_server}, {"--new-player", &options.m_newPlayer},
                                                               {"--until", &options.m_until},   {"--battle", &options.m_battle}};
    const std::pair<std::string_view, bool*> switches[] = {{"--offscreen", &options.m_offscreen},
                                                           {"--fast", &options.m_fast},
                                                           {"--replay", &options.m_replay},
                                                           {"--print-world", &options.m_printWorld},
                                                           {"--premake", &options.m_premake}};
    // Set up front so that the error returns below report a fault. --help and a complete reading
    // clear it.
    p_isFault = true;
    for (int i = 1; i < p_count; ++i)
    {
        const std::string_view name = p_arguments[i];
        if (name == "--help")
        {
            p_message = Assets::ReadText(Assets::Folder() / "texts/help.txt").value_or("The help text is missing.\n");
            p_isFault = false;
            return std::nullopt;
        }
        if (const auto found = std::ranges::find(switches, name, [](const auto& p_switch) { return p_switch.first; });
            found != std::end(switches))
        {
            *found->second = true;
            continue;
        }
        // An option that is the last argument gets an empty value, which the text options refuse.
        const std::string_view value = i + 1 < p_count ? p_arguments[i + 1] : "";
        const bool isScene = name == "--scene" || name == "--until";
        bool isKnown = name == "--size" || name == "--seconds";
        bool isGood = name == "--size" ? ReadSize(value, options) : name == "--seconds" && ReadPositive(value, options.m_seconds);
        for (const auto& [text, target] : texts)
            if (name == text)
            {
                isKnown = true;
                // Scene names must be among the known scenes, so a misspelt --until is reported
                // here instead of leaving a game that waits for a scene that never comes.
                isGood = !value.empty() && (!isScene || std::ranges::count(Assets::SceneNames(), value) > 0);
                *target = value;
            }
        if (!isGood)
        {
            p_message = isKnown ? fmt::format("{} can't be \"{}\". See --help.\n", name, value)
                                : fmt::format("There is no option {}. See --help.\n", name);
            return std::nullopt;
        }
        // Steps over the value, so that the next round starts at an option.
        ++i;
    }
    // Checked after the loop, so the two switches may come in either order.
    if (options.m_fast && !options.m_offscreen)
    {
        p_message = "--fast needs --offscreen. See --help.\n";
        return std::nullopt;
    }
    p_isFault = false;
    return options;
}
