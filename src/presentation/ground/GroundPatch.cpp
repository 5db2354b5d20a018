/*
 * Turns the corners of a patch into a smooth line in world coordinates, then into a closed border,
 * and answers questions about places with it. Border builds on MiddleLine and computes its result
 * anew at each call. Contains and Scatter go through KnownBorder, which keeps one border for each
 * margin, so they don't notice when the object moves afterwards.
 */
#include "presentation/ground/GroundPatch.h"

#include "presentation/ground/Scatter.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtx/rotate_vector.hpp>
#include <glm/gtx/spline.hpp>
#include <utility>

namespace
{
constexpr float kStep = 0.6f;    ///< rough distance in metres between two points of a smooth line
constexpr float kMostSteps = 40; ///< between two corners

/// How far a border strays at a place: a factor for m_uneven, from -1 to 1.
float StrayAt(const glm::vec2& p_place)
{
    // The two weights add up to 1, which keeps the result within its range. It depends on the
    // place alone, so a border looks the same each time it is built.
    return 0.6f * std::sin(p_place.x * 0.9f + 1.6f * std::sin(p_place.y * 0.6f)) + 0.4f * std::sin(p_place.y * 1.4f + p_place.x * 0.5f);
}

// The unit vector to the right of the line's direction: a line towards positive y gives (1, 0).
// The ends of a path use themselves as the neighbour they lack. Zero when both neighbours
// coincide.
glm::vec2 NormalAt(const GroundPatch::Outline& p_line, std::size_t p_index, bool p_isRing)
{
    const std::size_t last = p_line.size() - 1;
    const glm::vec2 before = p_index > 0 ? p_line[p_index - 1] : p_line[p_isRing ? last : 0];
    const glm::vec2 after = p_index < last ? p_line[p_index + 1] : p_line[p_isRing ? 0 : last];
    const glm::vec2 along = after - before;
    const float length = glm::length(along);
    return length > 0 ? glm::vec2(along.y, -along.x) / length : glm::vec2(0);
}

/// Adds the round end of a path: a half circle around p_middle to p_middle + p_last, without its two ends.
void AddEnd(GroundPatch::Outline& p_border, const glm::vec2& p_middle, const glm::vec2& p_last)
{
    // The angles shrink towards p_last, so the points continue from the opposite side, where the
    // border has just arrived.
    for (const float angle : {135.0f, 90.0f, 45.0f})
        p_border.push_back(p_middle + glm::rotate(p_last, glm::radians(-angle)));
}

/// Positive when the corners run anticlockwise, seen from above.
float Area(const GroundPatch::Outline& p_ring)
{
    // The sum is twice the area, which is enough because only its sign is used.
    float area = 0;
    for (std::size_t i = 0; i < p_ring.size(); ++i)
    {
        const glm::vec2 a = p_ring[i], b = p_ring[(i + 1) % p_ring.size()];
        area += a.x * b.y - a.y * b.x;
    }
    return area;
}
} // namespace

GroundPatch::Outline GroundPatch::MiddleLine() const
{
    const int count = static_cast<int>(m_points.size());
    const bool isRing = m_width <= 0;
    const auto corner = [&](int p_index)
    {
        // The curve also asks for one corner before and one after each stretch. A closed shape
        // wraps around, so -1 becomes the last corner; a path repeats its end corner.
        const int index = isRing ? (p_index + count) % count : std::clamp(p_index, 0, count - 1);
        const glm::vec2& point = m_points[static_cast<std::size_t>(index)];
        const glm::vec3 place = Owner().ToWorld({point.x, 0, point.y});
        return glm::vec2(place.x, place.z);
    };
    Outline line;
    for (int i = 0; i < (isRing ? count : count - 1); ++i)
    {
        // Corners 4 m apart give 6 steps, and 100 m apart the limit of 40. At least one step keeps
        // the corner itself when two lie close together.
        const int steps = static_cast<int>(std::clamp(glm::distance(corner(i), corner(i + 1)) / kStep, 1.0f, kMostSteps));
        for (int step = 0; step < steps; ++step)
            line.push_back(glm::catmullRom(corner(i - 1), corner(i), corner(i + 1), corner(i + 2),
                                           static_cast<float>(step) / static_cast<float>(steps)));
    }
    // Each stretch leaves out its end, because the next one begins there. Only a path's last
    // corner has no next one.
    if (!isRing)
        line.push_back(corner(count - 1));
    return line;
}

