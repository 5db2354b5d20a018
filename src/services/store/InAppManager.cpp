/*
 * Runs purchases through the platform's store and turns the store's callbacks into events. A
 * consumable purchase passes through Purchase, PurchaseSucceeded, Consume and
 * ConsumePurchaseSucceeded, and older purchases from an inventory reply join this path at Consume.
 * _pendingOrder tells the latest purchase from those older ones, while _purchaseEvent holds its
 * record until finishPendingTransaction publishes it. Initialize and the two purchase calls create
 * the shared instance when there is none.
 */
#include "services/store/InAppManager.h"

#include "core/event/NotificationSystem.h"
#include "core/scene/DontDestroy.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "services/ProductData.h"
#include "services/store/ReceiptBox.h"

#include <algorithm>

namespace Quorvel
{
namespace
{
constexpr double kTaxRate = 0.43;

// Builds the record from the store's product and, where the game knows the product, adds the
// amount and name from its own data. An unknown product keeps the defaults for those two. Example:
// a RawPrice of 4,990,000 gives a revenue of 4.99 and a tax of 4.99 * 0.43 = 2.1457.
InAppBuyEvent RecordOf(const InAppProduct& p_product)
{
    InAppBuyEvent record;
    record.m_revenue = p_product.RawPrice / 1'000'000;
    record.m_currencyCode = p_product.CurrencyCode;
    record.m_tax = record.m_revenue * kTaxRate;
    record.m_sku = p_product.ProductId;
    if (const auto data = InAppProductData::Data(p_product.ProductId))
    {
        record.m_itemAmount = data->m_amount.Value(CurrencyType::Premium);
        record.m_name = fmt::format("{} Gems", record.m_itemAmount);
    }
    else
        Log::Info("item not found {}", p_product.ProductId);
    record.m_affiliation = "Play";
    return record;
}
} // namespace

void InAppManager::CheckInstance()
{
    // A second call must keep the first instance, which holds the pending order and the orders in
    // consumption.
    if (_instance)
        return;
    SceneObject& object = SceneObject::Create("InApp Manager");
    object.AddComponent<DontDestroy>();
    _instance = object.AddComponent<InAppManager>();
    ProductList.clear();
}

void InAppManager::Initialize(std::vector<std::string> p_productSkuList, const std::string& p_androidPublicKey)
{
    CheckInstance();
    _instance->m_productSkuList = std::move(p_productSkuList);
    // The reply may come when the component is gone, so this callback, like the others here, holds
    // a Ref and tests it before use.
    BillingService::Current().Initialize(p_androidPublicKey,
                                         [manager = _instance](const BillingService::Error& p_error)
                                         {
                                             if (p_error)
                                                 Log::Info("Nothing can be bought here: {}", p_error->m_text);
                                             else if (manager)
                                                 manager->QueryInventory();
                                         });
}

void InAppManager::QueryInventory()
{
    BillingService::Current().QueryInventory(m_productSkuList,
                                             [manager = _instance](const auto& p_owned, const auto& p_products, const auto& p_error)
                                             {
                                                 // The failure is published too, because
                                                 // InAppStoreSystem plans its next request when it
                                                 // hears of it.
                                                 if (manager && !p_error)
                                                     manager->QueryInventorySucceeded(p_owned, p_products);
                                                 else if (manager)
                                                     NotificationSystem::Publish(ProductListEvent{false});
                                             });
}

void InAppManager::QueryInventorySucceeded(const std::vector<BillingPurchase>& p_owned, const std::vector<BillingProduct>& p_products)
{
    // This list and _knowsInventory must be set before the event below goes out: its listener
    // sends waiting receipts, and asks KnowsInventory and IsOwned to choose them.
    m_androidPurchasedItems = p_owned;
    _knowsInventory = true;
    // Loops over the reply and not over m_androidPurchasedItems, because ConsumePurchaseSucceeded
    // erases from that list.
    for (const BillingPurchase& purchase : p_owned)
        Consume(purchase);
    ProductList.clear();
    for (const BillingProduct& product : p_products)
        ProductList.push_back({product.m_id, product.m_title, product.m_price, product.m_description, product.m_currencyCode,
                               static_cast<double>(product.m_priceInMillionths)});
    NotificationSystem::Publish(ProductListEvent{true});
}

// --- A purchase ---

void InAppManager::purchaseConsumableProduct(const std::string& p_productId)
{
    CheckInstance();
    const auto product = std::ranges::find(ProductList, p_productId, &InAppProduct::ProductId);
    // The record is made now, since an inventory reply during the purchase clears and refills
    // ProductList.
    _instance->_purchaseEvent = product == ProductList.end() ? InAppBuyEvent() : RecordOf(*product);
    // Forgets the order before this one. Otherwise IsPending would still match it, and its late
    // reply would count as the result of the new purchase.
    _instance->_pendingOrder.clear();
    _instance->Purchase(p_productId, CONSUMABLE_PAYLOAD);
}

void InAppManager::purchaseNonconsumableProduct(const std::string& p_productId)
{
    CheckInstance();
    _instance->Purchase(p_productId, NON_CONSUMABLE_PAYLOAD);
}

void InAppManager::Purchase(const std::string& p_productId, const char* p_payload)
{
    BillingService::Current().Purchase(p_productId, p_payload,
                                       [manager = _instance](const BillingPurchase& p_purchase, const BillingService::Error& p_error)
                                       {
                                           if (manager && !p_error)
                                               manager->PurchaseSucceeded(p_purchase);
                                           else if (manager)
                                               manager->Fail();
                                       });
}

void InAppManager::PurchaseSucceeded(const BillingPurchase& p_purchase)
{
    // Set before Consume, which asks IsPending to decide whether a failure concerns the player's
    // current purchase.
    _pendingOrder = p_purchase.m_orderId;
    m_androidPurchasedItems.push_back(p_purchase);
    if (p_purchase.m_payload != NON_CONSUMABLE_PAYLOAD)
        return Consume(p_purchase);
    ReceiptBox::Keep(p_purchase);
    NotificationSystem::Publish(PurchaseCompleteEvent{true, p_purchase});
}

// Secures the receipt, then tells the store to consume the purchase. If the receipt can't be
// stored, the store isn't asked, so the purchase stays there and a later inventory can bring it
// back. Only a failure of the pending purchase is reported; one of an older purchase passes
// silently, as the player isn't waiting for it.
void InAppManager::Consume(const BillingPurchase& p_purchase)
{
    // An inventory reply can list a purchase whose consumption is still running. It must not be
    // consumed twice.
    if (_ordersInConsumption.contains(p_purchase.m_orderId))
        return;
    // The store forgets a consumed purchase. Then only our own copy proves that the player has paid.
    if (!ReceiptBox::Keep(p_purchase))
        return IsPending(p_purchase) ? Fail() : void();
    // Entered before the call, so that the callback finds the order to erase even if it comes at
    // once.
    _ordersInConsumption.insert(p_purchase.m_orderId);
    BillingService::Current().Consume(
        p_purchase.m_productId,
        [manager = _instance, p_purchase](const BillingPurchase& p_consumed, const BillingService::Error& p_error)
        {
            if (!manager)
                return;
            // Erased after a failure as well, or the next inventory reply could not try this order
            // again.
            manager->_ordersInConsumption.erase(p_purchase.m_orderId);
            if (!p_error)
                manager->ConsumePurchaseSucceeded(p_consumed);
            else if (IsPending(p_purchase))
                manager->Fail();
        });
}

void InAppManager::ConsumePurchaseSucceeded(const BillingPurchase& p_purchase)
{
    // Erased before the event, so that IsOwned no longer holds the receipt back when a listener
    // wants to send it.
    std::erase_if(m_androidPurchasedItems, [&](const auto& p_each) { return p_each.m_orderId == p_purchase.m_orderId; });
    NotificationSystem::Publish(PurchaseCompleteEvent{true, p_purchase});
    if (_purchaseEvent && IsPending(p_purchase))
        _purchaseEvent->m_transactionID = p_purchase.m_orderId;
}

// Drops the record, so nothing is published for this purchase later, and sends an event with
// m_success false and an empty receipt.
void InAppManager::Fail()
{
    _purchaseEvent.reset();
    NotificationSystem::Publish(PurchaseCompleteEvent{});
}

// Called when the server has answered. A failed check leaves the record in place, so a later
// success of the same order can still publish it. IsPending must stand before the last test,
// because it also makes sure that _instance exists.
void InAppManager::finishPendingTransaction(const BillingPurchase& p_receipt, bool p_success)
{
    if (!p_success || !IsPending(p_receipt) || !_instance->_purchaseEvent)
        return;
    // The exchange empties the member before publishing, so a repeated call for this order finds
    // no record and publishes nothing.
    const InAppBuyEvent bought = *std::exchange(_instance->_purchaseEvent, {});
    NotificationSystem::Publish(bought);
}

bool InAppManager::IsPending(const BillingPurchase& p_receipt)
{
    // Without the test for an empty order, a receipt with no order id would match while no
    // purchase is paid.
    return _instance && !_instance->_pendingOrder.empty() && _instance->_pendingOrder == p_receipt.m_orderId;
}

bool InAppManager::IsOwned(const BillingPurchase& p_receipt)
{
    return _instance && std::ranges::count(_instance->m_androidPurchasedItems, p_receipt.m_orderId, &BillingPurchase::m_orderId) > 0;
}
} // namespace Quorvel
