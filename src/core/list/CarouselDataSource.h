#pragma once
// Gives a carousel its cells. Screens derive from it:
//
//     void CarouselDataSourceItemShop::UpdateCarouselData(Carousel& p_carousel)
//     {
//         p_carousel.Clear();
//         for (const auto& feature : GlobalDataManager::Data().GetPurchasableFeatures())
//             p_carousel.AddCell().GetComponent<ItemProductDisplay>()->SetItemProduct(feature);
//     }
#include "engine/object/Component.h"

#include <memory>

class Carousel;

class CarouselDataSource : public Component
{
public:
    std::shared_ptr<SceneObject> m_cell; ///< template

    /// Fills the cells; adds and removes them with AddCell, RemoveCell and Clear. The carousel places them afterwards.
    virtual void UpdateCarouselData(Carousel& p_carousel) {}

private:
    BOOST_DESCRIBE_CLASS(CarouselDataSource, (Component), (m_cell), (), ())
};
