#pragma once
// A tap on a hero in the shop opens the hero's card, unless the hero is still to come.
#include "core/list/CarouselDelegate.h"

#include <memory>

class CarouselDelegateSelectHero : public CarouselDelegate
{
public:
    Ref<SceneObject> m_tuto;              ///< a hint, shown while a lesson is due
    std::shared_ptr<SceneObject> m_popup; ///< the hero's card, with a BuyUnit

    void Start() override;
    void OnEnable() override;
    void CellPressed(Carousel& p_carousel, SceneObject& p_cell) override;

private:
    BOOST_DESCRIBE_CLASS(CarouselDelegateSelectHero, (CarouselDelegate), (m_tuto, m_popup), (), ())
};
