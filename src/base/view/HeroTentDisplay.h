#pragma once
// Where heroes train. Its level is how far the player has come.
#include "base/view/BuildingDisplay.h"

class HeroTentDisplay : public BuildingDisplay
{
public:
    /// Bound to the tap: opens the list of heroes.
    void Upgrade();

protected:
    int GetCurrentBuildingLevel() const override;
    bool IsUnlocked() const override { return true; }
    bool CanBuy() const override { return false; }

private:
    BOOST_DESCRIBE_CLASS(HeroTentDisplay, (BuildingDisplay), (Upgrade), (), ())
};