GroundPatch::Outline GroundPatch::Border(float p_offset) const
{
    if (m_points.size() < 2)
        return {};
    Outline line = MiddleLine(), border;
    const bool isRing = m_width <= 0;
    // Normals point to the right, which is outwards only when the ring runs anticlockwise.
    // Otherwise a positive offset would shrink the shape.
    if (isRing && Area(line) < 0)
        std::ranges::reverse(line);
    const auto side = [&](std::size_t p_index, float p_distance)
    {
        const glm::vec2 normal = NormalAt(line, p_index, isRing), place = line[p_index] + normal * p_distance;
        // The sign makes a positive stray widen the patch on both sides of a path.
        border.push_back(place + normal * (p_distance < 0 ? -1.0f : 1.0f) * m_uneven * StrayAt(place));
    };
    // A path keeps at least 5 cm on each side before it strays: a width of 3 with an offset of -2
    // would otherwise give -0.5 and swap the sides.
    const float distance = isRing ? p_offset : std::max(m_width * 0.5f + p_offset, 0.05f);
    for (std::size_t i = 0; i < line.size(); ++i)
        side(i, distance);
    if (isRing)
        return border;
    // The border goes along the right side, around the far end, back along the left side and
    // around the start.
    AddEnd(border, line.back(), -distance * NormalAt(line, line.size() - 1, false));
    for (std::size_t i = line.size(); i-- > 0;)
        side(i, -distance);
    AddEnd(border, line.front(), distance * NormalAt(line, 0, false));
    return border;
}

// Counts how often the border winds around the place, using the edges that cross its height to the
// right of it. Not zero means inside, so areas that a border covers twice still count. An empty
// border contains nothing.
bool GroundPatch::IsInside(const Outline& p_border, const glm::vec2& p_place)
{
    int turns = 0;
    glm::vec2 a, b = p_border.empty() ? p_place : p_border.back();
    for (const glm::vec2& point : p_border)
    {
        a = std::exchange(b, point);
        // A corner exactly at the place's height counts as below it for both of its edges, so that
        // a crossing there is not counted twice.
        if ((a.y <= p_place.y) == (b.y <= p_place.y))
            continue;
        const float side = (b.x - a.x) * (p_place.y - a.y) - (p_place.x - a.x) * (b.y - a.y);
        if (a.y <= p_place.y && side > 0)
            ++turns;
        else if (a.y > p_place.y && side < 0)
            --turns;
    }
    return turns != 0;
}

const GroundPatch::Known& GroundPatch::KnownBorder(float p_margin) const
{
    auto known = std::ranges::find(_known, p_margin, &Known::m_margin);
    if (known == _known.end())
    {
        // The limits start reversed, so the rectangle of an empty border contains no place.
        Known border{p_margin, Border(-p_margin), glm::vec2(1e9f), glm::vec2(-1e9f)};
        for (const glm::vec2& point : border.m_border)
        {
            border.m_low = glm::min(border.m_low, point);
            border.m_high = glm::max(border.m_high, point);
        }
        known = _known.insert(known, std::move(border));
    }
    return *known;
}

bool GroundPatch::Contains(const glm::vec2& p_place, float p_margin) const
{
    const Known& known = KnownBorder(p_margin);
    const bool isNear =
        p_place.x >= known.m_low.x && p_place.y >= known.m_low.y && p_place.x <= known.m_high.x && p_place.y <= known.m_high.y;
    return isNear && IsInside(known.m_border, p_place);
}

std::vector<glm::vec2> GroundPatch::Scatter(float p_spacing, float p_margin, int p_seed) const
{
    const Known& whole = KnownBorder(0);
    // Contains may add a border and thereby move the stored ones, so whole must not be read after
    // this line.
    std::vector<glm::vec2> places = ScatterOver(whole.m_low, whole.m_high, p_spacing, p_seed);
    std::erase_if(places, [&](const glm::vec2& p_place) { return !Contains(p_place, p_margin); });
    return places;
}
