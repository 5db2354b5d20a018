#pragma once
// The list of the features that the player can still buy. A tap buys one.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "core/list/CarouselDataSource.h"
#include "core/list/CarouselDelegate.h"
#include "services/shop/ItemShopSystem.h"

class CarouselDataSourceItemShop : public CarouselDataSource,
                                   public Hears<CarouselDataSourceItemShop, ItemShopUpdateEvent, HeroUpgradeEvent>
{
public:
    Ref<Carousel> m_carousel;

    void Awake() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const ItemShopUpdateEvent&) { UpdateShop(); }
    void HandleEvent(const HeroUpgradeEvent&) { UpdateShop(); }
    void UpdateCarouselData(Carousel& p_carousel) override;

private:
    /// Updates the list, or closes the shop when nothing is left to buy.
    void UpdateShop();

    BOOST_DESCRIBE_CLASS(CarouselDataSourceItemShop, (CarouselDataSource), (m_carousel), (), ())
};

class CarouselDelegateItemShop : public CarouselDelegate
{
public:
    void CellPressed(Carousel& p_carousel, SceneObject& p_cell) override;

private:
    BOOST_DESCRIBE_CLASS(CarouselDelegateItemShop, (CarouselDelegate), (), (), ())
};
