/*
 * Keeps the purchases as a JSON list of receipt texts and works out each request from that file,
 * so nothing owned is held in memory between calls. Sell and TakeBack read the whole list, change
 * it and write it back; signatures are added only to what goes out to the game. The shop that
 * Open() sets is shared by all objects of the class, and without it no product can be found or
 * sold. Each answer, refusals included, goes through ServiceCalls::AnswerLater.
 */
#include "engine/platform/LocalBilling.h"

#include "engine/object/Json.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Signature.h"

#include <algorithm>
#include <chrono>
#include <fmt/format.h>
#include <random>
#include <utility>

namespace
{
// The error codes of stores.
constexpr int kCancelled = 1;
constexpr int kUnavailable = 3;
constexpr int kUnknownProduct = 4;
constexpr int kFailed = 6;
constexpr int kOwned = 7;
constexpr int kNotOwned = 8;

LocalBilling::Shop s_shop;

std::filesystem::path OwnedFile()
{
    return DeviceStorage::DataFolder() / "test-store.json";
}

/// Reads the stored purchases. They have no signatures, because the file must not contain a whole receipt.
std::vector<BillingPurchase> ReadOwned()
{
    std::vector<BillingPurchase> owned;
    // A missing file counts as an empty list.
    const Value purchases = ReadJson(ReadFile(OwnedFile()).value_or("[]")).m_value;
    for (const Value& signedData : purchases.Items())
    {
        // Each item is a text that holds JSON itself, not a nested object. The signature covers
        // exactly this text, so it is kept as it was written and only parsed to fill the other
        // fields.
        const Value purchase = ReadJson(signedData.ToText()).m_value;
        owned.push_back(
            {purchase["productId"].ToText(), purchase["developerPayload"].ToText(), signedData.ToText(), "", purchase["orderId"].ToText()});
    }
    return owned;
}

// Stores only the receipt texts, because ReadOwned gets the other fields back from them. False
// when the file can't be replaced.
bool WriteOwned(const std::vector<BillingPurchase>& p_owned)
{
    Value purchases = Value::NewList();
    for (const BillingPurchase& purchase : p_owned)
        purchases.Add(purchase.m_signedData);
    return ReplaceFile(OwnedFile(), WriteJson(purchases));
}

// The iterator points into p_owned, so it ends with the next change of that list; end() means that
// the player doesn't own the product.
auto FindPurchase(std::vector<BillingPurchase>& p_owned, const std::string& p_productId)
{
    return std::ranges::find(p_owned, p_productId, &BillingPurchase::m_productId);
}

std::string StoreKey()
{
    return Settings::TryText("storePrivateKey").value_or("");
}

// Takes a copy and fills in its signature, so the entry in the caller's list stays unsigned.
BillingPurchase Signed(BillingPurchase p_purchase)
{
    p_purchase.m_signature = Signature::Make(p_purchase.m_signedData, StoreKey());
    return p_purchase;
}

BillingPurchase NewPurchase(const std::string& p_productId, const std::string& p_payload)
{
    std::random_device random;
    // Three numbers of eight hexadecimal digits each, so 255 becomes 000000ff. They don't come
    // from Random, because a test that seeds it would get the same order ids again.
    const std::string order = fmt::format("TEST.{:08x}-{:08x}-{:08x}", random(), random(), random());
    const auto now = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch());
    const Value purchase = Value::Of({{"orderId", order},
                                      {"productId", p_productId},
                                      {"purchaseTime", static_cast<std::int64_t>(now.count())},
                                      {"developerPayload", p_payload}});
    // The product, payload and order stand both in the receipt and beside it, as they do after
    // ReadOwned. The signature stays empty until Signed.
    return {p_productId, p_payload, WriteJson(purchase), "", order};
}

/// Stores the purchase at once, so that it survives if the game ends before the answer.
std::pair<BillingPurchase, BillingService::Error> Sell(const std::string& p_productId, const std::string& p_payload)
{
    std::vector<BillingPurchase> owned = ReadOwned();
    owned.push_back(NewPurchase(p_productId, p_payload));
    if (!WriteOwned(owned))
        return {{}, BillingError{"the purchase can't be stored", kFailed}};
    return {Signed(owned.back()), {}};
}

