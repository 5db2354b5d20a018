#pragma once
// A battle map: the settings that aren't in its scene. Also converts points of the screen to points on the ground of any scene, at height
// 0.
#include "engine/object/Asset.h"
#include "engine/object/Color.h"
#include "presentation/EnvironmentType.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>

class Sprite;

class Map : public DataAsset
{
public:
    std::string m_nameKey; ///< names the map's scene, its localised name, and the map in plans and replays
    int m_time = 65;       ///< longest duration of a battle, in seconds
    bool m_isPassiveMap = true;
    std::shared_ptr<Sprite> m_icon;
    Color m_sunColor{0, 0, 0, 1};
    EnvironmentType m_defaultEnvironment = EnvironmentType::None;
    std::string m_youtubeHint; ///< address of the map's video hint; may be empty

    /// The point on the ground that the main camera shows at p_screenPoint; zero without a main camera. The camera must look down on the
    /// ground.
    static glm::vec3 MapPositionFromInput(const glm::vec2& p_screenPoint);
    static glm::vec3 NavMeshPositionFromInput(const glm::vec2& p_screenPoint);
    /// The nearest point on the navigation mesh, or in its area p_areaName. Returns p_position when there is none within 50 metres.
    static glm::vec3 NavMeshPositionFromMapPosition(const glm::vec3& p_position, std::string_view p_areaName = {});

    BOOST_DESCRIBE_CLASS(Map, (DataAsset), (m_nameKey, m_time, m_isPassiveMap, m_icon, m_sunColor, m_defaultEnvironment, m_youtubeHint), (),
                         ())
};
