#pragma once
// Where the parts of a low-poly model stand, in the model's order. Parts without an entry stay at rest.
//
// Animation writes poses, ModelRenderer draws them. A part's pose is relative to its parent part and turns about the part's pivot; the
// default pose leaves the part as the model file places it.
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <vector>

struct PartPose
{
    glm::vec3 m_position{0}; ///< added to the pivot's place in the parent part
    glm::quat m_rotation{1, 0, 0, 0};
    glm::vec3 m_scale{1};
};

using Pose = std::vector<PartPose>;
