#pragma once
// What the store for crystals announces.
#include <string>

/// The list of products was asked for anew, or has arrived.
struct InAppStoreUpdateEvent
{
};

namespace Quorvel
{
/// The player bought something with real money and has it: published when the game server has accepted the receipt.
struct InAppBuyEvent
{
    std::string m_transactionID = "NoTransactionID";
    std::string m_affiliation = "NoAffiliation";
    std::string m_currencyCode = "NoCurrencyCode";
    std::string m_name = "NoName";
    std::string m_sku = "NoSKU";
    std::string m_category = "NoCategory";
    int m_itemAmount = 0; ///< crystals
    double m_revenue = 0; ///< in units of the currency
    double m_tax = 0;
    double m_shipping = 0;
};
} // namespace Quorvel
