#pragma once
// The gallery's shop: heroes on a carousel, and a basket that adds up the prices of the heroes that the player taps.
#include "core/list/CarouselDataSource.h"
#include "core/list/CarouselDelegate.h"
#include "economy/Price.h"

class Carousel;
class MultiResourcesDisplay;
class Sprite;

struct GalleryOffer
{
    std::shared_ptr<Sprite> m_hero;
    std::optional<Money> m_price;

    BOOST_DESCRIBE_CLASS(GalleryOffer, (), (m_hero, m_price), (), ())
};

class GalleryShop : public CarouselDataSource
{
public:
    std::vector<GalleryOffer> m_offers;
    int m_shown = 3; ///< number of offers on the carousel
    Ref<Carousel> m_carousel;

    void Awake() override;
    void UpdateCarouselData(Carousel& p_carousel) override;

    void ShowMore(int p_count); ///< negative to show fewer

private:
    BOOST_DESCRIBE_CLASS(GalleryShop, (CarouselDataSource), (m_offers, m_shown, m_carousel, ShowMore), (), ())
};

class GalleryBasket : public CarouselDelegate
{
public:
    Ref<MultiResourcesDisplay> m_sum;

    void Start() override { Empty(); }
    void CellPressed(Carousel& p_carousel, SceneObject& p_cell) override;

    void Empty();

private:
    BOOST_DESCRIBE_CLASS(GalleryBasket, (CarouselDelegate), (m_sum, Empty), (), ())
};
