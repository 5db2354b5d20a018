#include "services/shop/ItemProductDisplay.h"

#include "army/card/OptionalParts.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "economy/PriceContainer.h"
#include "services/ProductData.h"
#include "session/User.h"

#include <algorithm>

using namespace OptionalParts;
using Quorvel::LanguageManager;

void ItemProductDisplay::SetItemProduct(const std::shared_ptr<ItemProductData>& p_item)
{
    if (!p_item)
        return;
    _product = p_item;
    // The one feature that the game knows itself has its texts in every language.
    const bool isKnown = p_item->m_nameKey == User::FeatureSecondTrainingUnit;
    Write(m_name, isKnown ? LanguageManager::GetStringForKey("itemshop.doubletraining.name") : p_item->m_name);
    Write(m_description, isKnown ? LanguageManager::GetStringForKey("itemshop.doubletraining") : p_item->m_description);
    Draw(m_image, SpriteCollection::Get(isKnown ? "item_shop." + p_item->m_nameKey : p_item->m_imageName));
    if (!m_price)
        return;
    const auto& amounts = p_item->m_price.m_values;
    const auto amount = std::ranges::find_if(amounts, [](const Money& p_money) { return p_money.m_value > 0; });
    m_price->Owner().SetActive(amount != amounts.end());
    if (amount != amounts.end())
        m_price->UpdateWith(*amount, false, true);
}
