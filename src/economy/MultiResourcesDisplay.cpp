/*
 * Shows a price by spreading its amounts over a row of PriceContainer plates. SetPrice stores the
 * price, lets ShowAmounts fill, show and hide the plates, and then adjusts their widths. Plates
 * are chosen either by position in m_priceContainers or by the currency they already hold. The
 * list may contain null entries, so the loops test each plate before using it.
 */
#include "economy/MultiResourcesDisplay.h"

#include "economy/PriceContainer.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

MultiResourcesDisplay* MultiResourcesDisplay::AddDisplayTo(RectTransform& p_parent, std::string_view p_resourceName)
{
    // The template is dereferenced without a test, so p_resourceName must name one that exists.
    SceneObject& object = Instantiate(*Assets::LoadTemplate(p_resourceName), &p_parent.Owner());
    if (auto* const rect = object.GetComponent<RectTransform>())
    {
        const auto* const element = p_parent.GetComponent<LayoutElement>();
        // A minimum height above 0 takes precedence over the parent's current size. With a height
        // of 40, a pivot of 0.5 puts the display at y = 20, and a pivot of 1 puts it at 0.
        const float height = element && element->m_minHeight > 0 ? element->m_minHeight : p_parent.Size().y;
        rect->SetAnchoredPosition({0, height * (1 - rect->m_pivot.y)});
    }
    return object.GetComponent<MultiResourcesDisplay>();
}

void MultiResourcesDisplay::SetPrice(const std::optional<Price>& p_price, bool p_displayState, bool p_hideBackground, bool p_keepZeroValues)
{
    // The stored price is replaced even when the plates stay as they are, which happens for no
    // price with p_keepZeroValues.
    m_price = p_price.value_or(Price());
    if (p_price)
        ShowAmounts(p_displayState, p_hideBackground, p_keepZeroValues);
    else if (!p_keepZeroValues)
        HideAll();
    // Has to come after the plates were shown or hidden, because ShareWidth counts the active
    // ones.
    if (m_stretchContainers)
        ShareWidth();
}

void MultiResourcesDisplay::ShowAmounts(bool p_displayState, bool p_hideBackground, bool p_keepZeroValues)
{
    std::vector<Money> amounts = m_price.m_values;
    // Moves the premium amount to the front and keeps the order of the others: Freemium1,
    // Freemium2, Premium becomes Premium, Freemium1, Freemium2. This works on a copy, so m_price
    // keeps its own order.
    if (const auto premium = std::ranges::find(amounts, CurrencyType::Premium, &Money::m_currency); premium != amounts.end())
        std::rotate(amounts.begin(), premium, premium + 1);

    // Starts with all plates and loses those that an amount claims. What is left at the end is
    // hidden.
    std::vector<Ref<PriceContainer>> unused = m_priceContainers;
    std::size_t slot = 0;
    for (const Money& money : amounts)
    {
        if (money.m_value == 0 && !p_keepZeroValues)
            continue;
        Ref<PriceContainer> container;
        if (m_conformToPriceContainerCurrency)
            container = ContainerOf(money.m_currency);
        else if (slot < m_priceContainers.size())
            container = m_priceContainers[slot];
        slot += money.m_value == 0 ? 2 : 1; // an amount of 0 also skips the next plate
        // An amount without a plate isn't shown, for example the fourth amount in a row of three
        // plates.
        if (!container)
            continue;
        // Claimed before the test for 0, so that the plate of a kept 0 is neither updated nor
        // hidden.
        std::erase(unused, container);
        if (money.m_value == 0)
            continue;
        container->Owner().SetActive(true);
        container->UpdateWith(money, p_displayState, p_hideBackground);
    }
    for (const auto& container : unused)
        if (container)
            container->Owner().SetActive(false);
}

Ref<PriceContainer> MultiResourcesDisplay::ContainerOf(CurrencyType p_currency) const
{
    // Relies on the currency that a plate's template or last update put into m_money. When plates
    // are matched this way, they receive amounts of their own currency, so the match still holds
    // at the next call.
    const auto found = std::ranges::find_if(m_priceContainers, [&](const Ref<PriceContainer>& p_each)
                                            { return p_each && p_each->m_money && p_each->m_money->m_currency == p_currency; });
    return found == m_priceContainers.end() ? nullptr : *found;
}

void MultiResourcesDisplay::ShareWidth()
{
    const auto shown = std::ranges::count_if(m_priceContainers,
                                             [](const Ref<PriceContainer>& p_each) { return p_each && p_each->Owner().IsActiveSelf(); });
    for (const auto& container : m_priceContainers)
        if (auto* const element = container ? container->GetComponent<LayoutElement>() : nullptr)
            element->m_flexibleWidth = shown == 2 ? 1 : 0;
}

void MultiResourcesDisplay::SetLocalizationKey(const std::string& p_localizationKey, const std::string& p_localizationReplaceKey)
{
    // Hidden plates get the keys too. A plate that has an amount redraws it at once, whereas a
    // prefix set below waits for the next SetPrice.
    for (const auto& container : m_priceContainers)
        if (container)
            container->SetLocalizationKey(p_localizationKey, p_localizationReplaceKey);
}

void MultiResourcesDisplay::SetPrefixString(const std::string& p_prefixString)
{
    for (const auto& container : m_priceContainers)
        if (container)
            container->SetPrefixString(p_prefixString);
}

void MultiResourcesDisplay::HideAll()
{
    for (const auto& container : m_priceContainers)
        if (container)
            container->Owner().SetActive(false);
}
