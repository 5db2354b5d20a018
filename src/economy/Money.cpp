/*
 * Turns amounts and currencies into what the player sees: grouped numbers, shortened thousands,
 * localised sentences and sprites. Text keys are derived from the enumerator names, while sprite
 * names come from the switch in SpriteName.
 */
#include "economy/Money.h"

#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>

std::string Money::FormattedValue() const
{
    return Quorvel::Utils::GroupNumberSeparated(m_value);
}

std::string Money::ShortValue() const
{
    constexpr int kThousand = 1000;
    // Shortens 130000 to 130 with the localised thousands text around it, but leaves 1200 whole,
    // because the rest of 200 would be lost. Zero and negative amounts fail the first test.
    if (m_value < kThousand || m_value % kThousand != 0)
        return FormattedValue();
    return Quorvel::LanguageManager::GetStringForKey("common.thousands",
                                                     {{"[NB]", Quorvel::Utils::GroupNumberSeparated(m_value / kThousand)}});
}

std::string Money::FullKey(CurrencyType p_currency)
{
    // Freemium2 gives "camp.info.cantharvest.freemium2", so renaming an enumerator also changes
    // the key that is looked up.
    return "camp.info.cantharvest." + boost::algorithm::to_lower_copy(std::string(boost::describe::enum_to_string(p_currency, "")));
}

std::string Money::FullText(const std::vector<CurrencyType>& p_currencies)
{
    std::string text;
    for (const CurrencyType currency : p_currencies)
        text += (text.empty() ? "" : " ") + Quorvel::LanguageManager::GetStringForKey(FullKey(currency));
    return text;
}

namespace
{
std::string SpriteName(CurrencyType p_currency)
{
    switch (p_currency)
    {
    case CurrencyType::Freemium2:
        return "money.freemium_2";
    case CurrencyType::Freemium3:
        return "money.freemium_3";
    case CurrencyType::Premium:
        return "money.premium";
    default:
        // Freemium1 lands here, together with any value outside the enumerators.
        return "money.freemium_1";
    }
}
} // namespace

std::shared_ptr<Sprite> Money::Icon(CurrencyType p_currency)
{
    return SpriteCollection::Get(SpriteName(p_currency));
}

std::shared_ptr<Sprite> Money::Portrait(CurrencyType p_currency)
{
    // Premium, for example, asks for "money.premium.portrait".
    return SpriteCollection::Get(SpriteName(p_currency) + ".portrait");
}
