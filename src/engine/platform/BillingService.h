#pragma once
// The store of the platform, where players buy with real money.
//
// A bought product belongs to the player until it is consumed; the inventory lists it even after a restart. Every call is answered once,
// after it has returned; a purchase may take minutes.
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
    std::string m_title; ///< in the player's language, like the description
    std::string m_price;
    std::string m_description;
    std::string m_currencyCode;
    std::int64_t m_priceInMillionths = 0;
};

struct BillingPurchase
{
    std::string m_productId;
    std::string m_payload;    ///< the text that the game passed to Purchase
    std::string m_signedData; ///< JSON; with the signature it is the receipt. Never log them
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
    // No error means success.
    using Error = std::optional<BillingError>;
    using Answer = std::function<void(const Error& p_error)>;
    using InventoryAnswer = std::function<void(const std::vector<BillingPurchase>& p_owned, const std::vector<BillingProduct>& p_products,
                                               const Error& p_error)>;
    using PurchaseAnswer = std::function<void(const BillingPurchase& p_purchase, const Error& p_error)>;

    virtual ~BillingService() = default;

    /// Reports whether the player can buy on this device. p_publicKey checks the store's signatures.
    virtual void Initialize(const std::string& p_publicKey, Answer p_answer) = 0;
    virtual void QueryInventory(const std::vector<std::string>& p_productIds, InventoryAnswer p_answer) = 0;
    /// Sells the product on the store's own pages, which cover the game.
    virtual void Purchase(const std::string& p_productId, const std::string& p_payload, PurchaseAnswer p_answer) = 0;
    /// Uses the product up, so that it can be bought again.
    virtual void Consume(const std::string& p_productId, PurchaseAnswer p_answer) = 0;

    static std::shared_ptr<BillingService> MakeOwn();
};
