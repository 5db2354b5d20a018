#pragma once
// Sells lasting features for the game's own currencies: a second training place, for instance. The player gets a feature at once; a refusal
// of the server starts the session over.
#include <memory>

struct ItemProductData;

/// The player has a new feature.
struct ItemShopUpdateEvent
{
};

struct BuyItemEvent
{
    int m_premium = 0; ///< spent on the feature
};

class ItemShopSystem
{
public:
    /// Opens the crystal shop when the player can't pay.
    static void BuyProduct(const std::shared_ptr<ItemProductData>& p_product);
    /// Closes the other popups first, except locked ones.
    static void OpenItemShop();
};
