#pragma once
// The camp that trains one kind of troops. A tap opens its popup.
//
// Its rookies walk to the training ground when their training begins, and leave it when the training ends.
#include "army/UnitStock.h"
#include "base/view/BuildingDisplay.h"

class Camp;
class SpotCollection;
class TrainingLoaderDisplay;
struct CampData;

class CampDisplay : public BuildingDisplay,
                    public Hears<CampDisplay, CampBuyEvent, CampUpgradeEvent, CampTrainingBeginEvent, CampTrainingEndEvent>
{
public:
    std::shared_ptr<UnitData> m_unit;     ///< the troop that it trains
    Ref<SpotCollection> m_spotCollection; ///< where these troops stand; optional

    void Update() override;
    void HandleEvent(const CampBuyEvent& p_event);
    void HandleEvent(const CampUpgradeEvent& p_event);
    void HandleEvent(const CampTrainingBeginEvent& p_event);
    void HandleEvent(const CampTrainingEndEvent& p_event);

    /// Called by a tap.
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
    /// Whether this building trains units of this kind, and the player is in the home camp.
    bool IsHere(const std::shared_ptr<UnitData>& p_unit) const;
    void UpdateTrainingLoader();
    std::shared_ptr<CampData> Kind() const;

    std::shared_ptr<Camp> _camp;
    Ref<TrainingLoaderDisplay> _trainingDisplay; ///< exists while a unit is in training

    BOOST_DESCRIBE_CLASS(CampDisplay, (BuildingDisplay), (m_unit, m_spotCollection, Upgrade), (), ())
};
