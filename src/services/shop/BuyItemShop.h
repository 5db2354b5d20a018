#pragma once
// The camp's button of the item shop. Hidden while the shop has nothing to sell.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "services/shop/ItemShopSystem.h"

class UIManager;

class BuyItemShop : public Component,
                    public Hears<BuyItemShop, ItemShopUpdateEvent, HeroUpgradeEvent>
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< template of the shop
    Ref<UIManager> m_uiManager;           ///< shows and hides the button

    void Awake() override;
    void OnEnable() override;
    void HandleEvent(const ItemShopUpdateEvent&) { RefreshDisplay(); }
    /// After the last training, the second training place is no longer for sale.
    void HandleEvent(const HeroUpgradeEvent&) { RefreshDisplay(); }

    /// Does nothing during the tutorial or without a BuyItemShop.
    static void OpenItemShop();
    /// Closes the top popup. Does nothing without a BuyItemShop.
    static void Close();
    void Cancel() { Close(); }

private:
    void RefreshDisplay();

    static inline Ref<BuyItemShop> _instance;

    BOOST_DESCRIBE_CLASS(BuyItemShop, (Component), (m_popup, m_uiManager, Cancel), (), ())
};

/// Opens the item shop in place of the top popup, when the camp's button is tapped.
class OpenItemShop : public Component
{
public:
    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenItemShop, (Component), (Open), (), ())
};
