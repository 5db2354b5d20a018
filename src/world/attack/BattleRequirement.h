#pragma once
// What a stage of the campaign asks of the player's army: so many heroes in it, or troops in his camps, of some level.
#include <memory>
#include <vector>

class CampaignStage;
class UnitData;

struct BattleRequirement
{
    int m_level = 0;
    int m_number = 0;
    int m_filled = 0;                               ///< how many have that level
    std::vector<std::shared_ptr<UnitData>> m_units; ///< all that could count, the highest level first

    static BattleRequirement OfHeroes(const CampaignStage& p_stage);
    static BattleRequirement OfTroops(const CampaignStage& p_stage);

    bool IsMet() const { return m_filled >= m_number; }

private:
    void Count();
};
