/*
 * Keeps a mesh as plain lists and copies them to the driver only when it is drawn. Every change to
 * the lists clears _uploaded, and the next Draw then calls Upload, which joins them into one
 * vertex buffer and one index buffer. Changes to the points also set _radius to -1, so that Center
 * and Radius measure again. Normals, uvs, colours and parts may be shorter than the points;
 * defaults stand in for what they lack.
 */
#include "engine/render/mesh/Mesh.h"

#include "engine/render/Graphics.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <epoxy/gl.h>
#include <glm/geometric.hpp>
#include <glm/mat3x3.hpp>
#include <glm/matrix.hpp>

namespace
{
/// A point as the driver gets it: 28 bytes.
struct Vertex
{
    glm::vec3 m_position;
    std::array<std::int8_t, 3> m_normal;
    // Fills the fourth byte after the normal, so that m_uv begins at byte 16 without padding.
    std::uint8_t m_part;
    glm::vec2 m_uv;
    std::array<std::uint8_t, 4> m_color;
};

std::uint8_t ToByte(float p_value)
{
    // Adding 0.5 rounds to the nearest: 0.5 becomes 127.5 + 0.5 = 128.
    return static_cast<std::uint8_t>(std::clamp(p_value, 0.0f, 1.0f) * 255 + 0.5f);
}

std::int8_t ToSignedByte(float p_value)
{
    // Scaled by 127 on both sides, so that 1 and -1 stay exact opposites; -128 never occurs.
    return static_cast<std::int8_t>(std::lround(std::clamp(p_value, -1.0f, 1.0f) * 127));
}

const void* Offset(std::size_t p_bytes)
{
    // OpenGL takes positions within a bound buffer through pointer parameters.
    return reinterpret_cast<const void*>(p_bytes);
}

template <class T>
T At(const std::vector<T>& p_list, std::size_t p_index, const T& p_default)
{
    return p_index < p_list.size() ? p_list[p_index] : p_default;
}

/// Appends p_other, unless both lists are empty. Each list is filled up to its count with p_default.
template <class T>
void Append(std::vector<T>& p_list, std::size_t p_count, const std::vector<T>& p_other, std::size_t p_otherCount, const T& p_default)
{
    if (p_list.empty() && p_other.empty())
        return;
    // Filling up must come first, or p_other's values would land on older points. With 4 old
    // points, 2 old values and 3 new points without values, the list grows to 4 and then to 7.
    p_list.resize(p_count, p_default);
    p_list.insert(p_list.end(), p_other.begin(), p_other.end());
    p_list.resize(p_count + p_otherCount, p_default);
}
} // namespace

Mesh::~Mesh()
{
    // There is nothing to delete until Upload has made the array and its buffers.
    if (!_array || !Graphics::IsOpen())
        return;
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_vertexBuffer);
    glDeleteBuffers(1, &_indexBuffer);
}

void Mesh::SetPoints(std::vector<glm::vec3> p_points)
{
    _points = std::move(p_points);
    _radius = -1;
    _uploaded = false;
}

void Mesh::SetNormals(std::vector<glm::vec3> p_normals)
{
    _normals = std::move(p_normals);
    _uploaded = false;
}

void Mesh::SetUvs(std::vector<glm::vec2> p_uvs)
{
    _uvs = std::move(p_uvs);
    _uploaded = false;
}

void Mesh::SetColors(std::vector<Color> p_colors)
{
    _colors = std::move(p_colors);
    _uploaded = false;
}

void Mesh::SetParts(std::vector<std::uint8_t> p_parts)
{
    _parts = std::move(p_parts);
    _uploaded = false;
}

void Mesh::SetTriangles(Indices p_triangles, std::size_t p_section)
{
    // Sections that this skips stay empty and draw nothing.
    if (_sections.size() <= p_section)
        _sections.resize(p_section + 1);
    _sections[p_section] = std::move(p_triangles);
    _uploaded = false;
}

