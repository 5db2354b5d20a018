#pragma once
// The camp that trains one kind of troops.
#include "base/BuildingDisplay.h"

class CampDisplay : public BuildingDisplay
{
public:
    std::shared_ptr<UnitData> m_unit; ///< which it trains

protected:
    std::shared_ptr<Building> FindBuilding() const override;

private:
    BOOST_DESCRIBE_CLASS(CampDisplay, (BuildingDisplay), (m_unit), (), ())
};
