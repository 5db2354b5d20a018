#pragma once
// What a campaign stage requires: a number of heroes in the attack army, or of troop kinds in the camps, with at least the level m_level.
#include <memory>
#include <vector>

class CampaignStage;
class UnitData;

struct BattleRequirement
{
    int m_level = 0;
    int m_number = 0;
    int m_filled = 0;                               ///< number of m_units with at least m_level
    std::vector<std::shared_ptr<UnitData>> m_units; ///< all units considered, highest level first

    static BattleRequirement OfHeroes(const CampaignStage& p_stage);
    static BattleRequirement OfTroops(const CampaignStage& p_stage);

    bool IsMet() const { return m_filled >= m_number; }

private:
    void Count();
};
