#pragma once
// The seats on a turtle's back, an asset: the hero's first, then those of the troops.
#include "engine/object/Asset.h"

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <vector>

/// A seat, relative to the turtle's seat root.
struct TransformData
{
    glm::vec3 m_position{0};
    glm::vec4 m_quaternion{0, 0, 0, 1}; ///< x, y, z, w

    BOOST_DESCRIBE_CLASS(TransformData, (), (m_position, m_quaternion), (), ())
};

class TransformDataTable : public DataAsset
{
public:
    std::vector<TransformData> m_TransformDatas; ///< at least 11, because small squads sit on chosen ones

    BOOST_DESCRIBE_CLASS(TransformDataTable, (DataAsset), (m_TransformDatas), (), ())
};
