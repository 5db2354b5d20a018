#pragma once
// Stands in where there is no store: nobody pays, yet all receipts are signed and what was bought is kept in a file until it
// is consumed. The settings hold its key as "storePrivateKey"; the game and its server know the public one alone.
//
// Whoever has a screen opens it, with goods and a page that asks the player. Until then the game hears that it can't buy.
#include "engine/platform/BillingService.h"

class LocalBilling : public BillingService
{
public:
    using Decision = std::function<void(bool p_buys)>;
    struct Shop
    {
        std::function<std::vector<BillingProduct>()> m_products;
        /// Answers once, whatever becomes of the page.
        std::function<void(const BillingProduct& p_product, Decision p_decision)> m_ask;
    };
    static void Open(Shop p_shop);

    void Initialize(const std::string& p_publicKey, Answer p_answer) override;
    void QueryInventory(const std::vector<std::string>& p_productIds, InventoryAnswer p_answer) override;
    void Purchase(const std::string& p_productId, const std::string& p_payload, PurchaseAnswer p_answer) override;
    void Consume(const std::string& p_productId, PurchaseAnswer p_answer) override;
};
