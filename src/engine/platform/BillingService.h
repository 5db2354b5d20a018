#pragma once
// The store of the platform, where players buy with real money.
//
// What was bought belongs to the player until it is consumed: after a restart, too, the inventory lists it. Every call is
// answered once, in a later frame; a purchase may take minutes.
#include "engine/platform/OutsideService.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct BillingProduct
{
    std::string m_id;
    std::string m_title; ///< in the player's language, like the next two
    std::string m_price;
    std::string m_description;
    std::string m_currencyCode;
    std::int64_t m_priceInMillionths = 0;
};

struct BillingPurchase
{
    std::string m_productId;
    std::string m_payload;    ///< what the game gave along
    std::string m_signedData; ///< JSON; with the signature it is the receipt. Never log either
    std::string m_signature;
    std::string m_orderId;
};

struct BillingError
{
    std::string m_text;
    int m_code = 0;
};

class BillingService : public OutsideService<BillingService>
{
public:
    // Without an error it has worked.
    using Error = std::optional<BillingError>;
    using Answer = std::function<void(const Error& p_error)>;
    using InventoryAnswer = std::function<void(const std::vector<BillingPurchase>& p_owned, const std::vector<BillingProduct>& p_products,
                                               const Error& p_error)>;
    using PurchaseAnswer = std::function<void(const BillingPurchase& p_purchase, const Error& p_error)>;

    virtual ~BillingService() = default;

    /// Tells whether the player can buy here at all. The key is the one with which the store's signatures are checked.
    virtual void Initialize(const std::string& p_publicKey, Answer p_answer) = 0;
    virtual void QueryInventory(const std::vector<std::string>& p_productIds, InventoryAnswer p_answer) = 0;
    /// Shows the store's own pages over the game.
    virtual void Purchase(const std::string& p_productId, const std::string& p_payload, PurchaseAnswer p_answer) = 0;
    /// From now on the product can be bought again.
    virtual void Consume(const std::string& p_productId, PurchaseAnswer p_answer) = 0;

    static std::shared_ptr<BillingService> MakeOwn();
};
