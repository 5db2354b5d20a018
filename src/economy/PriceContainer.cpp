/*
 * Shows one amount on a plate, with its icon, colour and background. UpdateWith stores the amount
 * and writes the label at once or starts a count towards it. LateUpdate then refreshes the colour
 * and checks whether the text is still large enough to read. ShowAmount, ShowColor and Prefix read
 * m_money without a test, so it must be set before they run.
 */
#include "economy/PriceContainer.h"

#include "core/language/LanguageManager.h"
#include "core/widget/AutoIncrementText.h"
#include "economy/Price.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "session/BankAccount.h"

#include <algorithm>
#include <boost/algorithm/string/replace.hpp>

namespace
{
constexpr Color kPaid;
constexpr float kCountTime = 0.5f;
constexpr float kBounceTime = 0.25f; ///< seconds to grow, and as many to shrink
} // namespace

void PriceContainer::LateUpdate()
{
    // _displayState starts false and is set in UpdateWith after m_money, so ShowColor finds an
    // amount here. Repeating it lets the colour follow the player's balance.
    if (_displayState && m_priceLabel)
        ShowColor();
    KeepReadable();
}

void PriceContainer::UpdateWith(const Money& p_money, bool p_displayState, bool p_hideBackground)
{
    // Must be read before m_money is replaced. A change from 100 to 250 in the same currency
    // counts up from 100, while a change of currency counts from 0.
    const int previous = m_money && m_money->m_currency == p_money.m_currency ? m_money->m_value : 0;
    m_money = p_money;
    _displayState = p_displayState;
    if (m_priceLabel)
    {
        ShowAmount(previous);
        ShowColor();
    }
    // Without a picture for the currency, the icon keeps its present sprite.
    if (const auto icon = m_moneyIcon ? Money::Icon(p_money.m_currency) : nullptr)
        m_moneyIcon->m_sprite = icon;
    if (m_Background)
        m_Background->SetEnabled(!p_hideBackground);
}

void PriceContainer::UpdateWithFirst(const Price& p_price, bool p_displayState, bool p_hideBackground)
{
    const auto first = std::ranges::find_if(p_price.m_values, [](const Money& p_money) { return p_money.m_value > 0; });
    if (first != p_price.m_values.end())
        UpdateWith(*first, p_displayState, p_hideBackground);
}

void PriceContainer::ShowAmount(int p_previous)
{
    // A sentence needs both keys and takes precedence over counting. It gets neither the animation
    // nor the prefix.
    if (!_localizationKey.empty() && !_localizationReplaceKey.empty())
        m_priceLabel->m_text = boost::replace_all_copy(Quorvel::LanguageManager::GetStringForKey(_localizationKey), _localizationReplaceKey,
                                                       m_money->FormattedValue());
    else if (m_autoIncrementText)
        m_autoIncrementText->Animate(Prefix(), "", p_previous, m_money->m_value, kCountTime);
    else
        m_priceLabel->m_text = Prefix() + m_money->FormattedValue();
}

void PriceContainer::KeepReadable() const
{
    constexpr float kLeastSize = 0.7f; ///< smallest share of m_maxSize that is still easy to read
    // Best fit shrinks the font to the room available. With an m_maxSize of 40, nothing happens
    // until the size drops below 28.
    if (!m_money || !m_priceLabel || !m_priceLabel->m_bestFit || m_priceLabel->Layout().m_fontSize >= kLeastSize * m_priceLabel->m_maxSize)
        return;
    const std::string full = Prefix() + m_money->FormattedValue(), brief = Prefix() + m_money->ShortValue();
    // Replaces the text only if it is exactly the full amount, so a sentence or a number still
    // being counted isn't overwritten. If the short form is still too small, a later call goes on
    // to the wider plate.
    if (m_priceLabel->m_text == full && brief != full)
        m_priceLabel->m_text = brief;
    else if (auto* const element = GetComponent<LayoutElement>())
    {
        // The part of the plate's width that isn't label. For a plate of 100 and a label of 70 it
        // is 30, so a text that prefers 90 asks for 120. The maximum keeps the request from
        // shrinking again.
        const float around = GetComponent<RectTransform>()->Size().x - m_priceLabel->GetRect().Size().x;
        element->m_preferredWidth = std::max(element->m_preferredWidth, around + m_priceLabel->PreferredWidth());
    }
}

void PriceContainer::ShowColor() const
{
    // A debt is red whatever _displayState says. Without _displayState, other amounts leave the
    // label's colour alone.
    const bool owed = m_money->m_value < 0;
    if (m_outline)
        m_outline->m_color = {0, 0, 0, owed ? 1.0f : 0.0f};
    if (owed)
        m_priceLabel->m_color = kLacking;
    else if (_displayState)
        m_priceLabel->m_color = BankAccount::Bankable(*m_money) ? kPaid : kLacking;
}

void PriceContainer::SetLocalizationKey(const std::string& p_localizationKey, const std::string& p_localizationReplaceKey)
{
    _localizationKey = p_localizationKey;
    _localizationReplaceKey = p_localizationReplaceKey;
    // Redraws an amount that is already shown. Without one, the keys take effect at the first
    // UpdateWith.
    if (m_money)
        UpdateWith(Money(*m_money), _displayState);
}

void PriceContainer::Bounce()
{
    if (!m_priceLabel)
        return;
    // An interrupted bounce may have left the label enlarged, so its scale is reset even if the
    // plate is inactive and no new bounce starts.
    Tween::StopAll(m_priceLabel->Owner());
    m_priceLabel->Owner().SetLocalScale(glm::vec3(1));
    if (!Owner().IsActive())
        return;
    // Otherwise the earlier routine would wake up and shrink the label in the middle of the new
    // bounce.
    _bounceRoutine.Stop();
    _bounceRoutine = StartRoutine(PlayBounce());
}

Routine PriceContainer::PlayBounce()
{
    Tween::Scale(m_priceLabel->Owner(), glm::vec3(2), kBounceTime);
    co_await Seconds(kBounceTime);
    // The label can go away during the wait, hence the second test. The routine ends as the
    // shrinking starts, so the whole bounce takes 0.5 seconds.
    if (m_priceLabel)
        Tween::Scale(m_priceLabel->Owner(), glm::vec3(1), kBounceTime);
}
