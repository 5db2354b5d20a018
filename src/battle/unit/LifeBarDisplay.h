#pragma once
// The small bar above a unit: its life, in the colour of its side, and its level. Each part may be absent. An unhurt unit shows the bar
// only before the landing, and for some seconds when a replay or a defence starts.
#include "engine/object/Component.h"

class Image;
class Slider;
class Text;
class Unit;

class LifeBarDisplay : public Component
{
public:
    Ref<Image> m_fill;
    Ref<Slider> m_slider;
    Ref<Text> m_text;

    void Init(int p_lifeMax, const std::shared_ptr<Unit>& p_unit);
    void UpdateDisplay(int p_lifeCurrent);
    Routine ForceDisplay();

private:
    int Level() const;

    Ref<Unit> _unit;
    bool _forceDisplay = false;

    BOOST_DESCRIBE_CLASS(LifeBarDisplay, (Component), (m_fill, m_slider, m_text), (), ())
};
