#pragma once
// Writes the name of a map on its label. When none is set, it is the place where the player is.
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
    /// A battle of the campaign is called by its stage, all else by the map.
    static std::string CurrentPlace();

private:
    BOOST_DESCRIBE_CLASS(MapDisplay, (Component), (DisplayedMap, MapNameLabel), (), ())
};
