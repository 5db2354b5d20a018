#pragma once
// What the views of mines and storages have in common: which of the player's buildings they show.
#include "base/BuildingDisplay.h"

#include <algorithm>
#include <vector>

class ResourceBuildingDisplay : public BuildingDisplay
{
public:
    int m_index = 0; ///< among the player's buildings of this kind and currency
    CurrencyType m_currencyType = CurrencyType::Freemium1;

protected:
    template <class T>
    std::shared_ptr<Building> FindIn(const std::vector<std::shared_ptr<T>>& p_buildings) const
    {
        const auto found = std::ranges::find_if(p_buildings, [this](const auto& p_each)
                                                { return p_each->m_type == m_currencyType && p_each->Index() == m_index; });
        return found == p_buildings.end() ? nullptr : *found;
    }

private:
    BOOST_DESCRIBE_CLASS(ResourceBuildingDisplay, (BuildingDisplay), (m_index, m_currencyType), (), ())
};
