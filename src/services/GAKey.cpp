/*
 * Builds labels from the session's current battle, map and stage and from the player's master
 * lock. GAMap chooses its source by the type of the battle and mostly falls back to the key of the
 * current map; a campaign battle goes to GACampaignStage instead, without this fallback. Nothing
 * is stored, so a label describes the moment of the call.
 */
#include "services/GAKey.h"

#include "army/Army.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/PVEStageData.h"

#include <fmt/format.h>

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
        // The battle is known only as an IBattle here. If it isn't an Outpost, the cast gives null
        // and the current map's key is used.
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
    auto stage = std::dynamic_pointer_cast<CampaignStage>(Session::BattleCurrent());
    // Reached without a battle as well as with one of another kind, since the cast gives null for
    // both.
    if (!stage)
        stage = Session::CampaignCurrent();
    // The middle part also separates number and key: ordering 9 gives "09 Boss " before the key
    // with a lock level above 0, else "09 ".
    return stage ? fmt::format("{:02}{}{}", stage->m_ordering, stage->m_masterlockLevel > 0 ? " Boss " : " ", stage->m_nameKey) : "";
}
