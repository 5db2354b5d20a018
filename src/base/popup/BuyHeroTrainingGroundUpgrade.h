#pragma once
// The popup of the hero tent, with the list of heroes. The tent itself is never bought or upgraded.
#include "base/popup/BuyBuildingUpgrade.h"

class GridHero;

class BuyHeroTrainingGroundUpgrade : public BuyBuildingUpgrade
{
public:
    Ref<GridHero> m_gridHero;

    void Start() override;
    /// Called by the information button.
    void OpenInfo();

protected:
    std::shared_ptr<Building> GetBuilding() const override { return nullptr; }
    void SendBuyUpgradeRequest(bool) override {}
    std::string GetTitleString() const override;

private:
    BOOST_DESCRIBE_CLASS(BuyHeroTrainingGroundUpgrade, (BuyBuildingUpgrade), (m_gridHero, OpenInfo), (), ())
};
