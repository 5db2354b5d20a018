#pragma once
// Writes the name of a map on its label: of the current one when none is set.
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