void Mesh::Clear()
{
    _points.clear();
    _normals.clear();
    _uvs.clear();
    _colors.clear();
    _parts.clear();
    // One section must remain, because Add and AddBand write to _sections[0] without checking.
    _sections.resize(1);
    _sections[0].clear();
    _radius = -1;
    _uploaded = false;
}

void Mesh::RecalculateNormals()
{
    _normals.assign(_points.size(), glm::vec3(0));
    for (const Indices& triangles : _sections)
        for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
        {
            const auto a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            // Indices beyond the points are skipped here, since they would read outside the list.
            if (std::max({a, b, c}) >= _points.size())
                continue;
            // Not normalized yet: its length is twice the triangle's area, so large triangles
            // count more at shared points.
            const glm::vec3 normal = glm::cross(_points[b] - _points[a], _points[c] - _points[a]);
            for (const auto point : {a, b, c})
                _normals[point] += normal;
        }
    // A point without triangles, or with only flat ones, has a sum of zero, which can't be
    // normalized; it gets the upward default.
    for (glm::vec3& normal : _normals)
        normal = glm::dot(normal, normal) > 0 ? glm::normalize(normal) : glm::vec3(0, 1, 0);
    _uploaded = false;
}

void Mesh::Measure() const
{
    if (_radius >= 0)
        return;
    // Starts from the first point, because starting from zero would always include the origin.
    // Without points, centre and radius become 0.
    glm::vec3 low(0), high(0);
    if (!_points.empty())
        low = high = _points[0];
    for (const glm::vec3& point : _points)
    {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    _center = (low + high) * 0.5f;
    // Half the diagonal of the box around the points: a box of 2 by 4 by 4 has the diagonal 6 and
    // the radius 3. This sphere holds all points but may be larger than the smallest possible one.
    _radius = glm::length(high - low) * 0.5f;
}

const glm::vec3& Mesh::Center() const
{
    Measure();
    return _center;
}

float Mesh::Radius() const
{
    Measure();
    return _radius;
}

std::shared_ptr<Mesh> Mesh::Copy() const
{
    // The driver's array and buffers aren't copied, since both destructors would then delete the
    // same names. The copy uploads its own when it is drawn.
    auto copy = std::make_shared<Mesh>();
    copy->m_assetName = m_assetName;
    copy->_points = _points;
    copy->_normals = _normals;
    copy->_uvs = _uvs;
    copy->_colors = _colors;
    copy->_parts = _parts;
    copy->_sections = _sections;
    return copy;
}

void Mesh::Add(const Mesh& p_other, std::size_t p_section, const glm::mat4& p_place)
{
    // Taken before the points grow, because count is also the shift for the new indices: with 4
    // points here, index 2 of p_other becomes 6.
    const std::size_t count = _points.size(), added = p_other._points.size();
    // The inverse transpose keeps normals at right angles to surfaces that are scaled unevenly.
    // With x doubled, the direction (1, 1, 0) becomes (0.5, 1, 0), while the edge (1, -1, 0)
    // becomes (2, -1, 0): their product is still 0. The matrix must have an inverse.
    const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(p_place)));
    std::vector<glm::vec3> normals = p_other._normals;
    for (glm::vec3& normal : normals)
        normal = glm::normalize(turn * normal);
    Append(_normals, count, normals, added, glm::vec3(0, 1, 0));
    Append(_uvs, count, p_other._uvs, added, glm::vec2(0));
    Append(_colors, count, p_other._colors, added, Color());
    Append<std::uint8_t>(_parts, count, p_other._parts, added, 0);
    for (const glm::vec3& point : p_other._points)
        _points.emplace_back(p_place * glm::vec4(point, 1));
    // A mirroring matrix turns the triangles' backs to the front.
    const bool mirrored = glm::determinant(glm::mat3(p_place)) < 0;
    // One section of p_other is read, and it must exist; its triangles go to section 0 here. All
    // of p_other's points are added, even those that the section doesn't use.
    const Indices& section = p_other._sections[p_section];
    for (std::size_t i = 0; i + 2 < section.size(); i += 3)
        for (const std::size_t corner : {i, mirrored ? i + 2 : i + 1, mirrored ? i + 1 : i + 2})
            _sections[0].push_back(section[corner] + static_cast<std::uint32_t>(count));
    _radius = -1;
    _uploaded = false;
}

