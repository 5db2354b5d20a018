#pragma once
// The popup of a mine: how much it produces and can hold. In the plan editor it shows the outpost's mine, which can't be upgraded.
#include "base/popup/BuyBuildingUpgrade.h"

class Image;
class Mine;

class BuyMinerUpgrade : public BuyBuildingUpgrade
{
public:
    Ref<Text> m_productionLabel, m_production;
    Ref<Text> m_storageLabel, m_storage;
    Ref<Image> m_productionIcon, m_storageIcon;

    void Start() override { UpdateDisplay(); }

    void SetMine(const std::shared_ptr<Mine>& p_mine);

protected:
    std::shared_ptr<Building> GetBuilding() const override;
    void SendBuyUpgradeRequest(bool p_completeWithPremium) override;
    void UpdateDisplay() override;

private:
    static bool CanBuy();

    std::shared_ptr<Mine> _mine;

    BOOST_DESCRIBE_CLASS(BuyMinerUpgrade, (BuyBuildingUpgrade),
                         (m_productionLabel, m_production, m_storageLabel, m_storage, m_productionIcon, m_storageIcon), (), ())
};
