/*
 * Keeps a list of enabled colliders and sends rays through it. An entry must pass the layer mask,
 * then a cheap test with a sphere, and only then is the collider's own Hit asked. Raycast and
 * RaycastAll share this path and differ in what they do with a hit. The loop runs over the list
 * itself, so no collider may be added or removed during it.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Collider.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace
{
/// One running collider, with values that hold until its object's place changes.
struct Entry
{
    // Not owned: Remove must take the entry out before the collider is gone.
    Collider* m_collider;
    unsigned m_placeVersion;
    glm::vec3 m_origin;
    float m_scale;
};

std::vector<Entry> g_entries;

// Copies place and scale again only when the object's version has changed, so a resting object
// costs one comparison.
void LookAgain(Entry& p_entry)
{
    const SceneObject& owner = p_entry.m_collider->Owner();
    if (const unsigned version = owner.PlaceVersion(); version != p_entry.m_placeVersion)
    {
        p_entry.m_placeVersion = version;
        p_entry.m_origin = owner.Position();
        p_entry.m_scale = Physics::LargestScale(owner.WorldMatrix());
    }
}

/// A quick test with the sphere around the shape, which excludes most colliders.
bool PassesNear(const Ray& p_ray, float p_maxDistance, const Entry& p_entry)
{
    // Reach is asked each time because it depends on settings, which the place version doesn't
    // cover. The small surplus leaves room for rounding at the sphere's edge.
    const float reach = p_entry.m_collider->Reach() * p_entry.m_scale * 1.001f;
    const glm::vec3 toOrigin = p_entry.m_origin - p_ray.m_origin;
    // The point of the ray's stretch nearest to the object, which needs a direction of length 1.
    // For an object 10 ahead and 3 aside with a maximum of 8, along is 8 and the squared distance
    // 4 + 9 = 13, so a reach of 4 passes.
    const float along = std::clamp(glm::dot(toOrigin, p_ray.m_direction), 0.0f, p_maxDistance);
    const glm::vec3 aside = toOrigin - along * p_ray.m_direction;
    return glm::dot(aside, aside) <= reach * reach;
}

template <class F>
void ForEachHit(const Ray& p_ray, const float& p_maxDistance, unsigned p_layerMask, F p_found)
{
    for (Entry& entry : g_entries)
    {
        // Moves the layer's bit to the lowest place: a mask of 4 lets only layer 2 through.
        if (!(p_layerMask >> entry.m_collider->Owner().m_layer & 1) || !entry.m_collider->IsRunning())
            continue;
        LookAgain(entry);
        if (!PassesNear(p_ray, p_maxDistance, entry))
            continue;
        if (const auto distance = entry.m_collider->Hit(p_ray); distance && *distance <= p_maxDistance)
            p_found(*entry.m_collider, *distance);
    }
}
} // namespace

std::optional<RaycastHit> Physics::Raycast(const Ray& p_ray, float p_maxDistance, unsigned p_layerMask)
{
    Collider* nearest = nullptr;
    float distance = p_maxDistance;
    // ForEachHit sees each change of `distance`: it skips what is behind the nearest hit so far.
    ForEachHit(p_ray, distance, p_layerMask,
               [&](Collider& p_collider, float p_distance)
               {
                   // Without the test for null, a first hit at exactly p_maxDistance would be
                   // lost. On a tie the collider found first stays.
                   if (!nearest || p_distance < distance)
                       nearest = &p_collider;
                   distance = p_distance;
               });
    if (!nearest)
        return {};
    return RaycastHit{*nearest, p_ray.At(distance), distance};
}

std::vector<RaycastHit> Physics::RaycastAll(const Ray& p_ray, float p_maxDistance, unsigned p_layerMask)
{
    std::vector<RaycastHit> hits;
    ForEachHit(p_ray, p_maxDistance, p_layerMask,
               [&](Collider& p_collider, float p_distance) {
                   hits.push_back({p_collider, p_ray.At(p_distance), p_distance});
               });
    // Stable, so that hits at equal distances keep the order of the list.
    std::ranges::stable_sort(hits, {}, &RaycastHit::m_distance);
    return hits;
}

float Physics::LargestScale(const glm::mat4& p_world)
{
    // The columns are the object's axes in the world. Scales of 1, 3 and 2 give the squares 1, 9
    // and 4, and so the result 3.
    const auto squared = [&](int p_axis) { return glm::dot(glm::vec3(p_world[p_axis]), glm::vec3(p_world[p_axis])); };
    return std::sqrt(std::max({squared(0), squared(1), squared(2)}));
}

void Physics::Add(Collider& p_collider)
{
    // One less than the present version, so that the first LookAgain is sure to fill in place and
    // scale. At 0 the unsigned number wraps round and still differs.
    g_entries.push_back({&p_collider, p_collider.Owner().PlaceVersion() - 1, {}, 0});
}

void Physics::Remove(Collider& p_collider)
{
    std::erase_if(g_entries, [&](const Entry& p_entry) { return p_entry.m_collider == &p_collider; });
}
