#pragma once
// Moves all agents together, once a frame: those in each other's way step aside, by priority, and nobody stands inside
// another. The order of the agents is that of their activation, so that the same orders give the same battle.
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
