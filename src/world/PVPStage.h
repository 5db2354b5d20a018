#pragma once
// A raid on another player's defence plan, or a guild challenge.
#include "world/IBattle.h"

class PVPStage : public IBattle
{
public:
    int m_location = -1; ///< slot on the world map; -1 for a raid without one, 0 for a challenge
    std::string m_id;    ///< id of the opponent's plan

    PVPStage(int p_location, const std::string& p_ownerName, const std::string& p_id, const std::shared_ptr<BattleReward>& p_reward,
             const Price& p_battleTax)
        : m_location(p_location), m_id(p_id), _name(p_ownerName), _reward(p_reward), _battleTax(p_battleTax)
    {
    }

    int LocationIndex() const override { return m_location; }
    const Price& GetBattleTax() const override { return _battleTax; }
    BattleType GetBattleType() const override { return BattleType::RaidPVP; }
    const std::shared_ptr<BattleReward>& GetReward() const override { return _reward; }
    std::string GetName() const override { return _name; }
    std::string GetOpponentName() const override { return _name; }
    std::string GetMapName() const override; ///< name of the map that is open now
    void SetName(const std::string& p_name) override { _name = p_name; }

private:
    std::string _name;
    std::shared_ptr<BattleReward> _reward;
    Price _battleTax;
};
