/*
 * Writes a reward to the plates and also to a single line of text, in which premium currency leads
 * and amounts of zero are left out.
 */
#include "social/league/LeagueRewardDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"
#include "economy/MultiResourcesDisplay.h"
#include "session/content/LeagueContent.h"

#include <algorithm>

void LeagueRewardDisplay::SetReward(const std::shared_ptr<LeagueReward>& p_tier, const Price& p_reward)
{
    OptionalParts::Show(m_iconRoot, false);
    OptionalParts::Draw(m_icon, p_tier ? p_tier->Icon() : nullptr);
    SetReward(p_reward);
}

void LeagueRewardDisplay::SetReward(const Price& p_reward)
{
    if (m_resourcesDisplay)
        m_resourcesDisplay->SetPrice(p_reward, false);

    std::vector<Money> amounts = p_reward.m_values;
    // Stable, so the other currencies keep their order: 100 gold, 0 wood and 5 premium become 5
    // premium, then 100 gold.
    std::ranges::stable_partition(amounts, [](const Money& p_money) { return p_money.m_currency == CurrencyType::Premium; });
    // Needs the round brackets: with braces, the 4 would become a character of the text.
    const std::string gap(4, ' ');
    std::string line;
    for (const Money& money : amounts)
        if (money.m_value > 0)
            line += IconQuads::QuadForCurrency(money.m_currency) + " " + money.FormattedValue() + gap;
    OptionalParts::Write(m_resourcesInLine,
                         line.empty() ? m_emptyRewardText : Quorvel::LanguageManager::GetStringForKey("league.header.reward") + gap + line);
}
