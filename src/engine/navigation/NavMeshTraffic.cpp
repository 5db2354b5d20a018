#include "engine/navigation/NavMeshTraffic.h"

#include "engine/navigation/NavMeshAgent.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <glm/vec3.hpp>
#include <recastnavigation/DetourObstacleAvoidance.h>
#include <recastnavigation/DetourPathCorridor.h>
#include <vector>

namespace
{
/// In seconds. Longer frames are split into steps, or agents would cut corners and run through each other.
constexpr float kLongestStep = 0.05f;
constexpr int kMostNeighbours = 6;
/// How many metres beyond their radius agents look for others.
constexpr float kSight = 2.5f;

/// An agent as the others see it during one step.
struct Body
{
    NavMeshAgent* m_agent;
    glm::vec3 m_position, m_velocity;
    glm::vec3 m_wanted; ///< its velocity if it were alone
    glm::vec3 m_chosen; ///< its velocity after avoiding others
    float m_radius;     ///< 0: this agent and the others ignore each other
};

std::vector<NavMeshAgent*> g_agents;
std::vector<Body> g_bodies; ///< of the running step, sorted by x
float g_largestRadius = 0;

dtObstacleAvoidanceQuery& Avoidance()
{
    static dtObstacleAvoidanceQuery query;
    static const bool ready = query.init(kMostNeighbours, 0);
    (void)ready;
    return query;
}

/// Coarse, to be fast for 300 agents: they choose anew in every step, which soon corrects small mistakes.
constexpr dtObstacleAvoidanceParams kAvoidanceParams{
    .velBias = 0.5f,
    .weightDesVel = 2,
    .weightCurVel = 0.75f,
    .weightSide = 0.75f,
    .weightToi = 2.5f,
    .horizTime = 1,
    .gridSize = 33,
    .adaptiveDivs = 5,
    .adaptiveRings = 2,
    .adaptiveDepth = 1,
};

/// Calls p_each for every other body that is within reach, has a radius and is at a similar height. Needs the bodies sorted by x.
template <class F>
void ForEachNear(std::size_t p_index, float p_reach, F p_each)
{
    const Body& body = g_bodies[p_index];
    const auto look = [&](const Body& p_other)
    {
        if (std::abs(p_other.m_position.x - body.m_position.x) > p_reach)
            return false;
        if (p_other.m_radius > 0 && std::abs(p_other.m_position.z - body.m_position.z) <= p_reach &&
            std::abs(p_other.m_position.y - body.m_position.y) <= std::max(body.m_agent->m_height, p_other.m_agent->m_height))
            p_each(p_other);
        return true;
    };
    for (std::size_t i = p_index; i-- > 0 && look(g_bodies[i]);)
        ;
    for (std::size_t i = p_index + 1; i < g_bodies.size() && look(g_bodies[i]); ++i)
        ;
}

void Avoid(std::size_t p_index)
{
    Body& body = g_bodies[p_index];
    struct Neighbour
    {
        float m_distance;
        const Body* m_body;
    };
    std::array<Neighbour, kMostNeighbours + 1> nearest;
    int count = 0;
    ForEachNear(p_index, kSight + body.m_radius,
                [&](const Body& p_other)
                {
                    if (p_other.m_agent->m_avoidancePriority > body.m_agent->m_avoidancePriority)
                        return;
                    const glm::vec3 away = p_other.m_position - body.m_position;
                    int place = count;
                    const float distance = away.x * away.x + away.z * away.z;
                    for (; place > 0 && nearest[place - 1].m_distance > distance; --place)
                        nearest[place] = nearest[place - 1];
                    nearest[place] = {distance, &p_other};
                    count = std::min(count + 1, kMostNeighbours);
                });
    if (!count)
        return;
    dtObstacleAvoidanceQuery& query = Avoidance();
    query.reset();
    for (int i = 0; i < count; ++i)
    {
        const Body& other = *nearest[i].m_body;
        query.addCircle(glm::value_ptr(other.m_position), other.m_radius, glm::value_ptr(other.m_velocity), glm::value_ptr(other.m_wanted));
    }
    query.sampleVelocityAdaptive(glm::value_ptr(body.m_position), body.m_radius, glm::length(body.m_wanted),
                                 glm::value_ptr(body.m_velocity), glm::value_ptr(body.m_wanted), glm::value_ptr(body.m_chosen),
                                 &kAvoidanceParams);
}

/// How far overlapping bodies push this one in the step.
glm::vec3 Push(std::size_t p_index, float p_time)
{
    const Body& body = g_bodies[p_index];
    const NavMeshAgent& agent = *body.m_agent;
    if (body.m_radius <= 0 || agent.m_speed <= 0)
        return {};
    glm::vec3 push{0};
    ForEachNear(p_index, body.m_radius + g_largestRadius,
                [&](const Body& p_other)
                {
                    const int priority = p_other.m_agent->m_avoidancePriority;
                    if (priority > agent.m_avoidancePriority && p_other.m_agent->m_speed > 0)
                        return;
                    glm::vec3 away = body.m_position - p_other.m_position;
                    away.y = 0;
                    const float distance = glm::length(away), overlap = body.m_radius + p_other.m_radius - distance;
                    if (overlap <= 0)
                        return;
                    // Bodies at the same place part by their order.
                    away = distance > 1e-4f ? away / distance : glm::vec3(&body < &p_other ? -1 : 1, 0, 0);
                    const bool both = priority == agent.m_avoidancePriority && p_other.m_agent->m_speed > 0;
                    push += away * (overlap * (both ? 0.5f : 1));
                });
    // Nobody is pushed faster than they walk.
    const float length = glm::length(push), most = agent.m_speed * p_time;
    return length > most ? push * (most / length) : push;
}
} // namespace

