/*
 * Builds the bolt as a chain of vertex rings, one for each point of the arc, and bends it at
 * random. BuildMesh keeps the straight shape in _initVerticesPos, and ApplyDeformations starts
 * from that copy each time, so the bends of Jitter and Wave never add up from frame to frame. The
 * order of vertices within a ring is shared knowledge: the corner table, the texture coordinates
 * and the divisions by kRing must change together.
 */
#include "presentation/effect/FxLightning.h"

#include "engine/platform/Random.h"
#include "engine/render/mesh/Mesh.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace
{
// In kSegment, corners from 8 up belong to the next ring: 9 is its second core vertex. The glow
// joins opposite vertices, 4 with 6 and 5 with 7.
constexpr std::size_t kRing = 8; ///< vertices for each point: four of the core, four of the glow

/// Corners of the triangles between two rings, counted from the first ring's first vertex: the core's four sides, then the two bands of
/// glow.
constexpr std::array<std::uint32_t, 36> kSegment = {0, 9, 1, 0, 8,  9, 1, 10, 2,  1, 9,  10, 2, 11, 3,  2, 10, 11,
                                                    3, 8, 0, 3, 11, 8, 4, 12, 14, 4, 14, 6,  5, 13, 15, 5, 15, 7};
} // namespace

void FxLightning::BuildMesh()
{
    std::vector<glm::vec3> points;
    std::vector<glm::vec2> uvs;
    Mesh::Indices triangles;
    const std::size_t count = _points.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const Point& point = _points[i];
        // Runs from 0 to 1 over the bolt, in steps of 1/19 for 20 points. It takes at least two
        // points, as count - 1 is the divisor.
        const float along = static_cast<float>(i) / static_cast<float>(count - 1), width = m_thicknessVariation.Evaluate(along);
        for (const float radius : {m_tubeRadius * width, m_glowRadius * width})
            for (const glm::vec3& side : {point.m_side, point.m_normal, -point.m_side, -point.m_normal})
                points.push_back(point.m_position + side * radius);
        // In the order of the vertices above: the last four values let each band of glow span the
        // texture from 0 to 1.
        for (const float v : {0.49f, 0.51f, 0.49f, 0.51f, 0.0f, 0.0f, 1.0f, 1.0f})
            uvs.emplace_back(along, v);
        if (i + 1 < count)
            for (const std::uint32_t corner : kSegment)
                triangles.push_back(static_cast<std::uint32_t>(i * kRing) + corner);
    }
    triangles.resize(count * kSegment.size()); // adds empty triangles for the last ring, where no segment begins
    _initVerticesPos = points;
    Mesh& mesh = OwnMesh();
    mesh.SetPoints(std::move(points));
    mesh.SetUvs(std::move(uvs));
    mesh.SetTriangles(std::move(triangles));
    mesh.RecalculateNormals();
    if (m_isElectric)
        ApplyDeformations();
}

void FxLightning::Update()
{
    FxArcMesh::Update();
    // A growing bolt is built again above, and trembles there.
    if (m_isAnimated && m_isElectric && !m_isMoving && !_initVerticesPos.empty())
        ApplyDeformations();
}

float FxLightning::Envelope(std::size_t p_vertex) const
{
    // The whole-number division gives all vertices of a ring the same factor: with 20 points,
    // vertices 16 to 23 are evaluated at 2/19.
    return m_envelopeCurve.Evaluate(static_cast<float>(p_vertex / kRing) / static_cast<float>(_points.size() - 1));
}

void FxLightning::ApplyDeformations()
{
    std::vector<glm::vec3> points = _initVerticesPos;
    Jitter(points);
    Wave(points);
    OwnMesh().SetPoints(std::move(points));
}

void FxLightning::Jitter(std::vector<glm::vec3>& p_points) const
{
    glm::vec3 stray(0);
    for (std::size_t i = 0; i < p_points.size(); ++i)
    {
        // One random offset is drawn for each ring and kept for its eight vertices, so the ring
        // moves as a whole and keeps its width.
        if (i % kRing == 0)
        {
            const Point& point = _points[i / kRing];
            const float side = Random::Decor::Range(-1.0f, 1.0f), normal = Random::Decor::Range(-1.0f, 1.0f);
            stray = (point.m_side * side + point.m_normal * normal) * (m_lightningFuzziness * Envelope(i));
        }
        p_points[i] += stray;
    }
}

void FxLightning::Wave(std::vector<glm::vec3>& p_points) const
{
    std::array<float, 6> phase;
    for (float& each : phase)
        each = Random::Decor::Range(0.0f, 6.5f);
    // Dividing here and multiplying by amplitude below makes m_targetSize the lower limit. With
    // amplitude 2 and m_targetSize 0.1, size is 2 at x = 0 and 0.1 at x = 15, where the cosine is
    // almost 0.
    const float amplitude = m_lightningAmplitude, least = amplitude == 0 ? 0 : m_targetSize / amplitude;
    for (std::size_t i = 0; i < p_points.size(); ++i)
    {
        const float x = p_points[i].x, envelope = Envelope(i);
        const float size = amplitude * std::min(std::max(std::cos(x / 15 * 1.57f), least), 1.0f);
        const auto waves = [&](std::size_t p_first, float p_fast)
        {
            // The slow waves reach at most 2.8 times size. The fast one below doesn't depend on
            // size, so it stays even when the amplitude is 0.
            const float slow = std::sin(phase[p_first] + 0.1f * x) * 2.1f + std::sin(phase[p_first + 1] + 0.4f * x) * 0.7f;
            return (size * slow + std::sin(phase[p_first] + 1.5f * x) * p_fast * std::sin(phase[p_first + 2] + 0.2f * x)) * envelope;
        };
        p_points[i].y += waves(0, 0.14f);
        p_points[i].z += waves(3, 0.54f);
    }
}
