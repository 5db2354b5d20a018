#pragma once
// The tags that texts draw as icons. For some of them, localised texts hold short tokens such as [WP], which WriteQuadsClass replaces by
// the tags.
#include "economy/Money.h"

#include <string_view>

class UnitData;

class IconQuads
{
public:
    static constexpr std::string_view TROPHY_QUAD_CLASS = R"(<quad class="trophy">)";
    static constexpr std::string_view RAID_QUAD_CLASS = R"(<quad class="invasion">)";
    static constexpr std::string_view WAR_POINTS_QUAD_CLASS = R"(<quad class="war_points">)";
    static constexpr std::string_view OUTPOST_QUAD_CLASS = R"(<quad class="outpost">)";
    static constexpr std::string_view FREEMIUM1_QUAD_CLASS = R"(<quad class="freemium1">)";
    static constexpr std::string_view FREEMIUM2_QUAD_CLASS = R"(<quad class="freemium2">)";
    static constexpr std::string_view FREEMIUM3_QUAD_CLASS = R"(<quad class="freemium3">)";
    static constexpr std::string_view PREMIUM_QUAD_CLASS = R"(<quad class="premium">)";
    static constexpr std::string_view INFLECTION_POINT_CLASS = R"(<quad class="inflection_point">)";
    static constexpr std::string_view TROPHY_BEACON = "[TR]";
    static constexpr std::string_view RAID_BEACON = "[IN]";
    static constexpr std::string_view WAR_POINTS_BEACON = "[WP]";
    static constexpr std::string_view OUTPOST_BEACON = "[TOWER]";
    static constexpr std::string_view INFLECTION_POINT_BEACON = "[IP]";

    static std::string WriteQuadsClass(std::string p_text);
    static std::string QuadForCurrency(CurrencyType p_currency);
    /// Empty when p_troop is null.
    static std::string QuadForTroop(const std::shared_ptr<UnitData>& p_troop);
};
