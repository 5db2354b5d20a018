#pragma once
// Fills the hero shop with a cell for every hero that is or will be available.
#include "core/list/CarouselDataSource.h"

class UnitData;

class CarouselDataSourceUnit : public CarouselDataSource
{
public:
    bool m_hero = true; ///< false shows the troops

    void UpdateCarouselData(Carousel& p_carousel) override;

private:
    static void UpdateCellDisplay(const SceneObject& p_cell, const std::shared_ptr<UnitData>& p_unit);

    BOOST_DESCRIBE_CLASS(CarouselDataSourceUnit, (CarouselDataSource), (m_hero), (), ())
};
