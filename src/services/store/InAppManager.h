#pragma once
// Drives the platform's store for the game: keeps the list of products, buys, and consumes what was bought, so that it can be
// bought again. Every receipt goes into the ReceiptBox first.
//
// Made when the store system first needs it; lives for the rest of the run. What it learns, it announces.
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
    std::string Title; ///< in the player's language, like the next two
    std::string Price; ///< for the eye only
    std::string Description;
    std::string CurrencyCode;
    double RawPrice = 0; ///< in millionths of the currency's unit
};

/// The store has told what it sells and what the player owns there, or has failed to.
struct ProductListEvent
{
    bool m_success = false;
};

/// A purchase has ended at the store. The receipt is the game server's business.
struct PurchaseCompleteEvent
{
    bool m_success = false;
    BillingPurchase m_receipt; ///< of a success
};

class InAppManager : public Component
{
public:
    /// What a purchase gives along, to tell on its return whether it is to be consumed.
    static constexpr const char* CONSUMABLE_PAYLOAD = "consume";
    static constexpr const char* NON_CONSUMABLE_PAYLOAD = "nonconsume";

    static inline std::vector<InAppProduct> ProductList; ///< as the store orders them

    /// Opens the store anew each time, and asks for these products.
    static void Initialize(std::vector<std::string> p_productSkuList, const std::string& p_androidPublicKey);

    static void purchaseConsumableProduct(const std::string& p_productId);
    static void purchaseNonconsumableProduct(const std::string& p_productId);
    static void restoreCompletedTransactions() {} ///< what is consumed can't be restored, and nothing else is sold
    /// The server has answered for this receipt. If it is the one of the purchase under way, a success is announced with
    /// InAppBuyEvent, once.
    static void finishPendingTransaction(const BillingPurchase& p_receipt, bool p_success);

    /// Whether this is what the player is buying now, not an older purchase that comes back.
    static bool IsPending(const BillingPurchase& p_receipt);
    /// Whether the store waits for this purchase to be consumed.
    static bool IsOwned(const BillingPurchase& p_receipt);
    /// Whether the store has told what the player owns.
    static bool KnowsInventory() { return _instance && _instance->_knowsInventory; }

private:
    static void CheckInstance();
    void Purchase(const std::string& p_productId, const char* p_payload);
    void QueryInventory();
    void QueryInventorySucceeded(const std::vector<BillingPurchase>& p_owned, const std::vector<BillingProduct>& p_products);
    void PurchaseSucceeded(const BillingPurchase& p_purchase);
    void Consume(const BillingPurchase& p_purchase);
    void ConsumePurchaseSucceeded(const BillingPurchase& p_purchase);
    /// The purchase under way has come to nothing.
    void Fail();

    static inline Ref<InAppManager> _instance;

    std::optional<InAppBuyEvent> _purchaseEvent; ///< of the purchase under way, until it is announced
    std::string _pendingOrder;                   ///< its order, once it is paid
    std::vector<std::string> m_productSkuList;
    std::vector<BillingPurchase> m_androidPurchasedItems; ///< paid and not consumed
    std::set<std::string> _ordersInConsumption;
    bool _knowsInventory = false;

    BOOST_DESCRIBE_CLASS(InAppManager, (Component), (), (), ())
};
} // namespace Quorvel
