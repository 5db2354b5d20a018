#pragma once
// The products of two shops: currency for real money, and lasting features for currency.
#include "core/util/Reading.h"
#include "economy/Price.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <string_view>

struct InAppProductData
{
    std::string m_name;      ///< the product's key on the wire
    int m_ordering = 0;      ///< the store shows the lowest first
    Price m_amount;          ///< what the product gives
    std::string m_androidId; ///< id in the platform's store
    std::string m_appleId;
    std::string m_appleProduct;
    std::string m_imageName;

    /// The product with this id in the platform's store; null when there is none.
    static std::shared_ptr<InAppProductData> Data(std::string_view p_id);

    BOOST_DESCRIBE_CLASS(InAppProductData, (), (m_name, m_ordering, m_amount, m_androidId, m_appleId, m_appleProduct, m_imageName), (), ())
};

struct ItemProductData
{
    std::string m_name;
    std::string m_description;
    std::string m_nameKey; ///< the feature's key on the wire and among the player's features
    std::string m_id;
    Price m_price;
    std::string m_imageName;

    ItemProductData() = default;
    explicit ItemProductData(const Value& p_dictionary) : m_nameKey(p_dictionary["name_key"].ToText()), m_price(p_dictionary["price"]) {}

    BOOST_DESCRIBE_CLASS(ItemProductData, (), (m_name, m_description, m_nameKey, m_id, m_price, m_imageName), (), ())
};
