#pragma once
// Lists what the player lacks for a price, and sells it to him for premium currency.
//
// What is bought never enters the bank: OnBuy goes on with the purchase, which then takes what the player has.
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
    Callbacks OnBuy;                              ///< it is paid, and this popup closed

    /// Opens one, if the template is there. p_onBuy runs when it is paid, unless the asker is gone.
    static void Offer(Component& p_asker, const Price& p_price, MissingResourcesType p_type, std::shared_ptr<Object> p_object,
                      std::function<void()> p_onBuy);

    /// p_object: what the price is for, passed on to whoever hears of the purchase.
    void UpdateMissingResources(const Price& p_price, MissingResourcesType p_type, std::shared_ptr<Object> p_object);
    void UpdatePrice(const Price& p_price);
    /// Bound to the button.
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
