#pragma once
// A band through points, facing the camera or straight up: what lines and trails are drawn with.
#include "engine/object/Color.h"
#include "engine/render/mesh/Mesh.h"

#include <glm/vec3.hpp>
#include <vector>

class Camera;

struct Ribbon
{
    struct Point
    {
        glm::vec3 m_position{0};
        float m_width = 0.1f;
        Color m_color;
        float m_along = 0; ///< the texture's u; v runs across
    };

    std::vector<Point> m_points;
    bool m_flat = false; ///< faces up instead of to the camera

    /// Appends the band to the mesh, in world coordinates. Does nothing with fewer than two points.
    void AddTo(Mesh& p_mesh, const Camera& p_camera) const;
};
