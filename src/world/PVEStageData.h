#pragma once
// A scripted opponent: its army, its landing, and what beating it unlocks.
#include "army/ArmyText.h"
#include "army/TeamPlayer.h"
#include "engine/object/Asset.h"

#include <memory>
#include <string>

class Army;
class CampaignStage;
class SequenceData;
class UnitData;

class PVEStageData : public DataAsset
{
public:
    std::string m_name;        ///< key of this opponent
    bool m_PVEPassive = false; ///< whether the player is the defender
    ArmyText m_plan;
    std::shared_ptr<SequenceData> m_specificLandingSequence;
    int m_unitsLevel = 0;

    // What beating it as a campaign stage unlocks.
    std::shared_ptr<UnitData> m_unlockUnit;
    std::shared_ptr<UnitData> m_unlockHero;
    bool m_unlockTurtle = false; ///< one more squad
    bool m_unlockHeroShop = false;
    std::string m_unlockBuilding; ///< key of a building, in lower case: "mine.freemium1"

    std::shared_ptr<Army> m_army; ///< set by Load; null when the plan can't be read
    /// Builds m_army from m_plan, for the side p_team. Earlier armies don't change.
    void Load(TeamPlayer p_team);

    /// The campaign stage with this opponent; null for none.
    std::shared_ptr<::CampaignStage> CampaignStage() const;
    bool IsCampaign() const { return CampaignStage() != nullptr; }

    BOOST_DESCRIBE_CLASS(PVEStageData, (DataAsset),
                         (m_name, m_PVEPassive, m_plan, m_specificLandingSequence, m_unitsLevel, m_unlockUnit, m_unlockHero, m_unlockTurtle,
                          m_unlockHeroShop, m_unlockBuilding),
                         (), ())
};
