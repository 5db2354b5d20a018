#pragma once
// Creates a new defence plan on the server. Later changes to the plan aren't saved until the reply has brought its id. After a failure, the
// next automatic save tries again.
#include <memory>
#include <string>

class Army;

class PlanCreation
{
public:
    /// Does nothing for a plan that has an id or is waiting for it.
    static void Start(Army& p_plan);
    /// Takes the id from the reply. If another plan has this id, the server has overwritten that plan. Then both plans are sent again, so
    /// two plans never share an id.
    static void Finish(Army& p_plan, const std::string& p_id);
};
