/*
 * Passes a tap on to the carousel, with the cell it belongs to.
 */
#include "core/list/CarouselCell.h"

#include "core/list/Carousel.h"

void CarouselCell::CellPressed()
{
    if (m_carousel)
        m_carousel->CellPressed(m_baseGameObject ? *m_baseGameObject : Owner());
}
