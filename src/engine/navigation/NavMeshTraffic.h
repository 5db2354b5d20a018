#pragma once
// Moves all agents together, once a frame. They avoid each other by priority, and those that overlap are pushed apart. Nothing is random
// here, so that the same commands give the same battle.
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
