#pragma once
// An amount in one of the four currencies, with the currency's pictures.
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <vector>

class Sprite;

/// Mines produce the first three, storages hold them; Premium is the bought one. The names are the keys of every price
/// and balance on the wire.
enum class CurrencyType
{
    Freemium1 = 0,
    Freemium2 = 1,
    Freemium3 = 2,
    Premium = 3
};
BOOST_DESCRIBE_ENUM(CurrencyType, Freemium1, Freemium2, Freemium3, Premium)

struct Money
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    int m_value = 0; ///< below 0 in the difference of two prices

    std::string FormattedValue() const; ///< "1 200"
    std::string ShortValue() const;     ///< "130k" where that says the same

    /// Of the text that says that no storage takes more of it.
    static std::string FullKey(CurrencyType p_currency);
    /// These texts, one after the other.
    static std::string FullText(const std::vector<CurrencyType>& p_currencies);
    /// Null when there is no such picture.
    static std::shared_ptr<Sprite> Icon(CurrencyType p_currency);
    static std::shared_ptr<Sprite> Portrait(CurrencyType p_currency); ///< the large one
};