// Removes the purchase from the file and returns it signed. If the player doesn't own it or the
// file can't be written, the purchase in the result is empty and only the error counts.
std::pair<BillingPurchase, BillingService::Error> TakeBack(const std::string& p_productId)
{
    std::vector<BillingPurchase> owned = ReadOwned();
    const auto found = FindPurchase(owned, p_productId);
    if (found == owned.end())
        return {{}, BillingError{"the player doesn't own it", kNotOwned}};
    // Copied before erase, which makes the iterator invalid.
    const BillingPurchase purchase = Signed(*found);
    owned.erase(found);
    if (!WriteOwned(owned))
        return {{}, BillingError{"the purchase can't be changed", kFailed}};
    return {purchase, {}};
}
} // namespace

void LocalBilling::Open(Shop p_shop)
{
    s_shop = std::move(p_shop);
}

void LocalBilling::Initialize(const std::string& p_publicKey, Answer p_answer)
{
    ServiceCalls::Note("store: open");
    // Signs a sample text with the private key and checks it with the game's public key. So a pair
    // of keys that don't belong together shows up here and not at the first receipt.
    const bool isOpen = s_shop.m_products && Signature::Fits("", Signature::Make("", StoreKey()), p_publicKey);
    const Error error = isOpen ? Error() : BillingError{"there is no store, or its key is another one", kUnavailable};
    ServiceCalls::AnswerLater([answer = std::move(p_answer), error] { answer(error); });
}

void LocalBilling::QueryInventory(const std::vector<std::string>& p_productIds, InventoryAnswer p_answer)
{
    ServiceCalls::Note("store: inventory");
    ServiceCalls::AnswerLater(
        [answer = std::move(p_answer), ids = p_productIds]
        {
            // Read when the answer is due, so a purchase sold or consumed since the call is taken
            // into account.
            std::vector<BillingPurchase> owned = ReadOwned();
            std::ranges::transform(owned, owned.begin(), Signed);
            std::vector<BillingProduct> products = s_shop.m_products ? s_shop.m_products() : std::vector<BillingProduct>();
            // Keeps only the products that were asked for: with the ids a and b and a shop that
            // sells b and c, only b remains. An unknown id is no error, and the owned purchases
            // are not filtered.
            std::erase_if(products, [&](const BillingProduct& p_product) { return std::ranges::count(ids, p_product.m_id) == 0; });
            answer(owned, products, {});
        });
}

void LocalBilling::Purchase(const std::string& p_productId, const std::string& p_payload, PurchaseAnswer p_answer)
{
    ServiceCalls::Note("store: purchase " + p_productId);
    // Moves p_answer away, so it can run only once; that is why both uses return at once.
    const auto refuse = [&](const BillingError& p_error)
    { ServiceCalls::AnswerLater([answer = std::move(p_answer), p_error] { answer({}, p_error); }); };

    const std::vector<BillingProduct> products = s_shop.m_products ? s_shop.m_products() : std::vector<BillingProduct>();
    const auto product = std::ranges::find(products, p_productId, &BillingProduct::m_id);
    std::vector<BillingPurchase> owned = ReadOwned();
    // Tested before ownership: a product that the shop no longer sells is unknown even if the
    // player owns it. Without a shop the list is empty, so the code also ends here and never
    // reaches the unset m_ask.
    if (product == products.end())
        return refuse({"there is no such product", kUnknownProduct});
    if (FindPurchase(owned, p_productId) != owned.end())
        return refuse({"the player owns it already", kOwned});
    // The product lies in the local list, which ends with this method. A page that stays open
    // longer must copy what it shows.
    s_shop.m_ask(*product,
                 [answer = std::move(p_answer), p_productId, p_payload](bool p_buys)
                 {
                     ServiceCalls::Note(p_buys ? "store: bought" : "store: cancelled");
                     const auto result = p_buys ? Sell(p_productId, p_payload)
                                                : std::pair(BillingPurchase(), Error(BillingError{"the player has cancelled", kCancelled}));
                     ServiceCalls::AnswerLater([answer, result] { answer(result.first, result.second); });
                 });
}

// If the game ends before the answer, the next inventory no longer lists the purchase. A second
// call after the first has removed it gets kNotOwned.
void LocalBilling::Consume(const std::string& p_productId, PurchaseAnswer p_answer)
{
    ServiceCalls::Note("store: consume " + p_productId);
    // Like a real store, consumes first and answers later: the game may end between the two.
    ServiceCalls::AnswerLater(
        [answer = std::move(p_answer), p_productId]
        {
            const auto result = TakeBack(p_productId);
            ServiceCalls::AnswerLater([answer, result] { answer(result.first, result.second); });
        });
}
