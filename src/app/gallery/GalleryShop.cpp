/*
 * Fills a carousel with priced heroes and sums up the tapped ones. The shop writes each price into
 * its cell, and the basket reads it back from there, so the two need no link to each other.
 */
#include "app/gallery/GalleryShop.h"

#include "core/list/Carousel.h"
#include "core/list/CellSelectionDisplay.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceContainer.h"
#include "engine/ui/Image.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

void GalleryShop::Awake()
{
    // Enough for some of the heroes, so that the other prices are red.
    Session::UserCurrent()->Bank().Set(CurrencyType::Premium, 100, false);
}

void GalleryShop::UpdateCarouselData(Carousel& p_carousel)
{
    // Without this, every refresh would add the cells again.
    p_carousel.Clear();
    // m_shown must not exceed the number of offers; ShowMore keeps to that.
    for (int i = 0; i < m_shown; ++i)
    {
        const GalleryOffer& offer = m_offers[static_cast<std::size_t>(i)];
        SceneObject& cell = p_carousel.AddCell();
        cell.Find("Portrait")->GetComponent<Image>()->m_sprite = offer.m_hero;
        cell.GetComponent<CellSelectionDisplay>()->m_object = offer.m_hero;
        cell.GetComponentInChildren<PriceContainer>()->UpdateWith(offer.m_price.value_or(Money()));
    }
}

void GalleryShop::ShowMore(int p_count)
{
    // With 5 offers and 3 shown, adding 4 gives 5 and taking away 4 gives 0.
    m_shown = std::clamp(m_shown + p_count, 0, static_cast<int>(m_offers.size()));
    m_carousel->Refresh();
}

void GalleryBasket::CellPressed(Carousel&, SceneObject& p_cell)
{
    const Money price = *p_cell.GetComponentInChildren<PriceContainer>()->m_money;
    m_sum->SetPrice(m_sum->m_price + Price(price.m_currency, price.m_value), false);
}

void GalleryBasket::Empty()
{
    m_sum->SetPrice(Price());
}
