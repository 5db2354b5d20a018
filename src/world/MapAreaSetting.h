#pragma once
// One kind of terrain: how units move on it and what its info popup says.
#include <boost/describe.hpp>
#include <memory>
#include <string>

class Sprite;

/// The names are also the tags of the terrain objects.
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
    float m_moveAnimCoef = 1; ///< of the walk animation's speed
    float m_moveCoef = 1;     ///< of the movement speed
    std::shared_ptr<Sprite> m_icon;
    std::string m_name;     ///< a localisation key
    std::string m_effect;   ///< shown as it is, "%" as the language writes it
    std::string m_colorKey; ///< of the effect's text, in the palette

    BOOST_DESCRIBE_CLASS(MapAreaSetting, (), (m_ID, m_moveAnimCoef, m_moveCoef, m_icon, m_name, m_effect, m_colorKey), (), ())
};
