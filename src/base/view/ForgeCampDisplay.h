#pragma once
// Where troops get better. It stands once the tutorial has shown it.
#include "base/view/BuildingDisplay.h"

class ForgeCampDisplay : public BuildingDisplay
{
protected:
    int GetCurrentBuildingLevel() const override;

private:
    BOOST_DESCRIBE_CLASS(ForgeCampDisplay, (BuildingDisplay), (), (), ())
};
