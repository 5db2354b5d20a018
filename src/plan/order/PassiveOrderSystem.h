#pragma once
// Sends the squads of planned armies on their way when their orders are due.
#include <memory>

class Army;

class PassiveOrderSystem
{
public:
    /// At every step of a running battle, before anybody asks whether it is over.
    static void LaunchMoveOrders();
    /// Of one army, which may be null.
    static void LaunchOrders(const std::shared_ptr<Army>& p_army);
};
