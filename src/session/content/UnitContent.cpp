/*
 * Keeps the unit prices of the latest usable reply and finds them by name key in the shared
 * ContentRevisionSystem::m_unitData. A reply whose "data" is no list or is empty keeps the old
 * prices.
 */
#include "session/content/UnitContent.h"

#include "session/content/ContentRevisionSystem.h"

#include <algorithm>

void UnitContent::ParseData(const Value& p_data, bool p_saveJson)
{
    const Value& data = p_data["data"];
    if (!data.IsList() || data.Size() == 0)
        return;
    ContentRevision::ParseData(p_data, p_saveJson);
    _unitPrices.clear();
    for (const Value& unit : data.Items())
        _unitPrices.push_back({unit["name_key"].AsText(), Price(unit["build_cost"])});
}

Price UnitContent::PriceForUnit(const std::string& p_nameKey)
{
    const std::vector<UnitPrice>& prices = ContentRevisionSystem::m_unitData._unitPrices;
    // If a name is listed twice, the first entry counts.
    const auto found = std::ranges::find(prices, p_nameKey, &UnitPrice::m_unitName);
    return found == prices.end() ? Price() : found->m_price;
}
