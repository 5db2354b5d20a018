/*
 * Looks up requests by name and merges a catalogue text into the list. The text is XML in which
 * each element's name is the request's name and its content is a JSON object.
 */
#include "net/RequestConfigurationSetting.h"

#include "engine/object/Json.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>
#include <pugixml.hpp>

namespace Quorvel
{
const RequestEvent* RequestConfigurationSetting::Find(std::string_view p_name) const
{
    const auto found = std::find_if(m_listRequestEvent.begin(), m_listRequestEvent.end(),
                                    [&](const RequestEvent& p_each) { return p_each.m_name == p_name; });
    // Points into the list, so ImportXML makes the pointer invalid.
    return found == m_listRequestEvent.end() ? nullptr : &*found;
}

void RequestConfigurationSetting::ImportXML(const std::string& p_text)
{
    pugi::xml_document document;
    if (const auto result = document.load_buffer(p_text.data(), p_text.size()); !result)
    {
        Log::Error("The request catalogue can't be read: {} at byte {}", result.description(), result.offset);
        return;
    }
    // Taken out only after the text has parsed, so a damaged text leaves the list as it was.
    const std::vector<RequestEvent> before = std::exchange(m_listRequestEvent, {});
    for (const pugi::xml_node element : document.document_element())
    {
        const Value entry = ReadJson(element.text().get()).m_value;
        RequestEvent request{element.name(), entry["path"].ToText(), RequestMethod::GET, entry["comments"].ToText()};
        // An entry without a method stays GET, but an unknown method makes it damaged.
        if (!entry.IsDictionary() ||
            (entry.Has("method") && !boost::describe::enum_from_string(entry["method"].AsText().c_str(), request.m_method)))
            Log::Error("The request catalogue has a damaged entry \"{}\" at byte {}", element.name(), element.offset_debug());
        else
            m_listRequestEvent.push_back(std::move(request));
    }
    // Old requests return only when the text brought no usable entry of that name. If A is new and
    // B is damaged, the list gets the new A and keeps the old B.
    for (const RequestEvent& request : before)
        if (!Find(request.m_name))
            m_listRequestEvent.push_back(request);
    // Stable, so requests with the same path keep their order.
    std::stable_sort(m_listRequestEvent.begin(), m_listRequestEvent.end(),
                     [](const RequestEvent& p_left, const RequestEvent& p_right) { return p_left.m_path < p_right.m_path; });
}
} // namespace Quorvel
