#pragma once
// Has the server make a new defence plan. Until it answers with the plan's id, the plan is saved nowhere: after a failure the next
// automatic save asks again.
#include <memory>

class Army;

class PlanCreation
{
public:
    /// Nothing for a plan that has its id or waits for it.
    static void Start(Army& p_plan);
};
