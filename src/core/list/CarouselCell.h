#pragma once
// Reports taps on a cell to its carousel. Stands on the cell or on the part of it that is tapped. The carousel adds a missing one.
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

class Carousel;

class CarouselCell : public Component,
                     public IPointerClick
{
public:
    Ref<Carousel> m_carousel;          ///< set by the carousel
    Ref<SceneObject> m_baseGameObject; ///< reported as the cell; default: this object

    void CellPressed();

    void OnPointerClick(const PointerEvent&) override { CellPressed(); }

private:
    BOOST_DESCRIBE_CLASS(CarouselCell, (Component), (m_baseGameObject, CellPressed), (), ())
};
