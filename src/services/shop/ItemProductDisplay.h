#pragma once
// A feature for sale: its picture, what it brings and what it costs.
#include "engine/object/Component.h"

#include <memory>

class Image;
class PriceContainer;
class Text;
struct ItemProductData;

class ItemProductDisplay : public Component
{
public:
    // All parts are optional.
    Ref<Text> m_name, m_description;
    Ref<PriceContainer> m_price;
    Ref<Image> m_image;

    void SetItemProduct(const std::shared_ptr<ItemProductData>& p_item);
    const std::shared_ptr<ItemProductData>& Product() const { return _product; }

private:
    std::shared_ptr<ItemProductData> _product;

    BOOST_DESCRIBE_CLASS(ItemProductDisplay, (Component), (m_name, m_description, m_price, m_image), (), ())
};
