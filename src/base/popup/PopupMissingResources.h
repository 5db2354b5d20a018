#pragma once
// Lists the resources that the player lacks for a price, and sells them for premium currency.
//
// What is bought never enters the bank: OnBuy continues the purchase, which then takes what the player has.
#include "base/popup/SpendEvents.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

class MultiResourcesDisplay;
class RectTransform;
class Text;

class PopupMissingResources : public Component
{
public:
    Ref<Text> m_premiumPrice;
    Ref<RectTransform> m_multiResourcesContainer; ///< shows what is missing
    Callbacks OnBuy;                              ///< runs after the payment; this popup is already closed then

    /// Opens the popup, if there is a template. p_onBuy runs after the payment, unless p_asker was destroyed.
    static void Offer(Component& p_asker, const Price& p_price, MissingResourcesType p_type, std::shared_ptr<Object> p_object,
                      std::function<void()> p_onBuy);

    /// p_object: what the price is for; may be null. BuyMissingResourcesEvent contains it.
    void UpdateMissingResources(const Price& p_price, MissingResourcesType p_type, std::shared_ptr<Object> p_object);
    void UpdatePrice(const Price& p_price);
    void OnBuyButtonClick();

    int PremiumRequired() const { return _premiumRequired; }

private:
    Ref<MultiResourcesDisplay> _multiResourcesDisplay;
    int _premiumRequired = 0;
    Price _missingResources;
    MissingResourcesType _type = MissingResourcesType::Building;
    std::shared_ptr<Object> _object;

    BOOST_DESCRIBE_CLASS(PopupMissingResources, (Component), (m_premiumPrice, m_multiResourcesContainer, OnBuyButtonClick), (), ())
};
