#pragma once
// Tells the carousel of a tap on its cell. Stands on the cell or on the part of it that is tapped; a cell without one gets it.
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

class Carousel;

class CarouselCell : public Component,
                     public IPointerClick
{
public:
    Ref<Carousel> m_carousel;          ///< set by the carousel
    Ref<SceneObject> m_baseGameObject; ///< what counts as the cell; by default this object

    void CellPressed();

    void OnPointerClick(const PointerEvent&) override { CellPressed(); }

private:
    BOOST_DESCRIBE_CLASS(CarouselCell, (Component), (m_baseGameObject, CellPressed), (), ())
};
