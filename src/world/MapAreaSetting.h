#pragma once
// One kind of terrain: how fast units move on it, and the texts of its info popup.
#include <boost/describe.hpp>
#include <memory>
#include <string>

class Sprite;

/// Terrain objects have these names as tags.
enum class MapAreaID
{
    Default = 0,
    Road = 1,
    Mud = 2,
    Quicksand = 3,
    Forest = 4,
    Leaf = 5
};
BOOST_DESCRIBE_ENUM(MapAreaID, Default, Road, Mud, Quicksand, Forest, Leaf)

struct MapAreaSetting
{
    MapAreaID m_ID = MapAreaID::Default;
    float m_moveAnimCoef = 1; ///< speed of the walk animation; 1 is normal
    float m_moveCoef = 1;     ///< movement speed; 1 is normal
    std::shared_ptr<Sprite> m_icon;
    std::string m_name;     ///< a localisation key
    std::string m_effect;   ///< text that isn't translated, but each language writes "%" in its own way
    std::string m_colorKey; ///< colour of the effect's text in ColorPalette

    BOOST_DESCRIBE_CLASS(MapAreaSetting, (), (m_ID, m_moveAnimCoef, m_moveCoef, m_icon, m_name, m_effect, m_colorKey), (), ())
};
