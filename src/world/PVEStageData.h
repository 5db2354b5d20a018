#pragma once
// A scripted opponent, an asset: its army, how it is met, and what beating it unlocks.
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
    std::string m_name;        ///< the stage's key
    bool m_PVEPassive = false; ///< the player defends
    ArmyText m_plan;
    std::shared_ptr<SequenceData> m_specificLandingSequence;
    int m_unitsLevel = 0;

    // What beating it as a campaign stage unlocks.
    std::shared_ptr<UnitData> m_unlockUnit;
    std::shared_ptr<UnitData> m_unlockHero;
    bool m_unlockTurtle = false; ///< a squad slot
    bool m_unlockHeroShop = false;
    std::string m_unlockBuilding; ///< a building's key in lower case: "mine.freemium1"

    std::shared_ptr<Army> m_army; ///< made by Load; null when the plan can't be read
    /// Reads the plan for the side that the scripted army plays. Armies handed out before stay as they are.
    void Load(TeamPlayer p_team);

    /// The stage of the campaign whose opponent this is; null for none.
    std::shared_ptr<::CampaignStage> CampaignStage() const;
    bool IsCampaign() const { return CampaignStage() != nullptr; }

    BOOST_DESCRIBE_CLASS(PVEStageData, (DataAsset),
                         (m_name, m_PVEPassive, m_plan, m_specificLandingSequence, m_unitsLevel, m_unlockUnit, m_unlockHero, m_unlockTurtle,
                          m_unlockHeroShop, m_unlockBuilding),
                         (), ())
};
