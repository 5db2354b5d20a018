#pragma once
// The order banner of a squad in the plan editor.

/// A squad's order was set or removed, or its hero changed.
struct OrderEditionEvent
{
};

class OrderEdition
{
public:
    static inline float m_minDistanceToEnableWaypoint = 10; ///< shorter ways have no waypoint
};
