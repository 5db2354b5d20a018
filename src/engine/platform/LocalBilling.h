#pragma once
// A test store for devices without a real one. Nobody pays, but all receipts are signed, and purchases are kept in a file until they are
// consumed. It signs with the setting "storePrivateKey"; the rest of the game and the server use only the public key.
//
// Open() gives it products and a page that asks the player. Until then, Initialize answers that the player can't buy.
#include "engine/platform/BillingService.h"

class LocalBilling : public BillingService
{
public:
    using Decision = std::function<void(bool p_buys)>;
    struct Shop
    {
        std::function<std::vector<BillingProduct>()> m_products;
        /// Must call p_decision once, however the player leaves the page.
        std::function<void(const BillingProduct& p_product, Decision p_decision)> m_ask;
    };
    static void Open(Shop p_shop);

    void Initialize(const std::string& p_publicKey, Answer p_answer) override;
    void QueryInventory(const std::vector<std::string>& p_productIds, InventoryAnswer p_answer) override;
    void Purchase(const std::string& p_productId, const std::string& p_payload, PurchaseAnswer p_answer) override;
    void Consume(const std::string& p_productId, PurchaseAnswer p_answer) override;
};
