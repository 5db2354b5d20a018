#pragma once
// Fills the popup about a piece of terrain: its picture, its name and what it does. Each part may be absent.
#include "engine/object/Component.h"
#include "world/MapAreaSetting.h"

class Image;
class Text;

class MapAreaDisplay : public Component
{
public:
    Ref<Image> m_image;
    Ref<Text> m_title;
    Ref<Text> m_effect;

    void Init(const MapAreaSetting& p_setting);

private:
    BOOST_DESCRIBE_CLASS(MapAreaDisplay, (Component), (m_image, m_title, m_effect), (), ())
};
