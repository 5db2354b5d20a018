/*
 * Fills one shop cell from a product and remembers the product, so that Product() can hand it to
 * the purchase.
 */
#include "services/shop/ItemProductDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "economy/PriceContainer.h"
#include "services/ProductData.h"
#include "session/User.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

void ItemProductDisplay::SetItemProduct(const std::shared_ptr<ItemProductData>& p_item)
{
    // Without an item the cell keeps its earlier product and look.
    if (!p_item)
        return;
    _product = p_item;
    // Only the second training place has texts in every language.
    const bool isKnown = p_item->m_nameKey == User::FeatureSecondTrainingUnit;
    Write(m_name, isKnown ? LanguageManager::GetStringForKey("itemshop.doubletraining.name") : p_item->m_name);
    Write(m_description, isKnown ? LanguageManager::GetStringForKey("itemshop.doubletraining") : p_item->m_description);
    // The known feature's picture is found by its name key, each other one by the image name in
    // the product's data.
    Draw(m_image, SpriteCollection::Get(isKnown ? "item_shop." + p_item->m_nameKey : p_item->m_imageName));
    if (!m_price)
        return;
    // An item without a price hides the whole price part.
    m_price->Owner().SetActive(p_item->m_price.HasValue());
    m_price->UpdateWithFirst(p_item->m_price, false, true);
}
