/*
 * Fills the shop's carousel with one cell per purchasable feature and starts the purchase of the
 * one that is pressed. When nothing is left to sell, UpdateShop closes the shop's popup instead of
 * showing an empty list.
 */
#include "services/shop/ItemShopCarousel.h"

#include "core/list/Carousel.h"
#include "presentation/popup/PopupSystem.h"
#include "services/shop/ItemProductDisplay.h"
#include "session/GlobalDataManager.h"

void CarouselDataSourceItemShop::UpdateShop()
{
    if (GlobalDataManager::Data().GetPurchasableFeatures().empty())
        PopupSystem::ClosePopup(Owner());
    else if (m_carousel)
        m_carousel->Refresh();
}

void CarouselDataSourceItemShop::UpdateCarouselData(Carousel& p_carousel)
{
    // Without this, each update would add the features again behind the old cells.
    p_carousel.Clear();
    for (const auto& feature : GlobalDataManager::Data().GetPurchasableFeatures())
        if (auto* const cell = p_carousel.AddCell().GetComponent<ItemProductDisplay>())
            cell->SetItemProduct(feature);
}

void CarouselDelegateItemShop::CellPressed(Carousel&, SceneObject& p_cell)
{
    // Buys the product that UpdateCarouselData put into the cell; a cell without the display
    // component is ignored.
    if (const auto* const cell = p_cell.GetComponent<ItemProductDisplay>())
        ItemShopSystem::BuyProduct(cell->Product());
}
