#pragma once
// Has the server make a new defence plan. Until it answers with the plan's id, the plan is saved nowhere: after a failure the next
// automatic save asks again.
#include <memory>
#include <string>

class Army;

class PlanCreation
{
public:
    /// Nothing for a plan that has its id or waits for it.
    static void Start(Army& p_plan);
    /// Takes the id that the server has answered. If that is another plan's, the two have counted the places differently, and the server
    /// has written over that one: it is put back, and the new one asked for again. So no two plans ever have one id.
    static void Finish(Army& p_plan, const std::string& p_id);
};
