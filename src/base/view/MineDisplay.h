#pragma once
// A mine in the camp. A tap harvests it or opens its popup.
#include "base/collect/CollectEvents.h"
#include "base/view/ResourceBuildingDisplay.h"

class HarvestButtonDisplay;
class Mine;
class MinerDisplay;

class MineDisplay : public ResourceBuildingDisplay,
                    public Hears<MineDisplay, MineUpgradeEvent, MineCampGenerateEvent>
{
public:
    void Start() override;
    void Update() override;
    void HandleEvent(const MineUpgradeEvent& p_event);
    void HandleEvent(const MineCampGenerateEvent& p_event);

    void UpdateDisplay(bool p_animated) override;
    /// Called by a tap.
    void Upgrade();
    /// Called by a tap and by the button over the mine.
    void Harvest();

protected:
    std::string GetBuildingType() const override { return "mine"; }
    void UpdateBuilding() override;
    std::string GetAnimationUpgradeName() const override;
    std::optional<Price> GetBuildingPrice() const override;
    void CreateNewBuilding() override;
    bool CanBuy() const override;

private:
    void UpdateHarvestButton();
    void LoadUpgradePopup();
    static int MaxMineLevel();

    std::shared_ptr<Mine> _mine;
    Ref<MinerDisplay> _minerDisplay;
    Ref<HarvestButtonDisplay> _harvestButton; ///< exists while there is enough to harvest

    BOOST_DESCRIBE_CLASS(MineDisplay, (ResourceBuildingDisplay), (Upgrade, Harvest), (), ())
};
