#pragma once
// Shows the evolution lines of all troops instead of one unit's.
#include "army/upgrade/GridUnitEvolution.h"

class GridTroopEvolution : public GridUnitEvolution
{
protected:
    Lines GetEvolutions() const override;

private:
    BOOST_DESCRIBE_CLASS(GridTroopEvolution, (GridUnitEvolution), (), (), ())
};
