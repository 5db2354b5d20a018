#pragma once
// A pack of crystals for sale: its picture, how many there are and what they cost.
#include "engine/object/Component.h"
#include "services/store/InAppManager.h"

class Image;
class Text;

class InAppProductDisplay : public Component
{
public:
    // All parts are optional.
    Ref<Text> m_name, m_amount, m_price;
    Ref<Image> m_image;

    void SetInAppProduct(const Quorvel::InAppProduct& p_bankPack);
    const std::string& ProductId() const { return _productId; }

private:
    std::string _productId;

    BOOST_DESCRIBE_CLASS(InAppProductDisplay, (Component), (m_name, m_amount, m_price, m_image), (), ())
};
