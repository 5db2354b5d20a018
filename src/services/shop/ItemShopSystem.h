#pragma once
// Sells lasting features of the game for its own currencies: a second training place, for instance. The player has what he
// bought at once; a refusal of the server starts the session over.
#include <memory>

struct ItemProductData;

/// The player has another feature.
struct ItemShopUpdateEvent
{
};

struct BuyItemEvent
{
    int m_premium = 0; ///< spent on it
};

class ItemShopSystem
{
public:
    /// Opens the shop of crystals when the player can't pay.
    static void BuyProduct(const std::shared_ptr<ItemProductData>& p_product);
    /// In place of all other popups.
    static void OpenItemShop();
};
