#pragma once
// Moves all agents together, once a frame: they avoid each other by priority, and none stands inside another. They move in the order of
// their activation, so that the same orders give the same battle.
class NavMeshAgent;

class NavMeshTraffic
{
public:
    static void Add(NavMeshAgent& p_agent);
    static void Remove(NavMeshAgent& p_agent);
    static void Advance(float p_time);

private:
    static void Step(float p_time);
};