void Mesh::AddBand(std::span<const glm::vec3> p_points, std::span<const glm::vec2> p_uvs, std::span<const Color> p_colors)
{
    const auto first = static_cast<std::uint32_t>(_points.size()), end = first + static_cast<std::uint32_t>(p_points.size());
    _points.insert(_points.end(), p_points.begin(), p_points.end());
    // Nothing is filled up here, unlike in Add, so uvs and colours match the new points only when
    // the older points all have theirs.
    _uvs.insert(_uvs.end(), p_uvs.begin(), p_uvs.end());
    _colors.insert(_colors.end(), p_colors.begin(), p_colors.end());
    // Points come in pairs, one from each edge of the band. Four points give the triangles 0, 1, 2
    // and 1, 3, 2, which face the same way; each further pair adds two more. Fewer than four
    // points add no triangle.
    for (std::uint32_t i = first; i + 3 < end; i += 2)
        _sections[0].insert(_sections[0].end(), {i, i + 1, i + 2, i + 1, i + 3, i + 2});
    _radius = -1;
    _uploaded = false;
}

void Mesh::Upload()
{
    std::vector<Vertex> vertices(_points.size());
    for (std::size_t i = 0; i < vertices.size(); ++i)
    {
        const glm::vec3 normal = At(_normals, i, glm::vec3(0, 1, 0));
        const Color color = At(_colors, i, Color());
        vertices[i] = {_points[i],
                       {ToSignedByte(normal.x), ToSignedByte(normal.y), ToSignedByte(normal.z)},
                       At<std::uint8_t>(_parts, i, 0),
                       At(_uvs, i, glm::vec2(0)),
                       {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)}};
    }
    // The sections follow each other in one buffer, and Draw relies on this order. Replacing a bad
    // index by 0 keeps the count, so later sections don't move.
    Indices indices;
    for (const Indices& section : _sections)
        indices.insert(indices.end(), section.begin(), section.end());
    // The driver doesn't check indices.
    for (std::uint32_t& index : indices)
        index = index < vertices.size() ? index : 0;

    const bool isNew = !_array;
    if (isNew)
    {
        glGenVertexArrays(1, &_array);
        glGenBuffers(1, &_vertexBuffer);
        glGenBuffers(1, &_indexBuffer);
    }
    // The vertex array must be bound first, because it is what remembers the index buffer bound
    // below.
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(), GL_DYNAMIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(indices[0])), indices.data(), GL_DYNAMIC_DRAW);
    // The array keeps this layout and the buffer's name, so later uploads only replace the
    // contents.
    if (isNew)
    {
        constexpr int size = sizeof(Vertex);
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, m_position)));
        glVertexAttribPointer(1, 3, GL_BYTE, GL_TRUE, size, Offset(offsetof(Vertex, m_normal)));
        glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, m_uv)));
        glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, Offset(offsetof(Vertex, m_color)));
        glVertexAttribIPointer(4, 1, GL_UNSIGNED_BYTE, size, Offset(offsetof(Vertex, m_part)));
        for (unsigned i = 0; i < 5; ++i)
            glEnableVertexAttribArray(i);
    }
    _uploaded = true;
}

void Mesh::Draw(std::size_t p_section, int p_instances)
{
    if (!_uploaded)
        Upload();
    glBindVertexArray(_array);
    std::size_t first = 0;
    // With sections of 6 and 3 indices, section 2 begins at index 9, which is byte 36.
    for (std::size_t i = 0; i < p_section; ++i)
        first += _sections[i].size();
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<int>(_sections[p_section].size()), GL_UNSIGNED_INT,
                            Offset(first * sizeof(std::uint32_t)), p_instances);
}
