/*
 * Turns the text of a sound file into typed entries. Read parses the JSON and hands each known
 * section to ReadEntries, which adds the member prefix to the keys and fills one entry after
 * another, so a mistake costs only its own entry. Names that entries use for each other are not
 * looked up here. BusCurve::At later turns a parameter's value into a volume.
 */
#include "engine/audio/SoundBank.h"

#include "engine/content/Assets.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/Json.h"
#include "engine/platform/Log.h"

namespace
{
/// A copy with "m_" before every key: sound files leave it out.
Value WithFieldNames(const Value& p_value)
{
    // Goes down through dictionaries and lists alike: {"mix": [{"bus": "music"}]} becomes
    // {"m_mix": [{"m_bus": "music"}]}.
    if (p_value.IsDictionary())
    {
        Value named = Value::NewDictionary();
        for (const auto& [key, member] : p_value.Members())
            named.Set("m_" + key, WithFieldNames(member));
        return named;
    }
    if (!p_value.IsList())
        return p_value;
    Value list = Value::NewList();
    for (const Value& item : p_value.Items())
        list.Add(WithFieldNames(item));
    return list;
}

template <class T>
void ReadEntries(const Value& p_section, const JsonLines& p_lines, const std::string& p_file, Named<T>& p_entries)
{
    for (const auto& [name, written] : p_section.Members())
    {
        T entry;
        // The entry's own name is a map key, not a member, so only what is written below it gets
        // the prefix.
        const std::string problem = FieldCodec<T>::Set(entry, WithFieldNames(written), nullptr);
        if (problem.empty())
            p_entries.insert_or_assign(name, std::move(entry));
        else
            Log::Error("{}:{}: {}: {}", p_file, p_lines.Of(p_section, name), name, problem);
    }
}
} // namespace

// The points must be in ascending order of x. With (0, 1) and (10, 0), the value 4 gives 1 + (0 -
// 1) * 4 / 10 = 0.6. Outside the points, the volume of the nearest end holds; without points it is
// 1.
float BusCurve::At(float p_value) const
{
    if (m_points.empty())
        return 1;
    for (std::size_t i = 0; i < m_points.size(); ++i)
        if (p_value < m_points[i].x)
        {
            if (i == 0)
                break;
            // Here p_value is at least from.x and below to.x, so the divisor is above 0 even if
            // two points share an x.
            const glm::vec2 from = m_points[i - 1], to = m_points[i];
            return from.y + (to.y - from.y) * (p_value - from.x) / (to.x - from.x);
        }
    return p_value < m_points.front().x ? m_points.front().y : m_points.back().y;
}

std::shared_ptr<SoundFile> SoundFile::Read(const std::filesystem::path& p_file)
{
    const std::string place = Assets::ShortPath(p_file);
    const auto text = Assets::ReadText(p_file);
    if (!text)
        return nullptr;
    JsonLines lines;
    const JsonResult json = ReadJson(*text, &lines);
    if (!json || !json.m_value.IsDictionary())
    {
        Log::Error("{}:{}: {}", place, json.m_line, json ? "expected an object of sections" : json.m_error);
        return nullptr;
    }
    auto file = std::make_shared<SoundFile>();
    for (const auto& [section, entries] : json.m_value.Members())
    {
        if (section == "instruments")
            ReadEntries(entries, lines, place, file->m_instruments);
        else if (section == "sounds")
            ReadEntries(entries, lines, place, file->m_sounds);
        else if (section == "events")
            ReadEntries(entries, lines, place, file->m_events);
        else if (section == "parameters")
            ReadEntries(entries, lines, place, file->m_parameters);
        else
            Log::Error("{}:{}: there is no section \"{}\"", place, lines.Of(json.m_value, section), section);
    }
    return file;
}
