#pragma once
// An amount in one of the four currencies, with the currency's pictures.
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <vector>

class Sprite;

/// Mines produce the first three and storages hold them. Premium comes from purchases and rewards. The names are the keys of prices and
/// balances in requests and replies.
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
    int m_value = 0; ///< can be negative

    std::string FormattedValue() const; ///< "1 200"
    std::string ShortValue() const;     ///< "130k" for positive whole thousands, else like FormattedValue

    /// Key of the text that says that the camp has no room for more of this currency.
    static std::string FullKey(CurrencyType p_currency);
    /// Text that says that the camp has no room for more of these currencies.
    static std::string FullText(const std::vector<CurrencyType>& p_currencies);
    /// Null when the currency has no such picture.
    static std::shared_ptr<Sprite> Icon(CurrencyType p_currency);
    static std::shared_ptr<Sprite> Portrait(CurrencyType p_currency); ///< larger than the icon
};
