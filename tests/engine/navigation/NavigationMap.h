/*
 * Sets up a World with navigation, to which a caller adds sources and agents before it lets frames
 * pass. Ground and Wall both go through Source, which creates an object that carries a
 * NavMeshSource. The references handed out allow further settings, such as another shape or a
 * stopping distance.
 */
#pragma once
// A map for tests and benchmarks that need the navigation.
#include "engine/navigation/NavMeshAgent.h"
#include "engine/navigation/NavMeshObstacle.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/object/World.h"

/// A world with navigation and a square of flat ground around the origin.
class NavigationMap
{
public:
    // Types are registered before anything creates a component. A side of 20 covers -10 to 10 on
    // both axes.
    explicit NavigationMap(float p_side)
    {
        RegisterNavigationTypes();
        InstallNavigation(m_world);
        Ground({0, 0, 0}, {p_side, 0, p_side});
    }

    NavMeshSource& Ground(const glm::vec3& p_center, const glm::vec3& p_size, const char* p_area = "Walkable")
    {
        return Source(NavMeshShape::Ground, p_center, p_size, p_area);
    }
    /// A block that nobody can walk through or stand on.
    NavMeshSource& Wall(const glm::vec3& p_center, const glm::vec3& p_size) { return Source(NavMeshShape::Box, p_center, p_size, ""); }

    NavMeshAgent& Agent(const glm::vec3& p_position, float p_radius = 0.3f)
    {
        SceneObject& object = SceneObject::Create("agent");
        object.SetPosition(p_position);
        auto& agent = object.AddComponent<NavMeshAgent>();
        agent.m_radius = p_radius;
        // A high acceleration keeps the time for speeding up short, so tests can work with brief
        // runs.
        agent.m_acceleration = 50;
        return agent;
    }

    void Run(float p_seconds, float p_frame = 0.02f)
    {
        // Rounds to whole frames, as a quotient like 124.99 would otherwise lose one: 2.5 s at
        // 0.02 s are 125 frames.
        for (int i = 0; i < static_cast<int>(p_seconds / p_frame + 0.5f); ++i)
            m_world.Frame(p_frame);
    }

    World m_world;

private:
    NavMeshSource& Source(NavMeshShape p_shape, const glm::vec3& p_center, const glm::vec3& p_size, const char* p_area)
    {
        SceneObject& object = SceneObject::Create("source");
        object.SetPosition(p_center);
        auto& source = object.AddComponent<NavMeshSource>();
        source.m_shape = p_shape;
        source.m_size = p_size;
        source.m_area = p_area;
        return source;
    }
};
