/*
 * Rebuilds the crystal list from InAppManager's products and passes a tap on to InAppStoreSystem.
 */
#include "services/store/InAppStoreCarousel.h"

#include "core/list/Carousel.h"
#include "core/widget/OptionalParts.h"
#include "services/ProductData.h"
#include "services/store/InAppProductDisplay.h"
#include "services/store/InAppStoreSystem.h"

#include <algorithm>
#include <limits>

namespace
{
/// Products that the game doesn't know come last.
int OrderingOf(const Quorvel::InAppProduct& p_product)
{
    const auto data = InAppProductData::Data(p_product.ProductId);
    return data ? data->m_ordering : std::numeric_limits<int>::max();
}
} // namespace

void CarouselDataSourceInAppStore::HandleEvent(const InAppStoreUpdateEvent&)
{
    if (m_carousel)
        m_carousel->Refresh();
}

void CarouselDataSourceInAppStore::UpdateCarouselData(Carousel& p_carousel)
{
    // Sorts a copy, so that ProductList keeps the order of the store's reply. The sort is stable:
    // products with equal ordering, such as several unknown ones, stay in that order. Example:
    // orderings 2, unknown, 1 become 1, 2, unknown.
    auto products = Quorvel::InAppManager::ProductList;
    std::ranges::stable_sort(products, {}, OrderingOf);
    p_carousel.Clear();
    for (const Quorvel::InAppProduct& product : products)
        if (auto* const cell = p_carousel.AddCell().GetComponent<InAppProductDisplay>())
            cell->SetInAppProduct(product);
    // An empty list also stands for a store that hasn't answered yet.
    OptionalParts::Show(m_closed, products.empty());
}

void CarouselDelegateInAppStore::CellPressed(Carousel&, SceneObject& p_cell)
{
    if (const auto* const cell = p_cell.GetComponent<InAppProductDisplay>())
        InAppStoreSystem::BuyProduct(cell->ProductId());
}
