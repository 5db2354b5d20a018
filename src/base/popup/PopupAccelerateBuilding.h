#pragma once
// Only one building can be improved at a time: offers to end the other upgrade now. Closes itself once that is over.
#include "army/training/PopupAccelerate.h"

class Building;

class PopupAccelerateBuilding : public PopupAccelerate
{
public:
    void UpdateFor(const std::shared_ptr<Building>& p_buildingInConstruction, const std::shared_ptr<Building>& p_building);
    /// Bound to the button.
    void OnBuyButtonClick();

    BOOST_DESCRIBE_CLASS(PopupAccelerateBuilding, (PopupAccelerate), (OnBuyButtonClick), (), ())
};
