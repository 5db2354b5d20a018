/*
 * Turns the written form of a clip into sorted tracks of keys and samples them by time. Prepare
 * goes through m_parts and m_objects and passes their entries through AddPlaces or straight to
 * AddTrack, which reads the keys with ReadKey. It then settles the length and, for loops, extends
 * the tracks beyond both ends. Sample relies on this work: a track must have keys, in ascending
 * order of time.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/object/FieldCodec.h"

#include <algorithm>
#include <glm/common.hpp>

namespace
{
using Kind = AnimationTarget::Kind;

// Reads one key and reports in p_width how many components were given, which AddTrack compares
// with what the target needs. [0.5, 1, 2, 3, "Step"] gives time 0.5, the value (1, 2, 3), a width
// of 3 and the ease Step.
std::string ReadKey(const Value& p_value, AnimationTrack::Key& p_key, int& p_width)
{
    bool good = p_value.Size() >= 2 && p_value[0].IsNumber();
    p_key.m_time = p_value[0].AsFloat();
    p_width = 0;
    for (std::size_t i = 1; good && i < p_value.Size(); ++i)
    {
        const Value& item = p_value[i];
        if (item.IsNumber() && p_width < 4)
            p_key.m_value[p_width++] = item.AsFloat();
        else if (item.GetKind() == Value::Kind::Bool && p_width == 0)
        {
            // A Bool is stored as 1 or 0 with the ease Step, which an ease name at the end of the
            // key can still replace.
            p_key.m_value.x = item.AsBool() ? 1 : 0;
            p_key.m_ease = Ease::Step;
            p_width = 1;
        }
        else if (const auto color = Color::FromText(item.AsText()); color && p_width == 0)
        {
            // A colour fills all four components, so it has to be the first and only value of its
            // key.
            p_key.m_value = {color->r, color->g, color->b, color->a};
            p_width = 4;
        }
        else if (const auto ease = EnumFrom<Ease>(item.AsText()); ease && i + 1 == p_value.Size())
            p_key.m_ease = *ease;
        else
            good = false;
    }
    // A key with a time and an ease but no value ends with a width of 0 and is refused.
    return good && p_width > 0 ? std::string() : FieldHelp::Expected("[time, value...] or [time, value..., ease]", p_value);
}
} // namespace

std::string AnimationTarget::ToText() const
{
    if (m_kind == Kind::Field)
        return fmt::format("{}/{}.{}", m_path, m_component, m_field);
    // Indexed by the number of the kind, so the names must stay in the order of the enumerators.
    // Field has no entry, because it has returned above.
    constexpr const char* names[] = {"position", "rotation", "scale", "position", "rotation", "scale", "active"};
    return fmt::format("{}: {}", m_path, names[static_cast<int>(m_kind)]);
}

glm::vec4 AnimationTrack::Sample(float p_time) const
{
    // Finds the first key later than p_time. Of several keys with the same time, the last one
    // counts, which allows a sudden jump.
    std::size_t next = 0;
    while (next < m_keys.size() && m_keys[next].m_time <= p_time)
        ++next;
    // Outside the keys, the nearest one holds its value.
    if (next == 0 || next == m_keys.size())
        return m_keys[next == 0 ? 0 : next - 1].m_value;
    const Key &from = m_keys[next - 1], &to = m_keys[next];
    // The ease of the earlier key shapes the stretch up to the next one. With keys at 0 and 2,
    // time 0.5 passes a share of 0.25 to Apply. The divisor is above 0, because from is at or
    // before p_time and to is after it.
    return glm::mix(from.m_value, to.m_value, Apply(from.m_ease, (p_time - from.m_time) / (to.m_time - from.m_time)));
}

std::string AnimationClip::Prepare()
{
    // Tracks are rebuilt from scratch, so a repeated call doesn't double them.
    _tracks.clear();
    std::string problem;
    // Keeps the first problem and lets the loops go on, so the valid entries still get their
    // tracks.
    const auto note = [&](const std::string& p_name, const std::string& p_problem)
    {
        if (problem.empty() && !p_problem.empty())
            problem = fmt::format("{}: {}", p_name, p_problem);
    };
    for (const auto& [part, places] : m_parts.Members())
        note(part, AddPlaces(part, places, true));
    for (const auto& [name, tracks] : m_objects.Members())
    {
        const auto dot = name.rfind('.');
        if (!tracks.IsList())
            note(name, AddPlaces(name, tracks, false));
        else if (dot == std::string::npos)
            note(name, "a list of keys needs a component's field, like \"Panel/CanvasGroup.m_alpha\"");
        else
        {
            // Splits "Panel/CanvasGroup.m_alpha" into the path "Panel", the component
            // "CanvasGroup" and the field "m_alpha". The last slash before the dot counts, so the
            // path may have several levels. Without a slash, the path is ".".
            const auto slash = name.rfind('/', dot);
            const auto component = slash == std::string::npos ? 0 : slash + 1;
            note(name, AddTrack({Kind::Field, slash == std::string::npos ? "." : name.substr(0, slash),
                                 name.substr(component, dot - component), name.substr(dot + 1)},
                                tracks));
        }
    }

    // Events at the same time keep the order in which they were listed.
    std::stable_sort(m_events.begin(), m_events.end(), [](const auto& p_a, const auto& p_b) { return p_a.m_time < p_b.m_time; });
    if (m_length <= 0)
    {
        // The last key of a track is its latest, because AddTrack has sorted the keys and refuses
        // a track without any.
        for (const AnimationTrack& track : _tracks)
            m_length = std::max(m_length, track.m_keys.back().m_time);
        if (!m_events.empty())
            m_length = std::max(m_length, m_events.back().m_time);
    }
    if (m_length <= 0)
        m_length = 1; // a still pose works with any length
    // Has to wait for the final length, by which CloseLoop shifts the copied keys.
    if (m_loop)
        std::for_each(_tracks.begin(), _tracks.end(), [this](AnimationTrack& p_track) { CloseLoop(p_track); });
    return problem;
}

std::string AnimationClip::AddPlaces(const std::string& p_path, const Value& p_places, bool p_isPart)
{
    for (const auto& [name, keys] : p_places.Members())
    {
        // Position is assumed first and confirmed by the last test of the chain, which refuses
        // unknown names. A part can't have "active", so that name is refused there too.
        Kind kind = p_isPart ? Kind::PartPosition : Kind::Position;
        if (name == "rotation")
            kind = p_isPart ? Kind::PartRotation : Kind::Rotation;
        else if (name == "scale")
            kind = p_isPart ? Kind::PartScale : Kind::Scale;
        else if (name == "active" && !p_isPart)
            kind = Kind::Active;
        else if (name != "position")
            return fmt::format("there is no \"{}\"", name);
        // Stops at the first bad track. Those added before it remain in the clip.
        if (std::string problem = AddTrack({kind, p_path, {}, {}}, keys); !problem.empty())
            return fmt::format("{}: {}", name, problem);
    }
    return p_places.IsDictionary() ? std::string() : FieldHelp::Expected("tracks like {\"rotation\": [...]}", p_places);
}

std::string AnimationClip::AddTrack(AnimationTarget p_target, const Value& p_keys)
{
    const Kind kind = p_target.m_kind;
    // The number of components a key must have. 0 accepts any width, because the type of a
    // component's field isn't known here.
    const int needed = kind == Kind::Field ? 0 : kind == Kind::Active ? 1 : 3;
    AnimationTrack track{std::move(p_target), {}};
    for (const Value& item : p_keys.Items())
    {
        AnimationTrack::Key key;
        int width = 0;
        if (std::string problem = ReadKey(item, key, width); !problem.empty())
            return problem;
        // [0, 2] on a scale becomes 2 in all components. This test comes first, since a width of 1
        // would fail the next one.
        if (width == 1 && (kind == Kind::Scale || kind == Kind::PartScale))
            key.m_value = glm::vec4(key.m_value.x); // one number scales all directions
        else if (needed && width != needed)
            return FieldHelp::Expected(needed == 1 ? "one value" : "three numbers after the time", item);
        track.m_keys.push_back(key);
    }
    if (track.m_keys.empty())
        return FieldHelp::Expected("a list of keys", p_keys);
    std::stable_sort(track.m_keys.begin(), track.m_keys.end(), [](const auto& p_a, const auto& p_b) { return p_a.m_time < p_b.m_time; });
    // Reached only when all keys were good, so a faulty list adds no partial track.
    _tracks.push_back(std::move(track));
    return {};
}

/// Repeats the last key before the first one, and the first key after the last one, so that Sample needs no rule for loops.
void AnimationClip::CloseLoop(AnimationTrack& p_track) const
{
    // With a length of 2 and keys at 0.5 and 1.5, the copies land at -0.5 and 2.5. Times 0 and 2
    // then both lie halfway between the last and the first value, so the loop has no jump.
    AnimationTrack::Key before = p_track.m_keys.back(), after = p_track.m_keys.front();
    before.m_time -= m_length;
    after.m_time += m_length;
    p_track.m_keys.insert(p_track.m_keys.begin(), before);
    p_track.m_keys.push_back(after);
}
