/*
 * Steps that leave the present scene by way of Session. LoadPVE first makes the chosen battle the
 * current one and then loads the opponent, so the order of the two matters. The other steps pass
 * their request on without choosing a battle.
 */
#include "sequence/library/scene/ActionSystemScene.h"

#include "army/Army.h"
#include "sequence/engine/Script.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/PVEStageData.h"
#include "world/map/OpenWorldmap.h"

namespace
{
/// An outpost with this opponent, but without owner, protection and tax.
std::shared_ptr<IBattle> MakeConquest(const std::shared_ptr<PVEStageData>& p_level)
{
    // Loaded before the army and its map are read just below. LoadPVE has already refused a null
    // p_level for this type.
    p_level->Load(TeamPlayer::Passive);
    if (!p_level->m_army || !p_level->m_army->m_map)
        throw ScriptError("needs an opponent whose plan names its map");
    OutpostState state;
    state.m_nameKey = p_level->m_army->m_map->m_nameKey;
    const auto outpost = std::make_shared<Outpost>(state);
    outpost->SetPVEData(p_level);
    return outpost;
}
} // namespace

void ActionSystemScene::LoadPVE(const std::shared_ptr<PVEStageData>& p_level, BattleType p_type)
{
    // Only these two types read p_level, so it may be null for the others.
    if (!p_level && (p_type == BattleType::RaidPVE || p_type == BattleType::ConquestPVE))
        throw ScriptError("needs an opponent");
    // A type without a branch here leaves the current battle as it is.
    if (p_type == BattleType::RaidPVE)
        Session::SetBattleCurrent(std::make_shared<PVEStage>(-1, p_level->m_name, nullptr, Price()));
    else if (p_type == BattleType::Campaign)
        Session::SetBattleCurrent(Session::CampaignCurrent());
    else if (p_type == BattleType::ConquestPVE)
        Session::SetBattleCurrent(MakeConquest(p_level));
    Session::LoadOpponentPVE();
}

void ActionSystemScene::LoadUserCamp(bool p_forceDisplayWorldMap)
{
    // Set before the camp is loaded. Passing false doesn't clear a wish made earlier.
    if (p_forceDisplayWorldMap)
        OpenWorldmap::SetShouldDisplayWorldMap(true);
    Session::LoadUserCamp();
}

void ActionSystemScene::LoadUserOutpost(const std::shared_ptr<Map>& p_map)
{
    Session::LoadUserOutpost(p_map);
}
