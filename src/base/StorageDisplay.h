/*
 * Connects the common building view to the player's storages by supplying the lookup.
 */
#pragma once
// A storage in the camp.
#include "base/ResourceBuildingDisplay.h"

class StorageDisplay : public ResourceBuildingDisplay
{
protected:
    std::shared_ptr<Building> FindBuilding() const override;

private:
    BOOST_DESCRIBE_CLASS(StorageDisplay, (ResourceBuildingDisplay), (), (), ())
};
