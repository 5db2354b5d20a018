#pragma once
// A stage of the campaign: its place in it, and the army that it requires. Its opponent is the PVEStageData with the name m_nameKey.
#include "engine/object/Value.h"
#include "world/IBattle.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class PVEStageData;
class UnitData;

class CampaignStage : public IBattle
{
public:
    int m_ordering = 0;
    std::string m_nameKey;
    int m_locationIndex = -1;       ///< its place on the world map; -1 for an additional stage, until it replaces the stage before it
    int m_requirementHeroLevel = 0; ///< minimum level of the required heroes; 0 when none are required
    int m_requirementHeroNumber = 0;
    int m_requirementTroopLevel = 0;
    int m_requirementTroopNumber = 0;
    int m_mineLevel = 1;       ///< level of the gold mine that players have by then; the server calculates the rewards from its production
    int m_masterlockLevel = 0; ///< level of the master lock after beating this stage; 0 when the stage doesn't raise it
    bool m_isAdditionalCampaign = false;
    /// Number of additional stages read so far, including this one.
    int m_additionalCampaignOffset = -1;

    static inline int m_additionalCampaignOffsetCounter = 0;

    /// Creates a stage from an entry of the campaign content. Null when the entry names no known opponent.
    static std::shared_ptr<CampaignStage> CreateCampaignStage(const Value& p_dictionary);

    /// The stage's opponent. Null, after a log line, when the game doesn't know it.
    std::shared_ptr<PVEStageData> Data() const;
    void SetReward(const std::shared_ptr<BattleReward>& p_reward) { _reward = p_reward; }

    int LocationIndex() const override { return m_locationIndex; }
    const Price& GetBattleTax() const override; ///< the same for all stages
    BattleType GetBattleType() const override { return BattleType::Campaign; }
    const std::shared_ptr<BattleReward>& GetReward() const override { return _reward; }
    std::string GetName() const override;
    std::string GetOpponentName() const override;
    std::string GetMapName() const override { return GetName(); }
    std::shared_ptr<PVEStageData> ScriptedOpponent() const override { return Data(); }

    // These return null when there is no such stage.
    static std::shared_ptr<CampaignStage> CampaignStageForIndex(int p_progression); ///< finds a stage by m_ordering
    static std::shared_ptr<CampaignStage> CampaignStageUnlockingFirstHeroShop();
    static std::shared_ptr<CampaignStage> CampaignStageUnlockingSecondHeroShop();
    static std::shared_ptr<CampaignStage> CampaignStageUnlockingUnit(const std::shared_ptr<UnitData>& p_unit);
    /// The next stage that unlocks one more squad.
    static std::shared_ptr<CampaignStage> NextStageUnlockingSquad();
    /// The stage that opens this place of the world map when it is beaten.
    static std::shared_ptr<CampaignStage> StageOpening(int p_location);
    /// The text that says which stage unlocks the unit, or once that is beaten, which camp the unit still needs. Empty when no stage
    /// unlocks it.
    static std::string CampaignLockedString(const std::shared_ptr<UnitData>& p_unit);

    BOOST_DESCRIBE_CLASS(CampaignStage, (),
                         (m_ordering, m_nameKey, m_locationIndex, m_requirementHeroLevel, m_requirementHeroNumber, m_requirementTroopLevel,
                          m_requirementTroopNumber, m_mineLevel, m_masterlockLevel, m_isAdditionalCampaign, m_additionalCampaignOffset),
                         (), ())

private:
    void ReadRequirements(const Value& p_dictionary);
    void ReadUnlocks(const Value& p_dictionary, PVEStageData& p_data);

    mutable std::shared_ptr<PVEStageData> _data;
    std::shared_ptr<BattleReward> _reward;
};
