/*
 * Holds the one shared style, loaded at the first call of Current() and kept from then on, and
 * looks up types of text in it by name.
 */
#include "engine/ui/Style.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"

#include <algorithm>

const Style& Style::Current()
{
    static std::shared_ptr<Style> style;
    if (!style)
        style = Assets::Load<Style>("Style");
    if (!style)
        style = std::make_shared<Style>();
    // FindType() falls back on the first type, so the list must never be empty.
    if (style->m_types.empty())
        style->m_types.push_back({"body", {"Lato"}});
    return *style;
}

const TypeStyle& Style::FindType(std::string_view p_name) const
{
    const auto found = std::ranges::find(m_types, p_name, &TypeStyle::m_name);
    // An empty name gets the first type without a warning; an unknown one is reported once.
    if (found == m_types.end() && !p_name.empty())
    {
        static std::vector<std::string> reported;
        if (std::ranges::find(reported, p_name) == reported.end())
            Log::Warning("Style: there is no type of text \"{}\"", reported.emplace_back(p_name));
    }
    return found == m_types.end() ? m_types.front() : *found;
}
