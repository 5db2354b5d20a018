#pragma once
// Writes the name of a map on its label; when no map is set, the name of the place where the player is.
#include "engine/object/Component.h"

#include <string>

class Map;
class Text;

class MapDisplay : public Component
{
public:
    std::shared_ptr<Map> DisplayedMap;
    Ref<Text> MapNameLabel;

    void Awake() override;
    /// The stage's name in a battle of the campaign, else the map's.
    static std::string CurrentPlace();

private:
    BOOST_DESCRIBE_CLASS(MapDisplay, (Component), (DisplayedMap, MapNameLabel), (), ())
};
