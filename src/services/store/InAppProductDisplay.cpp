/*
 * Fills one cell of the crystal list, with title and price from the store's product and with
 * picture and amount from the game's own data.
 */
#include "services/store/InAppProductDisplay.h"

#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "services/ProductData.h"

using namespace OptionalParts;

void InAppProductDisplay::SetInAppProduct(const Quorvel::InAppProduct& p_bankPack)
{
    _productId = p_bankPack.ProductId;
    // A product without game data leaves m_image and m_amount as they are.
    if (const auto data = InAppProductData::Data(_productId))
    {
        Draw(m_image, SpriteCollection::Get(data->m_imageName));
        Write(m_amount, Quorvel::Utils::GroupNumberSeparated(data->m_amount.Value(CurrencyType::Premium)));
    }
    Write(m_name, p_bankPack.Title);
    Write(m_price, p_bankPack.Price + " " + p_bankPack.CurrencyCode);
}
