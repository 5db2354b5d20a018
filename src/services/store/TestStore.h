#pragma once
// The products and the page of the test store, where nobody pays (see LocalBilling). Belongs to the first scene; without it there is no
// store.
#include "engine/object/Component.h"
#include "engine/platform/LocalBilling.h"

#include <memory>

class Text;

struct TestStoreProduct
{
    std::string m_id;
    std::string m_title; ///< its text key
    double m_price = 0;
    std::string m_currencyCode;

    BOOST_DESCRIBE_CLASS(TestStoreProduct, (), (m_id, m_title, m_price, m_currencyCode), (), ())
};

class TestStore : public Component
{
public:
    std::shared_ptr<SceneObject> m_page; ///< a popup with a TestStorePage
    std::vector<TestStoreProduct> m_products;

    void Awake() override;

private:
    std::vector<BillingProduct> Products() const;

    BOOST_DESCRIBE_CLASS(TestStore, (Component), (m_page, m_products), (), ())
};

/// Asks the player whether to buy. If it closes without Buy, the answer is no.
class TestStorePage : public Component
{
public:
    Ref<Text> m_product, m_price;

    void Ask(const BillingProduct& p_product, LocalBilling::Decision p_decision);
    void OnDestroy() override { Decide(false); }

    void Buy(); ///< called by the Accept button

private:
    void Decide(bool p_buys);

    LocalBilling::Decision _decision;

    BOOST_DESCRIBE_CLASS(TestStorePage, (Component), (m_product, m_price, Buy), (), ())
};
