#pragma once
// A stage of the campaign: its number, its place on the world map, and the army that it requires. Its opponent is the PVEStageData named
// m_nameKey.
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
    int m_locationIndex = -1;       ///< its place on the world map; -1 for an additional stage, until it takes that of an earlier one
    int m_requirementHeroLevel = 0; ///< minimum level of the required heroes; 0 when none are required
    int m_requirementHeroNumber = 0;
    int m_requirementTroopLevel = 0;
    int m_requirementTroopNumber = 0;
    int m_mineLevel = 1;       ///< level of the mine whose production sets the rewards
    int m_masterlockLevel = 0; ///< level that the master lock reaches with this victory; 0 for none
    bool m_isAdditionalCampaign = false;
    /// Number of additional stages up to this one, including itself.
    int m_additionalCampaignOffset = -1;

    static inline int m_additionalCampaignOffsetCounter = 0;

    /// Reads an entry of the campaign content, and writes what it unlocks to its PVEStageData. Null when it names no known opponent.
    static std::shared_ptr<CampaignStage> CreateCampaignStage(const Value& p_dictionary);

    /// Null, after a log line, when the game has no such opponent.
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

    // Functions that return a stage give null when there is none.
    static std::shared_ptr<CampaignStage> CampaignStageForIndex(int p_progression); ///< p_progression is the m_ordering
    static std::shared_ptr<CampaignStage> CampaignStageUnlockingFirstHeroShop();
    static std::shared_ptr<CampaignStage> CampaignStageUnlockingSecondHeroShop();
    static std::shared_ptr<CampaignStage> CampaignStageUnlockingUnit(const std::shared_ptr<UnitData>& p_unit);
    /// The first stage, from the current one on, that unlocks a squad.
    static std::shared_ptr<CampaignStage> NextStageUnlockingSquad();
    /// The stage whose victory opens this place of the world map.
    static std::shared_ptr<CampaignStage> StageOpening(int p_location);
    /// Says which stage unlocks the unit, or for an unlocked troop, which camp it needs. Empty when no stage unlocks it.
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
