#pragma once
// How a turtle swims: to the beach, near it, or back from it.
#include <boost/describe/enum.hpp>

enum class LandingType
{
    DirectLanding = 0,
    NormalLanding = 1,
    Scouting = 2,
    Retreating = 3,
    TutoScouting = 4
};
BOOST_DESCRIBE_ENUM(LandingType, DirectLanding, NormalLanding, Scouting, Retreating, TutoScouting)
