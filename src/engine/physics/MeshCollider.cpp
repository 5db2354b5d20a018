/*
 * Tests the ray, in the mesh's coordinates, against each triangle of each section and keeps the
 * smallest distance. Infinity stands for a miss on the way, so that std::min needs no special
 * case, and only the end of Hit turns it into an empty result.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/render/mesh/Mesh.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

namespace
{
/// The distance at which the ray hits the triangle's front; infinite when it misses it.
float HitTriangle(const Ray& p_ray, const glm::vec3& p_a, const glm::vec3& p_b, const glm::vec3& p_c)
{
    constexpr float kMiss = std::numeric_limits<float>::infinity();
    const glm::vec3 toB = p_b - p_a, toC = p_c - p_a;
    const glm::vec3 across = glm::cross(p_ray.m_direction, toC);
    // Positive when the ray runs against the front, 0 when it is parallel to the triangle,
    // negative when it comes from behind.
    const float facing = glm::dot(toB, across);
    if (facing <= 0)
        return kMiss;
    const glm::vec3 start = p_ray.m_origin - p_a;
    // b and c are the weights of the corners p_b and p_c, still multiplied by facing. Comparing
    // them with facing instead of 1 saves the division until a hit is certain: with facing 2, b
    // 0.5 and c 1 the sum 1.5 is still inside.
    const float b = glm::dot(start, across);
    if (b < 0 || b > facing)
        return kMiss;
    const glm::vec3 turned = glm::cross(start, toB);
    const float c = glm::dot(p_ray.m_direction, turned);
    if (c < 0 || b + c > facing)
        return kMiss;
    const float distance = glm::dot(toC, turned) / facing;
    // The plane is met behind the ray's origin.
    return distance < 0 ? kMiss : distance;
}
} // namespace

std::optional<float> MeshCollider::Hit(const Ray& p_ray) const
{
    const auto ray = m_mesh ? ToLocal(p_ray) : std::nullopt;
    if (!ray)
        return {};
    const auto& points = m_mesh->Points();
    float nearest = std::numeric_limits<float>::infinity();
    for (std::size_t section = 0; section < m_mesh->SectionCount(); ++section)
    {
        const Mesh::Indices& triangles = m_mesh->Triangles(section);
        // Three indices make a triangle; one or two left over at the end are skipped.
        for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
            nearest = std::min(nearest, HitTriangle(*ray, points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]]));
    }
    return nearest < std::numeric_limits<float>::infinity() ? std::optional(nearest) : std::nullopt;
}

float MeshCollider::Reach() const
{
    // The mesh's own sphere lies around its centre, so the way from the origin to there is added.
    return m_mesh ? glm::length(m_mesh->Center()) + m_mesh->Radius() : 0;
}
