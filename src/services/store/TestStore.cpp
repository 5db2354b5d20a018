/*
 * Supplies LocalBilling with products and lets the player decide on a popup page whether a
 * purchase succeeds. TestStore opens the billing with two callbacks, and TestStorePage keeps the
 * decision until Buy or Decide uses it.
 */
#include "services/store/TestStore.h"

#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"

#include <cmath>
#include <fmt/format.h>

void TestStore::Awake()
{
    // The callbacks may outlive this component, so they hold a Ref and offer no products once it
    // is gone.
    const Ref<TestStore> store(this);
    LocalBilling::Open({.m_products = [store] { return store ? store->Products() : std::vector<BillingProduct>(); },
                        .m_ask =
                            [store](const BillingProduct& p_product, LocalBilling::Decision p_decision)
                        {
                            SceneObject* const page =
                                PopupSystem::CreateAndShowPopup(store ? store->m_page : nullptr, BlurMode::Normal, false, false);
                            // Without a page nobody could answer, so the purchase is refused at
                            // once and doesn't stay open.
                            if (auto* const asks = page ? page->GetComponent<TestStorePage>() : nullptr)
                                asks->Ask(p_product, std::move(p_decision));
                            else
                                p_decision(false);
                        }});
}

std::vector<BillingProduct> TestStore::Products() const
{
    // The price is rounded, not cut: 4.99 * 1'000'000 may land just below 4,990,000 and would
    // otherwise become 4,989,999.
    std::vector<BillingProduct> products;
    for (const TestStoreProduct& product : m_products)
        products.push_back({.m_id = product.m_id,
                            .m_title = Quorvel::LanguageManager::GetStringForKey(product.m_title),
                            .m_price = fmt::format("{:.2f}", product.m_price),
                            .m_currencyCode = product.m_currencyCode,
                            .m_priceInMillionths = std::llround(product.m_price * 1'000'000)});
    return products;
}

void TestStorePage::Ask(const BillingProduct& p_product, LocalBilling::Decision p_decision)
{
    _decision = std::move(p_decision);
    m_product->m_text = p_product.m_title;
    m_price->m_text = p_product.m_price + " " + p_product.m_currencyCode;
}

void TestStorePage::Buy()
{
    // Answers before closing, so that nothing set off by the closing can decide first.
    Decide(true);
    GetComponent<Popup>()->ForceClose();
}

void TestStorePage::Decide(bool p_buys)
{
    // The exchange empties _decision before the call, so each purchase gets one answer and a later
    // Decide does nothing.
    if (const auto decision = std::exchange(_decision, nullptr))
        decision(p_buys);
}
