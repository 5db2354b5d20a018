/*
 * Turns descriptions of shapes into triangles with flat normals and blended colours. SetPart comes
 * first and holds for the shapes after it. Add reduces a shape to an outline and a row of levels,
 * which Sweep joins with faces; matrix, colours and heights of the current shape pass between
 * these steps in members. Only AddFace appends to the lists, so there is one normal, colour and
 * part number for each point. Finish moves the lists into the mesh and comes last.
 */
#include "engine/render/mesh/ShapeBuilder.h"

#include "engine/object/SceneObject.h"
#include "engine/render/Palette.h"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

glm::vec3 ReadVector(const Value& p_value)
{
    return {p_value[0].AsFloat(), p_value[1].AsFloat(), p_value[2].AsFloat()};
}

namespace
{
/// Two numbers, or one for both.
glm::vec2 ReadPair(const Value& p_value, float p_default)
{
    return p_value.IsList() ? glm::vec2(p_value[0].AsFloat(), p_value[1].AsFloat()) : glm::vec2(p_value.AsFloat(p_default));
}

Color ReadColor(const Value& p_value)
{
    // An alpha of 0 marks surfaces in the army's colour.
    return p_value.AsText() == "army" ? Color{1, 1, 1, 0} : Palette::Read(p_value.AsText());
}

/// An offset from -0.5 to 0.5 on each axis, always the same for the same point.
glm::vec3 Stray(std::uint32_t p_point)
{
    glm::vec3 stray(0);
    for (int i = 0; i < 3; ++i)
    {
        p_point = (p_point ^ 61u ^ (p_point >> 16)) * 9u;
        p_point = (p_point ^ (p_point >> 4)) * 0x27d4eb2du;
        p_point ^= p_point >> 15;
        stray[i] = static_cast<float>(p_point & 0xffff) / 65535.0f - 0.5f;
    }
    return stray;
}

std::vector<glm::vec2> Circle(int p_sides)
{
    std::vector<glm::vec2> circle;
    for (int i = 0; i < p_sides; ++i)
    {
        // The half step turns flat sides to the axes: with 4 sides the corners lie at 45, 135, 225
        // and 315 degrees.
        const float angle = (static_cast<float>(i) + 0.5f) / static_cast<float>(p_sides) * glm::two_pi<float>();
        circle.emplace_back(std::cos(angle), std::sin(angle));
    }
    return circle;
}

// Runs the same way round as Circle, which Sweep needs for faces that look outwards. It is 1 wide,
// so a level's size is a full width here, but a radius with Circle.
const std::vector<glm::vec2> kSquare{{0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}, {-0.5f, -0.5f}};
} // namespace

void ShapeBuilder::SetPart(int p_part, const glm::mat4& p_place)
{
    _part = p_part;
    _partPlace = p_place;
}

std::string ShapeBuilder::Add(const Value& p_shape)
{
    const glm::mat4 partPlace = _partPlace;
    std::string problem = AddOne(p_shape);
    if (problem.empty() && p_shape["mirror"].AsBool())
    {
        // The flip acts after the shape's own place and turn, so a shape at x = 0.2 gets its twin
        // at -0.2. The part's matrix is put back for the next shape.
        _partPlace = partPlace * glm::scale(glm::mat4(1), {-1, 1, 1});
        problem = AddOne(p_shape);
        _partPlace = partPlace;
    }
    return problem;
}

std::string ShapeBuilder::AddOne(const Value& p_shape)
{
    _place = _partPlace * glm::translate(glm::mat4(1), ReadVector(p_shape["at"])) * glm::mat4_cast(FromEuler(ReadVector(p_shape["turn"])));
    const Value& color = p_shape["color"];
    _bottom = ReadColor(color.IsList() ? color[0] : color);
    _top = ReadColor(color.IsList() ? color[1] : color);
    _rough = p_shape["rough"].AsFloat();
    _open = p_shape["open"].AsBool();
    const glm::vec2 top = ReadPair(p_shape["top"], 1);

    if (const Value& box = p_shape["box"]; box.Size() == 3)
    {
        const glm::vec2 size(box[0].AsFloat(), box[2].AsFloat());
        Sweep(kSquare, std::array{Level{size, 0}, Level{size * top, box[1].AsFloat()}});
    }
    else if (const Value& cylinder = p_shape["cylinder"]; cylinder.Size() == 2)
    {
        const glm::vec2 size(cylinder[0].AsFloat());
        AddRound(p_shape, std::array{Level{size, 0}, Level{size * top, cylinder[1].AsFloat()}});
    }
    else if (const Value& ball = p_shape["ball"]; !ball.IsNone())
    {
        const glm::vec3 size = ball.IsList() ? ReadVector(ball) : glm::vec3(ball.AsFloat());
        // 6 sides give 3 rings, with levels at -90, -30, 30 and 90 degrees. A single ring would
        // join the two poles and have no body.
        const int rings = std::max(2, p_shape["sides"].AsInt(6) / 2);
        std::vector<Level> levels;
        for (int i = 0; i <= rings; ++i)
        {
            const float angle = (static_cast<float>(i) / static_cast<float>(rings) - 0.5f) * glm::pi<float>();
            // Exactly 0 at the poles, so that no cap is made there.
            const float width = i == 0 || i == rings ? 0 : std::cos(angle);
            levels.push_back({glm::vec2(size.x, size.z) * width, size.y * std::sin(angle)});
        }
        AddRound(p_shape, levels);
    }
    else if (const Value& lathe = p_shape["lathe"]; lathe.Size() >= 2)
    {
        // Heights have to rise from the first level to the last, as Sweep winds its faces for that
        // direction.
        std::vector<Level> levels;
        for (const Value& level : lathe.Items())
            levels.push_back({glm::vec2(level[0].AsFloat()), level[1].AsFloat()});
        AddRound(p_shape, levels);
    }
    else if (p_shape["plate"].Size() >= 3)
        AddPlate(p_shape);
    else
        return "a shape is none of box, cylinder, ball, lathe and plate, or lacks numbers";
    return {};
}

