#pragma once
// Offers to end a building's upgrade for crystals, because only one can run at a time.
#include "army/training/PopupAccelerate.h"

class Building;

class PopupAccelerateBuilding : public PopupAccelerate
{
public:
    void UpdateFor(const std::shared_ptr<Building>& p_buildingInConstruction, const std::shared_ptr<Building>& p_building);
    void OnBuyButtonClick();

    BOOST_DESCRIBE_CLASS(PopupAccelerateBuilding, (PopupAccelerate), (OnBuyButtonClick), (), ())
};
