#pragma once
// The camp's button of the item shop, there as long as the shop has something left for the player.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "services/shop/ItemShopSystem.h"

class UIManager;

class BuyItemShop : public Component,
                    public Hears<BuyItemShop, ItemShopUpdateEvent>
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< the shop
    Ref<UIManager> m_uiManager;           ///< hides the button

    void Awake() override;
    void OnEnable() override;
    void HandleEvent(const ItemShopUpdateEvent&) { RefreshDisplay(); }

    /// Only once the player has finished his lessons.
    static void OpenItemShop();
    /// The popup on top.
    static void Close();
    void Cancel() { Close(); }

private:
    void RefreshDisplay();

    static inline Ref<BuyItemShop> _instance;

    BOOST_DESCRIBE_CLASS(BuyItemShop, (Component), (m_popup, m_uiManager, Cancel), (), ())
};

/// Opens the item shop from a button, in place of the popup on top.
class OpenItemShop : public Component
{
public:
    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenItemShop, (Component), (Open), (), ())
};
