#pragma once
// A whole price: a row of plates, one for each amount other than 0.
//
//     _price = MultiResourcesDisplay::AddDisplayTo(*m_priceRoom, "MultiResourcesDisplay");
//     _price->SetPrice(upgrade.m_price);
#include "economy/Price.h"
#include "engine/object/Component.h"

class PriceContainer;
class RectTransform;

class MultiResourcesDisplay : public Component
{
public:
    bool m_stretchContainers = true;                    ///< two plates share the width; any other number keep their own
    bool m_conformToPriceContainerCurrency = false;     ///< each amount goes to the plate whose m_money has its currency
    std::vector<Ref<PriceContainer>> m_priceContainers; ///< by default filled in this order, premium currency first
    Price m_price;                                      ///< as last given to SetPrice; empty for none

    /// Creates a display from the template p_resourceName, as a child of p_parent.
    static MultiResourcesDisplay* AddDisplayTo(RectTransform& p_parent, std::string_view p_resourceName);

    /// p_displayState colours each amount by whether the player can pay it. p_keepZeroValues leaves the plates of amounts of 0 unchanged,
    /// and all plates when p_price is none.
    void SetPrice(const std::optional<Price>& p_price, bool p_displayState = true, bool p_hideBackground = false,
                  bool p_keepZeroValues = false);
    void SetLocalizationKey(const std::string& p_localizationKey, const std::string& p_localizationReplaceKey);
    void SetPrefixString(const std::string& p_prefixString);
    void HideAll();

private:
    void ShowAmounts(bool p_displayState, bool p_hideBackground, bool p_keepZeroValues);
    Ref<PriceContainer> ContainerOf(CurrencyType p_currency) const;
    void ShareWidth();

    BOOST_DESCRIBE_CLASS(MultiResourcesDisplay, (Component),
                         (m_stretchContainers, m_conformToPriceContainerCurrency, m_priceContainers, HideAll), (), ())
};
