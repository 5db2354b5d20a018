#pragma once
// The evolution lines of all troops.
#include "army/upgrade/GridUnitEvolution.h"

class GridTroopEvolution : public GridUnitEvolution
{
protected:
    Lines GetEvolutions() const override;

private:
    BOOST_DESCRIBE_CLASS(GridTroopEvolution, (GridUnitEvolution), (), (), ())
};
