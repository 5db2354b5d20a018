#pragma once
// The popup of a troop camp: how many soldiers it keeps, how good they can become, and where they are now.
#include "base/popup/BuyBuildingUpgrade.h"

class Camp;
class CampDataDisplay;
class Image;

class BuyCampUpgrade : public BuyBuildingUpgrade
{
public:
    Ref<Text> m_maxPopulation;
    Ref<Text> m_maxLevelLabel, m_maxLevel;
    Ref<SceneObject> m_maxLevelRoot; ///< hidden until the forge is built
    Ref<Text> m_inTrainingLabel, m_inTraining;
    Ref<Text> m_inCampLabel, m_inCamp;
    Ref<Text> m_onTurtlesLabel, m_onTurtles;
    Ref<SceneObject> m_detailsWrapper; ///< hidden up to camp level 3
    Ref<Image> m_image;
    Ref<CampDataDisplay> m_display; ///< shows the camp, and opens the popup of its troop

    void Init(const std::shared_ptr<Camp>& p_camp);

protected:
    std::shared_ptr<Building> GetBuilding() const override;
    void SendBuyUpgradeRequest(bool p_completeWithPremium) override;
    void UpdateDisplay() override;

private:
    void UpdateGains();
    void UpdateWhereabouts();

    std::shared_ptr<Camp> _camp;

    BOOST_DESCRIBE_CLASS(BuyCampUpgrade, (BuyBuildingUpgrade),
                         (m_maxPopulation, m_maxLevelLabel, m_maxLevel, m_maxLevelRoot, m_inTrainingLabel, m_inTraining, m_inCampLabel,
                          m_inCamp, m_onTurtlesLabel, m_onTurtles, m_detailsWrapper, m_image, m_display),
                         (), ())
};
