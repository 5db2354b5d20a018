#pragma once
// Writes the name of a map on its label.
#include "engine/object/Component.h"

class Map;
class Text;

class MapDisplay : public Component
{
public:
    std::shared_ptr<Map> DisplayedMap;
    Ref<Text> MapNameLabel;

    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(MapDisplay, (Component), (DisplayedMap, MapNameLabel), (), ())
};
