#pragma once
// Drives the platform's store for the game: keeps the list of products, buys, and consumes what was bought, so that it can be bought again.
// Every receipt goes into the ReceiptBox first.
//
// Created when InAppStoreSystem first needs it; lives for the rest of the run. Publishes its results as events.
#include "engine/object/Component.h"
#include "engine/platform/BillingService.h"
#include "events/StoreEvents.h"

#include <optional>
#include <set>

namespace Quorvel
{
struct InAppProduct
{
    std::string ProductId;
    std::string Title; ///< in the player's language, like the description
    std::string Price; ///< for display only
    std::string Description;
    std::string CurrencyCode;
    double RawPrice = 0; ///< in millionths of the currency's unit
};

/// The store has sent its products and the player's purchases, or that request has failed. Never published without a store.
struct ProductListEvent
{
    bool m_success = false;
};

/// A purchase has ended at the store. The game server must still check the receipt.
struct PurchaseCompleteEvent
{
    bool m_success = false;
    BillingPurchase m_receipt; ///< set after a success
};

class InAppManager : public Component
{
public:
    /// Payloads of purchases. They come back with the result and say whether to consume the purchase at once.
    static constexpr const char* CONSUMABLE_PAYLOAD = "consume";
    static constexpr const char* NON_CONSUMABLE_PAYLOAD = "nonconsume";

    static inline std::vector<InAppProduct> ProductList; ///< in the order of the store's reply

    /// Opens the store again each time, and requests these products and the player's purchases.
    static void Initialize(std::vector<std::string> p_productSkuList, const std::string& p_androidPublicKey);

    static void purchaseConsumableProduct(const std::string& p_productId);
    static void purchaseNonconsumableProduct(const std::string& p_productId);
    static void restoreCompletedTransactions() {} ///< what is consumed can't be restored, and nothing else is sold
    /// Publishes the InAppBuyEvent of the latest purchase, once, when the server has accepted its receipt.
    static void finishPendingTransaction(const BillingPurchase& p_receipt, bool p_success);

    /// Whether this is the latest purchase in this run, not an older one that comes back.
    static bool IsPending(const BillingPurchase& p_receipt);
    /// Whether the store waits for this purchase to be consumed.
    static bool IsOwned(const BillingPurchase& p_receipt);
    /// Whether the store has sent the player's purchases.
    static bool KnowsInventory() { return _instance && _instance->_knowsInventory; }

private:
    static void CheckInstance();
    void Purchase(const std::string& p_productId, const char* p_payload);
    void QueryInventory();
    void QueryInventorySucceeded(const std::vector<BillingPurchase>& p_owned, const std::vector<BillingProduct>& p_products);
    void PurchaseSucceeded(const BillingPurchase& p_purchase);
    void Consume(const BillingPurchase& p_purchase);
    void ConsumePurchaseSucceeded(const BillingPurchase& p_purchase);
    /// Ends the running purchase as failed.
    void Fail();

    static inline Ref<InAppManager> _instance;

    std::optional<InAppBuyEvent> _purchaseEvent; ///< of the latest purchase, until it is published or the purchase fails
    std::string _pendingOrder;                   ///< order id of the latest purchase; empty until it is paid
    std::vector<std::string> m_productSkuList;
    std::vector<BillingPurchase> m_androidPurchasedItems; ///< paid and not consumed
    std::set<std::string> _ordersInConsumption;
    bool _knowsInventory = false;

    BOOST_DESCRIBE_CLASS(InAppManager, (Component), (), (), ())
};
} // namespace Quorvel
