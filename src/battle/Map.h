#pragma once
// A battle map, an asset: what the map's scene does not tell.
#include "engine/object/Asset.h"
#include "engine/object/Color.h"
#include "presentation/EnvironmentType.h"

#include <memory>
#include <string>

class Sprite;

class Map : public DataAsset
{
public:
    std::string m_nameKey; ///< names the map's scene, its localised name, and the map in plans and replays
    int m_time = 65;       ///< seconds that a battle lasts
    bool m_isPassiveMap = true;
    std::shared_ptr<Sprite> m_icon;
    Color m_sunColor{0, 0, 0, 1};
    EnvironmentType m_defaultEnvironment = EnvironmentType::None;
    std::string m_youtubeHint; ///< address of the map's video hint; may be empty

    BOOST_DESCRIBE_CLASS(Map, (DataAsset), (m_nameKey, m_time, m_isPassiveMap, m_icon, m_sunColor, m_defaultEnvironment, m_youtubeHint), (),
                         ())
};