void NavMeshTraffic::Add(NavMeshAgent& p_agent)
{
    g_agents.push_back(&p_agent);
}

void NavMeshTraffic::Remove(NavMeshAgent& p_agent)
{
    std::erase(g_agents, &p_agent);
}

void NavMeshTraffic::Advance(float p_time)
{
    if (p_time <= 0)
        return;
    const int steps = static_cast<int>(std::ceil(p_time / kLongestStep));
    for (int i = 0; i < steps; ++i)
        Step(p_time / static_cast<float>(steps));
    for (NavMeshAgent* agent : g_agents)
        if (agent->_onMesh)
            agent->MoveObject(p_time);
}

void NavMeshTraffic::Step(float p_time)
{
    g_bodies.clear();
    g_largestRadius = 0;
    for (NavMeshAgent* agent : g_agents)
        if (agent->Settle())
        {
            const glm::vec3 wanted = agent->WantedVelocity();
            const float radius = agent->m_avoidance ? agent->m_radius : 0;
            g_bodies.push_back({agent, glm::make_vec3(agent->_corridor->getPos()), agent->_velocity, wanted, wanted, radius});
            g_largestRadius = std::max(g_largestRadius, radius);
        }
    std::ranges::stable_sort(g_bodies, {}, [](const Body& p_body) { return p_body.m_position.x; });
    for (std::size_t i = 0; i < g_bodies.size(); ++i)
        if (Body& body = g_bodies[i]; body.m_radius > 0 && body.m_wanted != glm::vec3(0))
        {
            // An agent that gets no nearer keeps to the right: so two that met head-on get past each other.
            if (body.m_agent->HasLostPatience(p_time))
                body.m_chosen = (body.m_wanted + glm::vec3(body.m_wanted.z, 0, -body.m_wanted.x) * 0.5f) * 0.9f;
            else
                Avoid(i);
        }
    for (std::size_t i = 0; i < g_bodies.size(); ++i)
    {
        NavMeshAgent& agent = *g_bodies[i].m_agent;
        agent.Accelerate(g_bodies[i].m_chosen, p_time);
        agent.Advance(Push(i, p_time), p_time);
    }
}
