#pragma once
// Which colliders a ray meets: what lies under the finger, which ground is under a soldier.
//
// Layers are those of the colliders' objects; Layers::Mask({"Unit"}) selects by name. Moving, disabling or destroying a collider counts at
// once.
#include "engine/object/Object.h"
#include "engine/physics/Ray.h"

#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

class Collider;

struct RaycastHit
{
    Ref<Collider> m_collider;
    glm::vec3 m_point{0};
    float m_distance = 0;
};

class Physics
{
public:
    static constexpr unsigned kAllLayers = ~0u;

    /// The nearest hit.
    static std::optional<RaycastHit> Raycast(const Ray& p_ray, float p_maxDistance, unsigned p_layerMask = kAllLayers);
    /// The first hit of each collider, sorted by distance.
    static std::vector<RaycastHit> RaycastAll(const Ray& p_ray, float p_maxDistance, unsigned p_layerMask = kAllLayers);

    static float LargestScale(const glm::mat4& p_world);

private:
    friend class Collider;
    static void Add(Collider& p_collider);
    static void Remove(Collider& p_collider);
};
