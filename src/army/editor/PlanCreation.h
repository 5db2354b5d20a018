#pragma once
// Has the server make a new defence plan. Until it answers with the plan's id, the plan is saved nowhere, so a failed request
// is sent again: at once, and then every second, as long as the same player has the plan.
#include <memory>

class Army;

class PlanCreation
{
public:
    /// Nothing for a plan that has its id or waits for it.
    static void Start(Army& p_plan);
};
