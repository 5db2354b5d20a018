/*
 * Turns the state of the game into short labels and whole numbers for the analytics. GAMap, GABoss
 * and GACampaignStage read the current battle, map, campaign or user from Session, so their result
 * depends on the moment of the call; the labels for power and fairness depend on their arguments
 * alone. The one value kept between calls is _coefMaxLevel, which GAUnitBattleValue reads when it
 * first needs it.
 */
#include "services/analytics/GAKey.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "army/stat/MutagenDataBase.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/unit/Unit.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/GuildRank.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/PVEStageData.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace
{
/// The first integer in the text; 0 without one.
int FirstNumber(const std::string& p_text)
{
    int number = 0;
    // Without a digit, find_first_of gives npos, which min turns into the length; the range is
    // then empty and number stays 0. "a_12_7" gives 12. A minus sign is skipped, and a number too
    // large for int leaves 0.
    const std::size_t digits = std::min(p_text.find_first_of("0123456789"), p_text.size());
    std::from_chars(p_text.data() + digits, p_text.data() + p_text.size(), number);
    return number;
}
} // namespace

std::string GAKey::NameForCurrency(CurrencyType p_currency)
{
    switch (p_currency)
    {
    case CurrencyType::Freemium1:
        return "gold";
    case CurrencyType::Freemium2:
        return "pearl";
    case CurrencyType::Freemium3:
        return "salt";
    case CurrencyType::Premium:
        return "gems";
    }
    return "";
}

int GAKey::MetForCurrency(CurrencyType p_currency)
{
    switch (p_currency)
    {
    case CurrencyType::Freemium1:
        return MetGold;
    case CurrencyType::Freemium2:
        return MetPearl;
    case CurrencyType::Freemium3:
        return MetSalt;
    case CurrencyType::Premium:
        return MetGems;
    }
    // No metric has the number 0, so it stands for a currency without one, as the empty name does
    // in NameForCurrency.
    return 0;
}

std::string GAKey::GAClanRank(GuildPermissionRank p_rank)
{
    // Each rank other than these two is reported as "Member".
    return p_rank == GuildPermissionRank::Commander ? "Commander" : p_rank == GuildPermissionRank::Lieutnant ? "Lieutnant" : "Member";
}

std::string GAKey::GABattleType(BattleType p_battleType)
{
    switch (p_battleType)
    {
    case BattleType::RaidPVP:
        return "Raid PvP";
    case BattleType::RaidPVE:
        return "Raid PvE";
    case BattleType::ConquestPVP:
        return "Conquest PvP";
    case BattleType::ConquestPVE:
        return "Conquest PvE";
    default:
        return "Campaign";
    }
}

// Chooses the most exact place that is known: without a battle the current map, otherwise a source
// that fits the type of battle. Raids and conquests fall back to the current map when their source
// is missing; a campaign battle takes the label of its stage, which may be empty.
std::string GAKey::GAMap()
{
    const std::shared_ptr<Map> map = Session::MapCurrent();
    const std::string current = map ? map->m_nameKey : "";
    const std::shared_ptr<IBattle>& battle = Session::BattleCurrent();
    if (!battle)
        return current;
    switch (battle->GetBattleType())
    {
    case BattleType::RaidPVP:
    {
        const std::shared_ptr<Army>& opponent = Session::OpponentArmyCurrent();
        return opponent && opponent->m_map ? opponent->m_map->m_nameKey : current;
    }
    case BattleType::RaidPVE:
    {
        const std::shared_ptr<PVEStageData> stage = battle->ScriptedOpponent();
        return stage ? stage->m_name : current;
    }
    case BattleType::Campaign:
        return GACampaignStage();
    case BattleType::ConquestPVP:
    case BattleType::ConquestPVE:
    {
        // In a conquest the battle object may itself be the outpost; the cast gives null if it
        // isn't.
        const auto outpost = std::dynamic_pointer_cast<Outpost>(battle);
        return outpost && outpost->Data() ? outpost->Data()->m_mapNameKey : current;
    }
    default:
        return current;
    }
}

std::string GAKey::GABoss()
{
    return fmt::format("Boss {:02}", Session::UserCurrent()->MasterLockLevel());
}

std::string GAKey::GACampaignStage()
{
    // The stage being fought comes first; the campaign's current stage is used only when no
    // campaign battle is going on.
    auto stage = std::dynamic_pointer_cast<CampaignStage>(Session::BattleCurrent());
    if (!stage)
        stage = Session::CampaignCurrent();
    return stage ? fmt::format("{:02}{}{}", stage->m_ordering, stage->m_masterlockLevel > 0 ? " Boss " : " ", stage->m_nameKey) : "";
}

// --- The strength of units and armies. Keep single precision and rounding towards 0: the services compare these numbers over the years ---

int GAKey::GAUnitBattleValue(const Unit& p_unit, bool p_maxLevel)
{
    float coefficient = p_unit.m_variableBundle ? p_unit.m_variableBundle->Read<float>("coef.power") : 0;
    if (p_maxLevel)
    {
        // Looked up once and then shared by all units. If the mutagen isn't found, the value stays
        // -1, so the next call tries again, and max below makes the coefficient 0.
        if (_coefMaxLevel == -1)
            if (const Mutagen highest = MutagenDataBase::Mutagen("PW_20"))
                _coefMaxLevel = highest->m_value;
        coefficient = std::max(_coefMaxLevel, 0.0f);
    }
    // The cast cuts the fraction off: a coefficient of 1.5 and a battle value of 25 give 37.5, so
    // 37.
    return static_cast<int>(coefficient * static_cast<float>(p_unit.m_unitData->m_battleValue));
}

int GAKey::GAUnitLevel(const Unit& p_unit, bool p_isOpponent)
{
    int level = 0;
    // Names without kLevelModifier are ignored. Of the others the highest number counts, whatever
    // their order; without a match the level is 0.
    for (const std::string& name : UnitsBundleManager::GetUnitBundle(p_unit.m_unitData->m_nameKey, p_isOpponent)->MutagensNameFullList())
        if (name.find(kLevelModifier) != std::string::npos)
            level = std::max(level, FirstNumber(name));
    return level;
}

std::string GAKey::GAArmyPower(int p_battleValue, int p_battleValueMax)
{
    int power = 0;
    if (p_battleValueMax >= 2)
    {
        const float share = static_cast<float>(p_battleValue) / static_cast<float>(p_battleValueMax);
        // Maps the share to 1 to 10 and cuts off the fraction: 50 of 100 gives 5.5, so "Power 05".
        // Clamping keeps values above the maximum at 10 and negative ones at 1.
        power = static_cast<int>(1.0f + 9.0f * std::clamp(share, 0.0f, 1.0f));
    }
    return fmt::format("Power {:02}", power);
}

std::string GAKey::Fairness(int p_battleValue, int p_oppBattleValue)
{
    const float difference = static_cast<float>(p_battleValue - p_oppBattleValue);
    // Divides by the larger side, and by at least 1, so two empty armies give 0 and "Fair". 80
    // against 100 gives -0.2, "Easy"; 100 against 80 gives 0.2, "Unfair"; 150 against 100 gives
    // 0.33, "Atrocious".
    const float advantage = difference / static_cast<float>(std::max({p_battleValue, p_oppBattleValue, 1}));
    // The tests run upwards and each relies on the ones before it, so their order matters.
    if (advantage <= -0.26f)
        return "Dumb";
    if (advantage <= -0.18f)
        return "Easy";
    if (advantage <= 0.18f)
        return "Fair";
    return static_cast<double>(advantage) <= 0.26 ? "Unfair" : "Atrocious"; // only this limit is in double precision
}
