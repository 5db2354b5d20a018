#pragma once
// Receives a carousel's taps and its closing. Screens derive from it.
#include "engine/object/Component.h"

class Carousel;

class CarouselDelegate : public Component
{
public:
    virtual void CellPressed(Carousel& p_carousel, SceneObject& p_cell) {}
    virtual void OnClose(Carousel& p_carousel) {} ///< the carousel is still shown

private:
    BOOST_DESCRIBE_CLASS(CarouselDelegate, (Component), (), (), ())
};
