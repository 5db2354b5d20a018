#pragma once
// The camp that trains one kind of troops. A tap opens its popup.
#include "base/view/BuildingDisplay.h"

class Camp;
struct CampData;

class CampDisplay : public BuildingDisplay,
                    public Hears<CampDisplay, CampBuyEvent, CampUpgradeEvent>
{
public:
    std::shared_ptr<UnitData> m_unit; ///< which it trains

    void HandleEvent(const CampBuyEvent& p_event);
    void HandleEvent(const CampUpgradeEvent& p_event);

    /// Bound to the tap.
    void Upgrade();

protected:
    void UpdateBuilding() override;
    std::string GetAnimationUpgradeName() const override;
    bool IsUnlocked() const override;
    std::shared_ptr<Sprite> GetBuyButtonSprite() const override;
    std::optional<Price> GetBuildingPrice() const override;
    void CreateNewBuilding() override;
    void SendBuyNotification() override;
    void SendBuyRequest() override;

private:
    bool CanOpen() const;
    std::shared_ptr<CampData> Kind() const;

    std::shared_ptr<Camp> _camp;

    BOOST_DESCRIBE_CLASS(CampDisplay, (BuildingDisplay), (m_unit, Upgrade), (), ())
};
