#pragma once
// How sequences leave the scene: for a battle or a defence against a scripted opponent, for the camp, for a plan.
#include "world/IBattle.h"

#include <boost/describe/class.hpp>
#include <memory>

class Map;

class ActionSystemScene
{
public:
    /// Opens a scripted battle: for RaidPVE and ConquestPVE against p_level, for Campaign against the player's current stage, else against
    /// the present scripted target. If the opponent attacks, the player plans the defence first.
    static void LoadPVE(const std::shared_ptr<PVEStageData>& p_level, BattleType p_type);
    static void LoadUserCamp(bool p_forceDisplayWorldMap);
    /// Opens the editor with the player's plan for the map.
    static void LoadUserOutpost(const std::shared_ptr<Map>& p_map);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemScene, (), (LoadPVE, LoadUserCamp, LoadUserOutpost), (), ())
};
