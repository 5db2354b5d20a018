#pragma once
// One of the player's training places, with the unit that trains there. A tap opens its training.
#include "base/view/UnitsCampDisplay.h"
#include "services/shop/ItemShopSystem.h"

class TrainingCircleDisplay : public UnitsCampDisplay,
                              public Hears<TrainingCircleDisplay, ItemShopUpdateEvent>
{
public:
    int ID = 0; ///< index of the training place

    void HandleEvent(const ItemShopUpdateEvent&) { UpdateDisplay(ID > 0); }
    void OnCircleClick();

protected:
    Trainings GetUpgradingEvolution() const override;
    int GetCurrentBuildingLevel() const override;
    bool IsUnlocked() const override { return true; }
    void UpdateAvailableUpgradeDisplay() override {}
    void UpdateTimer() override;
    /// The tent and the forge inform the player.
    void UnitUpgradeCompleted(const std::shared_ptr<UnitData>&) override {}

private:
    BOOST_DESCRIBE_CLASS(TrainingCircleDisplay, (UnitsCampDisplay), (ID, OnCircleClick), (), ())
};
