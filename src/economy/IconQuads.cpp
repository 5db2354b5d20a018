/*
 * Turns tokens, currencies and troops into the quad tags that texts draw as icons. The functions
 * are static and share nothing but the constants of the class.
 */
#include "economy/IconQuads.h"

#include "army/UnitData.h"

#include <boost/algorithm/string/replace.hpp>
#include <fmt/format.h>

std::string IconQuads::WriteQuadsClass(std::string p_text)
{
    // No tag contains a square bracket, so a tag just written can't match a later token, and the
    // order of these calls doesn't matter.
    boost::replace_all(p_text, TROPHY_BEACON, TROPHY_QUAD_CLASS);
    boost::replace_all(p_text, RAID_BEACON, RAID_QUAD_CLASS);
    boost::replace_all(p_text, WAR_POINTS_BEACON, WAR_POINTS_QUAD_CLASS);
    boost::replace_all(p_text, OUTPOST_BEACON, OUTPOST_QUAD_CLASS);
    boost::replace_all(p_text, INFLECTION_POINT_BEACON, INFLECTION_POINT_CLASS);
    return p_text;
}

std::string IconQuads::QuadForCurrency(CurrencyType p_currency)
{
    switch (p_currency)
    {
    case CurrencyType::Freemium1:
        return std::string(FREEMIUM1_QUAD_CLASS);
    case CurrencyType::Freemium2:
        return std::string(FREEMIUM2_QUAD_CLASS);
    case CurrencyType::Freemium3:
        return std::string(FREEMIUM3_QUAD_CLASS);
    case CurrencyType::Premium:
        return std::string(PREMIUM_QUAD_CLASS);
    default:
        // A value outside the enumerators gives an empty text, so the caller's sentence just has
        // no icon.
        return {};
    }
}

std::string IconQuads::QuadForTroop(const std::shared_ptr<UnitData>& p_troop)
{
    return p_troop ? fmt::format(R"(<quad class="{}">)", p_troop->ShortName()) : std::string();
}
