#pragma once
// A battle with a scripted opponent outside the campaign, mostly a raid that the server offers.
#include "world/IBattle.h"

class PVEStage : public IBattle
{
public:
    int m_location = -1; ///< slot on the world map; -1 for none
    std::string m_pveNameKey;

    /// If p_reward is null and the opponent is known, the reward is the tutorial's.
    PVEStage(int p_location, const std::string& p_pveNameKey, const std::shared_ptr<BattleReward>& p_reward, const Price& p_battleTax);

    /// Null when the game has no such opponent.
    std::shared_ptr<PVEStageData> Data() const;

    int LocationIndex() const override { return m_location; }
    const Price& GetBattleTax() const override { return _battleTax; }
    BattleType GetBattleType() const override; ///< PVEPassive when the player is the defender
    const std::shared_ptr<BattleReward>& GetReward() const override { return _reward; }
    std::string GetName() const override;
    std::string GetOpponentName() const override;
    std::string GetMapName() const override { return GetName(); }
    std::shared_ptr<PVEStageData> ScriptedOpponent() const override { return Data(); }

private:
    mutable std::shared_ptr<PVEStageData> _data;
    std::shared_ptr<BattleReward> _reward;
    Price _battleTax;
};
