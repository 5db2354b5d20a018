#pragma once
// Something of the map that the navigation mesh is made of: ground to walk on, a house to walk around.
//
// Its place and settings are read when the mesh is built; use a NavMeshObstacle for what opens, closes or moves later. Where two grounds
// lie at the same height, another area wins over "Walkable", and "Walkable" over an empty one.
#include "engine/object/Component.h"

#include <boost/describe/enum.hpp>
#include <memory>

class Mesh;

enum class NavMeshShape
{
    Ground, ///< a flat rectangle, m_size.x by m_size.z
    Box,    ///< a solid box; with an area, its top can be walked on, and if tilted, only the top counts
    Mesh    ///< the triangles of m_mesh; too steep ones can't be walked on
};
BOOST_DESCRIBE_ENUM(NavMeshShape, Ground, Box, Mesh)

class NavMeshSource : public Component
{
public:
    NavMeshShape m_shape = NavMeshShape::Ground;
    glm::vec3 m_center{0}; ///< local
    glm::vec3 m_size{1};   ///< local, from side to side
    std::shared_ptr<Mesh> m_mesh;
    std::string m_area = "Walkable"; ///< empty: nobody can walk on it

    void OnEnable() override;
    void OnDisable() override;

    BOOST_DESCRIBE_CLASS(NavMeshSource, (Component), (m_shape, m_center, m_size, m_mesh, m_area), (), ())
};
