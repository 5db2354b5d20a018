/*
 * Finds a product of the global data by its id.
 */
#include "services/ProductData.h"

#include "session/GlobalDataManager.h"

#include <algorithm>

std::shared_ptr<InAppProductData> InAppProductData::Data(std::string_view p_id)
{
    const auto& products = GlobalDataManager::Data().m_productData;
    // Compares views of the ids, so no string is copied. Of several equal ids, the first in the
    // list wins.
    const auto found = std::ranges::find(products, p_id, [](const auto& p_product) { return std::string_view(p_product->m_androidId); });
    return found == products.end() ? nullptr : *found;
}
