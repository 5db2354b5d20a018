#pragma once
// Where heroes train. Its level is how far the player has come.
#include "base/view/BuildingDisplay.h"

class HeroTentDisplay : public BuildingDisplay
{
protected:
    int GetCurrentBuildingLevel() const override;

private:
    BOOST_DESCRIBE_CLASS(HeroTentDisplay, (BuildingDisplay), (), (), ())
};