void ShapeBuilder::AddRound(const Value& p_shape, std::span<const Level> p_levels)
{
    Sweep(Circle(std::clamp(p_shape["sides"].AsInt(6), 3, 64)), p_levels);
}

void ShapeBuilder::AddPlate(const Value& p_shape)
{
    std::vector<glm::vec2> outline;
    float area = 0;
    for (const Value& point : p_shape["plate"].Items())
        outline.emplace_back(point[0].AsFloat(), point[1].AsFloat());
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        const glm::vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        // Adds up twice the signed area. The corners (0, 0), (0, 1), (1, 1), (1, 0) give -2, so
        // they are reversed to run like kSquare.
        area += a.x * b.y - a.y * b.x;
    }
    if (area < 0)
        std::ranges::reverse(outline);
    // Sweep builds upwards: this turns the outline upright.
    _place = _place * glm::mat4_cast(FromEuler({-90, 0, 0}));
    const float half = p_shape["depth"].AsFloat(0.05f) * 0.5f;
    // The turn in _place makes the lower level the face at +z, which therefore gets the first
    // colour.
    Sweep(outline, std::array{Level{{1, 1}, -half}, Level{{1, 1}, half}});
}

void ShapeBuilder::Sweep(const std::vector<glm::vec2>& p_outline, std::span<const Level> p_levels)
{
    _low = p_levels.front().m_height;
    _high = p_levels.back().m_height;
    const std::size_t sides = p_outline.size();
    const auto point = [&](std::size_t p_level, std::size_t p_side)
    {
        const Level& level = p_levels[p_level];
        const glm::vec2 at = p_outline[p_side % sides] * level.m_size;
        // All points of a tip get the same offset.
        const std::size_t number = p_level * 97 + (level.m_size == glm::vec2(0) ? 0 : p_side % sides) + 1;
        // Faces that share a point compute the same number and thus the same offset, so no gap
        // opens between them. It is added before _place acts, so twins stray as mirror images.
        return glm::vec3(at.x, level.m_height, at.y) + Stray(static_cast<std::uint32_t>(number)) * _rough;
    };
    for (std::size_t level = 0; level + 1 < p_levels.size(); ++level)
        for (std::size_t side = 0; side < sides; ++side)
            AddFace(std::array{point(level, side), point(level + 1, side), point(level + 1, side + 1), point(level, side + 1)});
    if (_open)
        return;
    std::vector<glm::vec3> cap(sides);
    for (std::size_t side = 0; side < sides; ++side)
        cap[side] = point(0, side);
    AddFace(cap);
    // The upper cap runs backwards to face up. At a tip all points of a cap are equal, and AddFace
    // then adds nothing.
    for (std::size_t side = 0; side < sides; ++side)
        cap[side] = point(p_levels.size() - 1, sides - 1 - side);
    AddFace(cap);
}

void ShapeBuilder::AddFace(std::span<const glm::vec3> p_corners)
{
    std::vector<glm::vec3> corners;
    // At a tip two corners of a quad are the same point. Kept, they would make a triangle without
    // area, and a normal cannot be computed from one.
    for (const glm::vec3& corner : p_corners)
        if (corners.empty() || (corner != corners.back() && corner != corners.front()))
            corners.push_back(corner);
    if (corners.size() < 3)
        return;
    const auto first = static_cast<std::uint32_t>(_points.size());
    // A mirroring matrix reverses the winding. Swapping two corners of each triangle below
    // restores it and keeps the normal pointing outwards.
    const bool mirrored = glm::determinant(glm::mat3(_place)) < 0;
    for (const glm::vec3& corner : corners)
    {
        // A height of 0.3 between 0 and 0.6 mixes both colours equally. Equal ends would divide by
        // 0 and take the lower colour instead.
        _colors.push_back(Mix(_bottom, _top, _high == _low ? 0 : (corner.y - _low) / (_high - _low)));
        _points.emplace_back(_place * glm::vec4(corner, 1));
        _parts.push_back(static_cast<std::uint8_t>(_part));
    }
    const auto count = static_cast<std::uint32_t>(corners.size());
    // A fan from the first corner, which fits only outlines without dents: four corners give 0 1 2
    // and 0 2 3, or 0 2 1 and 0 3 2 when mirrored.
    for (std::uint32_t i = 1; i + 1 < count; ++i)
        for (const std::uint32_t corner : {0u, mirrored ? i + 1 : i, mirrored ? i : i + 1})
            _triangles.push_back(first + corner);
    const std::size_t triangle = _triangles.size() - 3 * (count - 2);
    const glm::vec3 a = _points[_triangles[triangle]], b = _points[_triangles[triangle + 1]], c = _points[_triangles[triangle + 2]];
    // Only the new places are filled, so the whole face gets the normal of its first triangle,
    // even where rough corners bend it.
    _normals.resize(_points.size(), glm::normalize(glm::cross(b - a, c - a)));
}

void ShapeBuilder::Finish(Mesh& p_mesh)
{
    p_mesh.SetPoints(std::move(_points));
    p_mesh.SetNormals(std::move(_normals));
    p_mesh.SetColors(std::move(_colors));
    p_mesh.SetParts(std::move(_parts));
    p_mesh.SetTriangles(std::move(_triangles));
}
