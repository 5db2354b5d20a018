#pragma once
// The base of the views of mines and storages: finds the player's building, and buys one.
#include "base/popup/SpendEvents.h"
#include "base/view/BuildingDisplay.h"

#include <algorithm>
#include <vector>

class ResourceBuildingDisplay : public BuildingDisplay,
                                public Hears<ResourceBuildingDisplay, BuyResourceBuildingEvent, UserUpdateEvent>
{
public:
    int m_index = 0; ///< slot among the buildings of this kind and currency
    CurrencyType m_currencyType = CurrencyType::Freemium1;

    /// Whether more than p_index of these buildings ("storage.Freemium2") are unlocked; below 0: any. A storage also needs an unlocked mine
    /// of its currency.
    static bool CanHave(const std::string& p_key, int p_index);

    void HandleEvent(const BuyResourceBuildingEvent& p_event);
    void HandleEvent(const UserUpdateEvent& p_event);

protected:
    virtual std::string GetBuildingType() const = 0; ///< "mine" or "storage"

    std::string CurrencyName() const; ///< such as "Freemium1"
    bool IsThis(const BuildingSlot& p_slot) const { return p_slot.m_index == m_index && p_slot.m_currencyType == m_currencyType; }
    template <class T>
    std::shared_ptr<T> FindIn(const std::vector<std::shared_ptr<T>>& p_buildings) const
    {
        const auto found = std::ranges::find_if(p_buildings, [this](const auto& p_each)
                                                { return p_each->m_type == m_currencyType && p_each->Index() == m_index; });
        return found == p_buildings.end() ? nullptr : *found;
    }
    /// Whether all slots before this one are filled.
    template <class T>
    bool IsNextIn(const std::vector<std::shared_ptr<T>>& p_buildings) const
    {
        return std::ranges::count(p_buildings, m_currencyType, [](const auto& p_each) { return p_each->m_type; }) >= m_index;
    }
    /// The price of the first level of this currency's building.
    template <class T>
    std::optional<Price> FirstPriceIn(const std::vector<std::shared_ptr<T>>& p_kinds) const
    {
        for (const auto& kind : p_kinds)
            if (kind->m_currency == m_currencyType && !kind->m_evolutions.empty())
                return kind->m_evolutions.front()->m_upgrade.m_price;
        return std::nullopt;
    }

    bool IsUnlocked() const override;
    std::shared_ptr<Sprite> GetBuyButtonSprite() const override;
    void SendBuyNotification() override;
    void SendBuyRequest() override;

private:
    BOOST_DESCRIBE_CLASS(ResourceBuildingDisplay, (BuildingDisplay), (m_index, m_currencyType), (), ())
};
