#pragma once
// Gives a carousel its cells. Screens derive from it:
//
//     void CarouselDataSourceHeroes::UpdateCarouselData(Carousel& p_carousel)
//     {
//         p_carousel.Clear();
//         for (const auto& hero : Heroes())
//             p_carousel.AddCell().GetComponent<UnitDataDisplay>()->SetUnitData(hero);
//     }
#include "engine/object/Component.h"

#include <memory>

class Carousel;

class CarouselDataSource : public Component
{
public:
    std::shared_ptr<SceneObject> m_cell; ///< template

    /// Updates the cells, only with AddCell, RemoveCell and Clear. The carousel places them afterwards.
    virtual void UpdateCarouselData(Carousel& p_carousel) {}

private:
    BOOST_DESCRIBE_CLASS(CarouselDataSource, (Component), (m_cell), (), ())
};
