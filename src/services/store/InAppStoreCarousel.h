/*
 * Splits the crystal list into a data source, which fills the cells, and a delegate, which handles
 * taps. The two share no state: the product id kept in a cell's InAppProductDisplay is all that
 * leads from one to the other. An InAppStoreUpdateEvent makes the data source refresh its
 * carousel.
 */
#pragma once
// The list of the crystals for sale. A tap starts the purchase.
#include "core/event/NotificationSystem.h"
#include "core/list/CarouselDataSource.h"
#include "core/list/CarouselDelegate.h"
#include "events/StoreEvents.h"

class CarouselDataSourceInAppStore : public CarouselDataSource,
                                     public Hears<CarouselDataSourceInAppStore, InAppStoreUpdateEvent>
{
public:
    // May be unset; the event then refreshes nothing.
    Ref<Carousel> m_carousel;
    Ref<SceneObject> m_closed; ///< shown while there are no products

    void Awake() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const InAppStoreUpdateEvent&);
    void UpdateCarouselData(Carousel& p_carousel) override;

private:
    BOOST_DESCRIBE_CLASS(CarouselDataSourceInAppStore, (CarouselDataSource), (m_carousel, m_closed), (), ())
};

class CarouselDelegateInAppStore : public CarouselDelegate
{
public:
    void CellPressed(Carousel& p_carousel, SceneObject& p_cell) override;

private:
    BOOST_DESCRIBE_CLASS(CarouselDelegateInAppStore, (CarouselDelegate), (), (), ())
};
