#pragma once
// A line in the scene along which a Loft lays ribbons: the course of a wall, a river, a hedge.
#include "engine/object/Component.h"

#include <array>
#include <memory>
#include <vector>

class Material;

class SplineShape : public Component
{
public:
    std::vector<glm::vec3> m_points;                  ///< relative to the object
    std::array<std::shared_ptr<Material>, 3> m_slots; ///< set by SetEnvironmentType; nothing reads them yet

    BOOST_DESCRIBE_CLASS(SplineShape, (Component), (m_points), (), ())
};
