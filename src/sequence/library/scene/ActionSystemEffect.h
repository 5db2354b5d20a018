#pragma once
// The functions of effect steps.
#include <boost/describe/class.hpp>

namespace Quorvel
{
class Effect;
}

class ActionSystemEffect
{
public:
    /// Heals or hurts the target, a unit. Armour and shields protect it, and may leave nothing of the hit.
    static void ImpactHP(Quorvel::Effect& p_effect);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemEffect, (), (ImpactHP), (), ())
};
