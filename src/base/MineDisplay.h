/*
 * Connects the common building view to the player's mines by supplying the lookup.
 */
#pragma once
// A mine in the camp.
#include "base/ResourceBuildingDisplay.h"

class MineDisplay : public ResourceBuildingDisplay
{
protected:
    std::shared_ptr<Building> FindBuilding() const override;

private:
    BOOST_DESCRIBE_CLASS(MineDisplay, (ResourceBuildingDisplay), (), (), ())
};
