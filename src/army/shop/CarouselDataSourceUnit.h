#pragma once
// Gives the hero shop its cells: one for every hero that there is or will be, in their order.
#include "core/list/CarouselDataSource.h"

class UnitData;

class CarouselDataSourceUnit : public CarouselDataSource
{
public:
    bool m_hero = true; ///< false: the troops

    void UpdateCarouselData(Carousel& p_carousel) override;

private:
    /// Fills whatever the cell has.
    static void UpdateCellDisplay(const SceneObject& p_cell, const std::shared_ptr<UnitData>& p_unit);

    BOOST_DESCRIBE_CLASS(CarouselDataSourceUnit, (CarouselDataSource), (m_hero), (), ())
};
