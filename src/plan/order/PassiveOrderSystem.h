#pragma once
// Sends the squads of planned armies on their way when their orders are due.
#include <memory>

class Army;

class PassiveOrderSystem
{
public:
    /// Called at every step of a running battle, before the check whether it is over.
    static void LaunchMoveOrders();
    /// Launches the due orders of one army, which may be null.
    static void LaunchOrders(const std::shared_ptr<Army>& p_army);
};
