#pragma once
// Messages of the store that sells crystals.
#include <string>

/// The list of products was requested or has arrived.
struct InAppStoreUpdateEvent
{
};

namespace Quorvel
{
/// The game server has accepted the purchase that the player has just made with real money.
struct InAppBuyEvent
{
    std::string m_transactionID = "NoTransactionID";
    std::string m_affiliation = "NoAffiliation";
    std::string m_currencyCode = "NoCurrencyCode";
    std::string m_name = "NoName";
    std::string m_sku = "NoSKU";
    std::string m_category = "NoCategory";
    int m_itemAmount = 0; ///< crystals
    double m_revenue = 0; ///< in units of m_currencyCode
    double m_tax = 0;
    double m_shipping = 0;
};
} // namespace Quorvel
